#include "startup/GameData.h"

#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "engine/services/Device.h"
#include "engine/storage/SaveStore.h"
#include "net/PlayerDataManager.h"

#include <QDateTime>
#include <QDir>
#include <cmath>

using namespace Qt::StringLiterals;

namespace Drov::GameData {
static constexpr double LeastSpace = 16; // MB; with less, the stores cannot even be read

static void OnlyForHer(const QString &folder)
{
    QDir().mkpath(folder);
    QFile::setPermissions(folder, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    // What came back from a copy may be write-protected: the stores would open and keep nothing.
    for (const QFileInfo &file : QDir(folder).entryInfoList(QDir::Files))
        if (!file.permission(QFile::WriteOwner)) QFile::setPermissions(file.filePath(), QFile::ReadOwner | QFile::WriteOwner);
}

void MakeFolders(const QString &folder)
{
    const QString data = Device::Get().DataFolder = folder + u"/game"_s;
    if (!QFileInfo::exists(folder)) OnlyForHer(folder); // one that was there may hold more than the game's
    if (const auto rights = QFile::permissions(folder); !(rights & QFile::WriteOwner))
        QFile::setPermissions(folder, rights | QFile::WriteOwner);
    for (const QString &part : {data, folder + u"/server"_s, GlobalVariables::savedImagesPath()}) OnlyForHer(part);
}

bool Open(const QString &folder, ProtectedStore::Place key)
{
    MakeFolders(folder);
    const QString data = Device::Get().DataFolder;
    if (SaveStore::Get().Open(data) && ProtectedStore::Get().Open(data, key)) {
        Hers::Gather();
        return true;
    }
    qCritical("The game's data cannot be opened in %s.", qPrintable(folder));
    return false;
}

bool IsKeyLost() { return ProtectedStore::Get().Why() == ProtectedStore::Trouble::KeyLost; }

bool IsServerLost()
{
    const QDir server(Device::Get().DataFolder + u"/../server"_s);
    return ProtectedStore::Get().Has(PlayerDataManager::UserCodeDoubleSaveKey) &&
           server.entryList({u"server*.db"_s}, QDir::Files).isEmpty();
}

bool PutAside(const QString &folder, bool withServer)
{
    ProtectedStore::Get().Close();
    SaveStore::Get().Close();
    const QString ending = u'-' + QDateTime::currentDateTimeUtc().toString(u"yyyyMMdd-HHmmss"_s);
    const auto rename = [&](const QString &part) { return QDir(folder).rename(part, part + ending); };
    return rename(u"game"_s) && (!withServer || rename(u"server"_s));
}

QString StillOpen() { return TextHolder::StillOpenText; }

QString WhyClosed(bool serverIsSpoilt)
{
    const double free = Device::Get().System->FreeMegabytes();
    const double missing = std::ceil(GlobalVariables::AdditionalSizeForDLSpaceInMb - free);
    if (free < LeastSpace) return QString(TextHolder::NoSpaceText).replace(u"{0}"_s, QString::number(missing));
    return serverIsSpoilt   ? TextHolder::SpoiltText
           : IsServerLost() ? TextHolder::MissingText
           : IsKeyLost()    ? TextHolder::KeyLostText
                            : TextHolder::ClosedText;
}
} // namespace Drov::GameData
