#pragma once
// What a phone offers besides its screen, each behind a small interface. The desktop has stand-ins whose
// outcome can be chosen. Every request gets exactly one answer, in a later frame, unless it is told to stay silent.
#include <QDate>
#include <QImage>
#include <QString>
#include <QUrl>
#include <QVector>
#ifndef Q_MOC_RUN
#include <functional>
#include <memory>

enum class Outcome { Done, Cancelled, Refused, Failed, Silent };

class GalleryService {
public:
    virtual ~GalleryService() = default;
    virtual bool Busy() const = 0;
    // `file` is the chosen picture when done.
    virtual void Pick(const QString &mimeType, std::function<void(Outcome, QString file)> done) = 0;
};

class SharingService {
public:
    enum class Target { Twitter, Facebook, Mail, Sheet };
    struct Attachment {
        QString Name;
        QByteArray Jpeg;
    };
    virtual ~SharingService() = default;
    virtual bool Available(Target target) const = 0;
    virtual void Share(Target target, const QString &text, const QVector<Attachment> &pictures, std::function<void(Outcome)> done) = 0;
};

class DatePickerService {
public:
    virtual ~DatePickerService() = default;
    virtual void Show(QDate initial, std::function<void(Outcome, QDate)> done) = 0;
};

class SystemService {
public:
    virtual ~SystemService() = default;
    virtual QString OperatingSystem() const = 0; // its own description, as the server gets it
    virtual QString Model() const = 0;
    virtual double FreeMegabytes() const = 0;
    virtual float BatteryLevel() const = 0; // 0 to 1; below 0 when there is none to ask
    virtual bool IsCharging() const = 0;
    virtual bool OpenAddress(const QUrl &address) = 0;
    virtual void OpenAppSettings() = 0;
};

struct Device {
    static Device &Get();

    std::unique_ptr<GalleryService> Gallery;
    std::unique_ptr<SharingService> Sharing;
    std::unique_ptr<DatePickerService> DatePicker;
    std::unique_ptr<SystemService> System;
    // Where the game keeps what it must not lose. Set once, before anything is opened.
    QString DataFolder;

private:
    Device();
};
#endif
