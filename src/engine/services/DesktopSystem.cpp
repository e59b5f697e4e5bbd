#include "engine/services/DesktopWindows.h"
#include "engine/services/StandIns.h"

#include <QClipboard>
#include <QDesktopServices>
#include <QDir>
#include <QGuiApplication>

#include <filesystem>

// Gives the first battery file that can be read. Where the folder or a battery is missing, the
// result is empty, and the callers take that as mains power.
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
    // Battery decides here too, so that level and charging come from the same source.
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
    // With an error code the call reports failure instead of throwing.
    std::error_code unknown;
    const auto space = std::filesystem::space(folder.path().toStdU16String(), unknown);
    // What cannot be told must not keep her from playing.
    return unknown ? 1e9 : double(space.available) / (1024 * 1024);
}

bool DesktopSystem::OpenAddress(const QUrl &address)
{
    // Noted even if nothing is launched; with Launching off that is all that happens, and it
    // counts as success.
    Opened << address;
    if (!Launching) return true;
    const QString scheme = address.scheme();
    // A desktop says yes to the address of a phone's app and then does nothing.
    const bool known = scheme == QLatin1StringView("https") || scheme == QLatin1StringView("http") || scheme == QLatin1StringView("mailto");
    return known && QDesktopServices::openUrl(address);
}

void DesktopSystem::OpenAppSettings() { ShowToast(Device::Get().Text(QStringLiteral("Device-Settings-text"))); }
void DesktopSystem::Copy(const QString &text) { QGuiApplication::clipboard()->setText(text); }
void DesktopSystem::ShowToast(const QString &text) { DesktopWindows::ShowToast(text); }
