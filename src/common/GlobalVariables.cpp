/*
 * Builds save keys, picture folders and cue sheet names from a boyfriend's id, and the web
 * addresses from a server's base address. The selection is asked for anew at each call, so a key
 * or path kept by a caller goes stale when another boyfriend is selected. The folder functions
 * build on each other, so a change to the root moves the pictures and thumbnails together.
 */
#include "common/GlobalVariables.h"
#include "engine/services/Device.h"

#include <QUrl>

namespace GlobalVariables {
// With nobody selected the id is -1 and becomes part of the name, as in "LastMessageTime-1".
static QString WithId(const QString &key, int id) { return key + QString::number(id); }

QString HomeImageNameBoyIdVarnKey() { return WithId(HomeImageNamePrefix, SelectedBoyfriendId()); }

QString PetCameraTimerSaveKey()
{
    const int id = SelectedBoyfriendId();
    // Here nobody selected means the bare prefix, unlike the other keys; id 2 gives
    // "PetCameraTimer2".
    return id == -1 ? PetCameraTimerSaveKeyPrefix : WithId(PetCameraTimerSaveKeyPrefix, id);
}

QString ChatMessageSaveKey() { return WithId(u"BoyfriendId"_s, SelectedBoyfriendId()); }
QString LastMessageTimeSaveKey() { return WithId(LastMessageTimeSaveKeyPrefix, SelectedBoyfriendId()); }

// Beside the data folder, so that wiping the game's data leaves the pictures.
QString savedImagesPath() { return Device::Get().DataFolder + u"/../TavimoreSavedImages/"_s; }
QString GetSavedImagesEachBoyfriendPath(int boyfriendId) { return savedImagesPath() + WithId(u"BoyfriendId"_s, boyfriendId) + u'/'; }
QString savedImagesEachBoyfriendPath() { return GetSavedImagesEachBoyfriendPath(SelectedBoyfriendId()); }
QString GetSavedThumbnailsEachBoyfriendPath(int boyfriendId) { return GetSavedImagesEachBoyfriendPath(boyfriendId) + u"thumb/"_s; }
QString savedThumbnailsEachBoyfriendPath() { return GetSavedThumbnailsEachBoyfriendPath(SelectedBoyfriendId()); }

QString CurrentBoyCueSheet()
{
    const int id = SelectedBoyfriendId();
    // The sign is taken off before padding and put back in front of the zeros: 2 gives "02", -1
    // gives "-01".
    const QString digits = QString::number(qAbs(id)).rightJustified(2, u'0');
    return u"sys_"_s + (id < 0 ? u"-"_s : QString()) + digits + u".csq.bytes"_s;
}

// Replaces the last four characters of the cue's name with the sheet's ending: "word_001" gives
// "word.csq.bytes". Four characters or fewer would leave no name, so the result is empty.
QString GetTodayWordCueSheet(const QString &cueName) { return cueName.size() < 5 ? QString() : cueName.chopped(4) + u".csq.bytes"_s; }

void SetServerUrl(const QString &url)
{
    // The paths below begin with a slash, so the url must come without one at its end.
    // TwitterAppLink is not touched.
    for (QString *address : {&DevelopmentConnectionInfoBaseUrl, &StagingConnectionInfoBaseUrl, &QAConnectionInfoBaseUrl,
                             &MasterConnectionInfoBaseUrl, &SandboxConnectionInfoBaseUrl})
        *address = url;
    CustomerSupportUrl = url + u"/s/mivu/form/inquiry?cd=app"_s;
    NoticeWebUrl = url + u"/s/mivu/news/list?mode=app"_s;
    TwitterWebUrl = url + u"/s/mivu/page/account?name={0}"_s;
}

// A real plus sign is already "%2B" when the spaces become plus signs, so the two stay distinct:
// "a b+c" gives "a+b%2Bc".
static QString Escaped(const QString &text) { return QString::fromLatin1(QUrl::toPercentEncoding(text)).replace(u"%20"_s, u"+"_s); }

QString AddSystemInfoToURL(const QString &baseAddress)
{
    const auto &system = *Device::Get().System;
    const auto part = [](QString text) { return Escaped(text.replace(u',', u'.')); };
    // The support address already has a query, so the parameters join it with "&"; a bare address
    // starts one with "?".
    return baseAddress + (baseAddress.contains(u'?') ? u"&p="_s : u"?p="_s) + Escaped(TitleScreenId()) + u"&o="_s +
           part(system.OperatingSystem()) + u"&d="_s + part(system.Model());
}
QString GetCustomerSupportUrl() { return AddSystemInfoToURL(CustomerSupportUrl); }
} // namespace GlobalVariables
