#pragma once
// The desktop is no phone. These stand in for its services: they do what a desktop can, say honestly what a phone would do,
// give the outcome that they were told to give, and remember what was asked of them.
#include "engine/services/AdStandIn.h"
#include "engine/services/Device.h"
#include "engine/services/Journal.h"

#include <QSet>

class BrowserSignIn;

class StandIn : public TaskHost {
public:
    // None: a person is asked where the desktop has a way to ask, otherwise all goes well.
    std::optional<Outcome> Next;
    // By words, as the robot says it: "gallery refused", "date 2001-03-07". Gives what was wrong; empty: nothing.
    static QString Choose(const QStringList &words);
    // What a phone gets from services outside, the desktop gets from the server that comes with the game.
    static void UseServer(const QString &url, const QUrl &signInPage = {});

protected:
    void Answer(std::function<void(Outcome)> done); // once, in a later frame
};

class DesktopSystem : public SystemService {
public:
    // The server tells phones apart by these; the defaults are those of an Android phone.
    QString Os = QStringLiteral("Android OS 13 / API-33");
    QString ModelName = QStringLiteral("Desktop");
    double Free = -1;   // MB; below 0 = ask the disk
    float Battery = -1; // 0 to 1; below 0 = ask the computer. One without a battery counts as full and plugged in
    bool Charging = false;
    bool Launching = true; // off: addresses are only remembered, as if each had its app
    QVector<QUrl> Opened;

    QString OperatingSystem() const override { return Os; }
    QString Model() const override { return ModelName; }
    double FreeMegabytes() const override;
    float BatteryLevel() const override;
    bool IsCharging() const override;
    bool OpenAddress(const QUrl &address) override;
    void OpenAppSettings() override;
    void Copy(const QString &text) override;
    void ShowToast(const QString &text) override;
};

class PickerStandIn : public PickerService, public StandIn {
public:
    QDate Date; // what the player "chooses"; without one it is what the picker opens with
    QTime Time;
    bool ShowDate(QDate initial, std::function<void(Outcome, QDate)> done) override;
    bool ShowTime(QTime initial, std::function<void(Outcome, QTime)> done) override;
};

class PermissionStandIn : public PermissionService, public StandIn {
public:
    QSet<Permission> Given, Refused;
    bool Has(Permission what) const override { return Given.contains(what); }
    void Ask(Permission what, std::function<void(Outcome)> done) override;
};

class LocationStandIn : public LocationService, public StandIn {
public:
    bool On = true;
    Place Here{35.6812f, 139.7671f}; // Tokyo
    bool SwitchedOn() const override { return On; }
    void Find(float metres, double seconds, std::function<void(Outcome, Place)> done) override;
};

class GalleryStandIn : public GalleryService, public StandIn {
public:
    QString File;                    // what the player "chooses"
    static inline QString HerFolder; // for the saved pictures; none: beside the game's data
    static QString Folder();
    bool Busy() const override { return busy; }
    void Pick(const QString &mimeType, std::function<void(Outcome, QString)> done) override;
    void Save(const QByteArray &picture, const QString &name, std::function<void(Outcome)> done) override;

private:
    bool busy = false;
};

class CameraStandIn : public CameraService, public StandIn {
public:
    struct View {
        QString Picture;    // "<group>/<name>"
        double Middle = .5; // of what a narrow screen sees
    };
    int Count = 2;       // another outcome than done: they open and never give a picture
    QVector<View> Views; // what each looks at; without the picture a painted scene
    QStringList Names() const override;
    void Open(const QString &name, QSize wished, int picturesPerSecond) override;
    void SetPlaying(bool on) override { playing = on; }
    void Close() override { StopTasks(); }

private:
    bool playing = false;
};

class SharingStandIn : public SharingService, public StandIn {
public:
    QVector<Target> Missing; // apps that this device does not have
    QString Text;            // what was shared last
    QVector<Attachment> Pictures;
    bool Available(Target target) const override { return !Missing.contains(target); }
    void Share(Target target, const QString &text, const QVector<Attachment> &pictures, std::function<void(Outcome)> done) override;
};

class SignInStandIn : public SignInService, public StandIn {
public:
    SignInStandIn();
    ~SignInStandIn() override;
    QUrl Page; // where she signs in, in the system's browser
    void SignIn(const QString &clientId, const QStringList &scopes, std::function<void(Outcome, QString)> done) override;
    void SignOut() override; // also gives up a sign-in that still waits for her

private:
    std::unique_ptr<BrowserSignIn> browser;
};

class ReviewStandIn : public ReviewService, public StandIn {
public:
    int Asked = 0;
    void Ask(std::function<void(Outcome)> done) override;
};

class AttributionStandIn : public AttributionService {
public:
    Journal File{QStringLiteral("attribution")};
    void Start(const QString &developerKey, const QString &appId) override;
    void Send(const QString &event, const QMap<QString, QString> &values) override;
    void Log(const QString &tag, const QString &message) override;
};

class CrashStandIn : public CrashService {
public:
    Journal File{QStringLiteral("progress")};
    void Progress(const QString &step) override { File.Write(step); }
};

class PushStandIn : public PushService, public StandIn {
public:
    QStringList Topics;
    QString Server; // keeps what comes for this device until it asks; none: only what is received below
    void Start() override;
    void Subscribe(const QString &topic, std::function<void(Outcome)> done) override;
    void Receive(const Message &message); // in a later frame

private:
    Task Follow();
    TaskHandle following;
};

class NotificationStandIn : public NotificationService, public TaskHost {
public:
    QVector<Channel> Channels;
    bool OnDesktop = false;      // on its own board, where it has one; tests leave that alone
    QVector<Note> Shown() const; // those whose time has come
    bool Open(int id);           // she taps on it
    void AddChannel(const Channel &channel) override { Channels << channel; }
    int Send(Note note) override;
    void Remove(int id) override;
    std::optional<Note> Opened() const override { return opened; }

private:
    static bool IsDue(const Note &note);
    void Hang(const Note &note) const;
    static void Tapped(int id);

    QVector<Note> notes;
    std::optional<Note> opened;
    int last = 0;
};
