#include "startup/GameData.h"

#include "common/GlobalVariables.h"
#include "engine/services/Device.h"
#include "engine/storage/SaveStore.h"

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
}

void MakeFolders(const QString &folder)
{
    const QString data = Device::Get().DataFolder = folder + u"/game"_s;
    if (!QFileInfo::exists(folder)) OnlyForHer(folder); // one that was there may hold more than the game's
    for (const QString &part : {data, folder + u"/server"_s, GlobalVariables::savedImagesPath()}) OnlyForHer(part);
}

bool Open(const QString &folder, ProtectedStore::Place key)
{
    MakeFolders(folder);
    const QString data = Device::Get().DataFolder;
    if (SaveStore::Get().Open(data) && ProtectedStore::Get().Open(data, key)) return true;
    qCritical("The game's data cannot be opened in %s.", qPrintable(folder));
    return false;
}

bool IsKeyLost() { return ProtectedStore::Get().Why() == ProtectedStore::Trouble::KeyLost; }

bool PutAside(const QString &folder, bool withServer)
{
    ProtectedStore::Get().Close();
    SaveStore::Get().Close();
    const QString ending = u'-' + QDateTime::currentDateTimeUtc().toString(u"yyyyMMdd-HHmmss"_s);
    const auto rename = [&](const QString &part) { return QDir(folder).rename(part, part + ending); };
    return rename(u"game"_s) && (!withServer || rename(u"server"_s));
}

QString StillOpen()
{
    return u"ヴェルミナは、もう開いているみたい。\n\nほかのウィンドウを閉じてから、\nもう一度ためしてください。\n\n見つからないときは、\n端"
           u"末を再起動する"
           u"と開けます。"_s;
}

QString WhyClosed(bool serverIsSpoilt)
{
    const double free = Device::Get().System->FreeMegabytes();
    if (free < LeastSpace)
        return u"端末の空き容量が足りなくて、\nきみのデータを開けませんでした。\n\nあと約%1MB空けてから、\nもう一度ためしてください。\n"
               u"データは消えていません。"_s.arg(std::ceil(GlobalVariables::AdditionalSizeForDLSpaceInMb - free));
    if (serverIsSpoilt)
        return u"ふたりの思い出のファイルが、\nこわれてしまいました。\n\n「新しくはじめる」を押すと、\nいまのデータは消さずに残したまま、"
               u"\nはじめから遊べます。"_s;
    if (IsKeyLost())
        return u"きみのデータの鍵が、\n見つからなくなってしまいました。\n\n「新しくはじめる」を押すと、\nいまのデータは消さずに残したまま、"
               u"\nはじめから遊べます。\n"
               u"前のアカウントは、お問い合わせで\n探せることがあります。"_s;
    return u"きみのデータを開けませんでした。\nデータは消えていません。\n\n端末のロックを解除するか、再起動してから、\nもう一度ためしてくだ"
           u"さい。\n\n"
           u"それでも開けないときは、\nアプリを消さずに、お問い合わせください。"_s;
}
} // namespace Drov::GameData
