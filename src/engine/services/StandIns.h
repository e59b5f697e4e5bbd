#pragma once
// The desktop has no gallery app, share sheet or date picker. These stand in for them: they do what a desktop can,
// give the outcome that they were told to give, and remember what was asked of them.
#include "engine/services/Device.h"

class GalleryStandIn : public GalleryService {
public:
    Outcome Next = Outcome::Done;
    QString File; // what the player "chooses"; without one it is the newest picture of the desktop's picture folder
    bool Busy() const override { return busy; }
    void Pick(const QString &mimeType, std::function<void(Outcome, QString)> done) override;

private:
    bool busy = false;
};

class SharingStandIn : public SharingService {
public:
    Outcome Next = Outcome::Done;
    QVector<Target> Missing; // apps that this device does not have
    QString Text;            // what was shared last
    QVector<Attachment> Pictures;
    bool Available(Target target) const override { return !Missing.contains(target); }
    void Share(Target target, const QString &text, const QVector<Attachment> &pictures, std::function<void(Outcome)> done) override;
};

class DatePickerStandIn : public DatePickerService {
public:
    Outcome Next = Outcome::Done;
    QDate Date; // what the player "chooses"; without one it is the date on which the picker opens
    void Show(QDate initial, std::function<void(Outcome, QDate)> done) override;
};

class DesktopSystem : public SystemService {
public:
    // The server tells phones apart by these; the defaults are those of an Android phone.
    QString Os = QStringLiteral("Android OS 13 / API-33");
    QString ModelName = QStringLiteral("Desktop");
    double Free = -1;   // MB; below 0 = ask the disk
    float Battery = -1; // 0 to 1; below 0 = ask the computer. One without a battery counts as full and plugged in
    bool Charging = false;
    bool Launching = true; // off: addresses are only remembered
    QVector<QUrl> Opened;

    QString OperatingSystem() const override { return Os; }
    QString Model() const override { return ModelName; }
    double FreeMegabytes() const override;
    float BatteryLevel() const override;
    bool IsCharging() const override;
    bool OpenAddress(const QUrl &address) override;
    void OpenAppSettings() override;
};
