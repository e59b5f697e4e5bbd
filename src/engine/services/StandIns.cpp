#include "engine/services/StandIns.h"
#include "engine/core/FrameLoop.h"

#include <QDesktopServices>
#include <QDir>
#include <QStandardPaths>

#include <filesystem>

Device::Device()
    : Gallery(std::make_unique<GalleryStandIn>()), Sharing(std::make_unique<SharingStandIn>()),
      DatePicker(std::make_unique<DatePickerStandIn>()), System(std::make_unique<DesktopSystem>()),
      DataFolder(QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + QStringLiteral("/velmina/data"))
{
}

Device &Device::Get()
{
    static Device device;
    return device;
}

void GalleryStandIn::Pick(const QString &mimeType, std::function<void(Outcome, QString)> done)
{
    Outcome outcome = Next;
    QString file = File;
    if (outcome == Outcome::Done && file.isEmpty()) {
        const QDir folder(QStandardPaths::writableLocation(QStandardPaths::PicturesLocation));
        const auto found =
            folder.entryInfoList({QStringLiteral("*.jpg"), QStringLiteral("*.jpeg"), QStringLiteral("*.png")}, QDir::Files, QDir::Time);
        if (found.isEmpty())
            outcome = Outcome::Cancelled;
        else
            file = found.first().filePath();
    }
    if (outcome == Outcome::Silent) return;
    busy = true;
    FrameLoop::Get().Post([this, outcome, file, done] {
        busy = false;
        done(outcome, outcome == Outcome::Done ? file : QString());
    });
}

void SharingStandIn::Share(Target, const QString &text, const QVector<Attachment> &pictures, std::function<void(Outcome)> done)
{
    Text = text;
    Pictures = pictures;
    qInfo("A phone would open its share screen now, with %d picture(s).", int(pictures.size()));
    if (Next != Outcome::Silent) FrameLoop::Get().Post([outcome = Next, done] { done(outcome); });
}

void DatePickerStandIn::Show(QDate initial, std::function<void(Outcome, QDate)> done)
{
    if (Next != Outcome::Silent)
        FrameLoop::Get().Post([outcome = Next, date = Date.isValid() ? Date : initial, done] { done(outcome, date); });
}

static QByteArray PowerSupply(const char *what)
{
    const QDir supplies(QStringLiteral("/sys/class/power_supply"));
    for (const QString &name : supplies.entryList({QStringLiteral("BAT*")}, QDir::AllEntries)) {
        QFile file(supplies.filePath(name + u'/' + QLatin1StringView(what)));
        if (file.open(QIODevice::ReadOnly)) return file.readAll().trimmed();
    }
    return {};
}

float DesktopSystem::BatteryLevel() const
{
    if (Battery >= 0) return Battery;
    const QByteArray percent = PowerSupply("capacity");
    return percent.isEmpty() ? 1 : percent.toFloat() / 100;
}

bool DesktopSystem::IsCharging() const
{
    if (Battery >= 0) return Charging;
    const QByteArray status = PowerSupply("status");
    return status.isEmpty() || status == "Charging";
}

double DesktopSystem::FreeMegabytes() const
{
    if (Free >= 0) return Free;
    // The data folder may not exist yet; its nearest parent is on the same disk.
    QDir folder(Device::Get().DataFolder);
    while (!folder.exists() && folder.path() != folder.rootPath()) folder.setPath(QFileInfo(folder.path()).path());
    std::error_code unknown;
    const auto space = std::filesystem::space(folder.path().toStdU16String(), unknown);
    // What cannot be told must not keep her from playing.
    return unknown ? 1e9 : double(space.available) / (1024 * 1024);
}

bool DesktopSystem::OpenAddress(const QUrl &address)
{
    Opened << address;
    return !Launching || QDesktopServices::openUrl(address);
}

void DesktopSystem::OpenAppSettings() { qInfo("A phone would open the app's page of its settings now."); }
