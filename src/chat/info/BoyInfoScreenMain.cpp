/*
 * Fills his page and plays his voice and film. OnConnect loads the voice sheet and asks for his
 * condition, whose schedule id leads GetMstData to the words, place and picture. Voice and film
 * exclude each other through `playingVoice` and `cf`: starting the film stops the voice, and `cf`
 * stays set until OnEndMovie, which also brings the paused music back.
 */
#include "chat/info/BoyInfoScreenMain.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/RoomRules.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Boyfriend.h"
#include "records/endpoints/Mission.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/Daylight.h"
#include "shell/status/HisDay.h"

#include <algorithm>

using namespace Qt::StringLiterals;

namespace Drov {
namespace {
// Text keys of one profile, turned into strings when BoyProfile reads them.
struct Profile {
    TextByKey Name, English, Cv, Birthday, Age, Height, Weight, BloodType, Profession;
};
const Profile Oru{TextByKey(u"4-1-1HisNameOru-text"),
                  TextByKey(u"4-1-1HisEnglishNameOru-text"),
                  TextByKey(u"4-1-1HisCvNameOru-text"),
                  TextByKey(u"16-2-1SelectABoyfriendOruBirthday-text"),
                  TextByKey(u"16-2-1SelectABoyfriendOruAge-text"),
                  TextByKey(u"16-2-1SelectABoyfriendOruHeight-text"),
                  TextByKey(u"16-2-1SelectABoyfriendOruWeight-text"),
                  TextByKey(u"16-2-1SelectABoyfriendOruBloodType-text"),
                  TextByKey(u"16-2-1SelectABoyfriendOruOccupation-text")};
const Profile Ibe{TextByKey(u"4-1-1HisNameIbe-text"),
                  TextByKey(u"4-1-1HisEnglishNameIbe-text"),
                  TextByKey(u"4-1-1HisCvNameIbe-text"),
                  TextByKey(u"16-2-1SelectABoyfriendIbeBirthday-text"),
                  TextByKey(u"16-2-1SelectABoyfriendIbeAge-text"),
                  TextByKey(u"16-2-1SelectABoyfriendIbeHeight-text"),
                  TextByKey(u"16-2-1SelectABoyfriendIbeWeight-text"),
                  TextByKey(u"16-2-1SelectABoyfriendIbeBloodType-text"),
                  TextByKey(u"16-2-1SelectABoyfriendIbeOccupation-text")};
} // namespace

bool BoyInfoScreenMain::IsNight() { return Daylight() == RoomRules::TimeOfDay::Night; }

// The facts are told apart by position: birthday, age, profession, height, weight, blood type.
// This differs from the order in Profile.
QVariantMap BoyInfoScreenMain::BoyProfile()
{
    const Him &him = Him::Selected();
    // With nobody selected, the list still has six entries, all empty, so positions stay valid.
    if (!him) return {{u"name"_s, u" "_s}, {u"now"_s, u" "_s}, {u"facts"_s, QStringList(6)}};
    // Every id other than Oru's gets Ibe's profile.
    const Profile &his = him.Id == GlobalVariables::OruBfId ? Oru : Ibe;
    return {{u"name"_s, QString(his.Name)},
            {u"english"_s, QString(his.English)},
            {u"cv"_s, QString(his.Cv)},
            {u"now"_s, QString(TextHolder::NowText).replace(u"{0}"_s, his.Name)},
            {u"facts"_s, QStringList{his.Birthday, his.Age, his.Profession, his.Height, his.Weight, his.BloodType}}};
}

Task BoyInfoScreenMain::OnConnect(DisplayOption option)
{
    if (option) openedFrom = option->CalledFromScreenType;
    Api::Endpoint<Api::BoyfriendConditionRequest> condition;
    // Sent before the voices load and awaited after them, so the two waits overlap.
    condition.Send();
    const QString voices = Him::Selected().TitleVoiceSheet();
    if (auto *sounds = SoundManager::Instance(); sounds && !voices.isEmpty())
        co_await sounds->PreloadCueSheetsForScreenCoroutine(
            {{voices, Enums::SoundType::Voice, true, AudioHolder::ContentType::Local, GlobalVariables::PathToLocalVoices}}, this);
    co_await condition.Connect();
    // The response is read only after success; otherwise `doing`, `place` and the picture keep
    // their values.
    if (condition.Ok()) co_await GetMstData(condition.Response.data->mst_boyfriend_schedule_id);
    co_await ScreenBase::OnConnect(option);
}

// Signals twice: first with the words, so they need not wait for the picture, then with place and
// picture. A schedule without a slot changes nothing.
Task BoyInfoScreenMain::GetMstData(int scheduleId)
{
    const auto *slot = RoomRules::ShownSlot(MasterDataDeserializer::Instance(), scheduleId);
    if (!slot) co_return;
    const bool yami = PlayerDataManager::Instance()->IsOnIllBoy.Get();
    doing = HisDay::Of(slot->mst_boyfriend_id, yami).words; // as at home
    emit conditionChanged();
    if (yami) co_return; // nothing of his day: he thinks of her
    place = Etc::FillTextByKey(u"4-1-1Place_%1-text"_s.arg(slot->location));
    // The name joins the slot's animation and his number: "walk" and "01" would give "walk_01",
    // loaded from "walk_01.png".
    const QString picture = slot->schedule_animation + u'_' + Him::Selected().Number;
    auto *assets = AtlasManagement::AASManager::Instance();
    if (!slot->schedule_animation.isEmpty())
        boyAnimation = (co_await assets->LoadAssetCoroutine<Sprite>(u"2DBoyfriendAnimation"_s, picture + u".png"_s, picture)).Url();
    emit conditionChanged();
}

void BoyInfoScreenMain::OnShow()
{
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    ScreenBase::OnShow();
    // Runs beside the screen and captures nothing of it, so it does not depend on the screen's
    // lifetime. The reply is not used.
    Start([]() -> Task { // a mission may be to look in here
        Api::Endpoint<Api::MissionProgressInfoRequest> call;
        call.Request.mission_type = u"boyfriend"_s;
        call.Quiet = true;
        co_await call.Connect();
    });
}

void BoyInfoScreenMain::playIntroVoice()
{
    const Him &him = Him::Selected();
    if (!him) return;
    // Has to come before `playingVoice` is overwritten, since the old name is needed to stop the
    // old voice.
    stopVoice();
    playingVoice = u"sys_%1_000%2"_s.arg(him.Number).arg(currentVoiceIndex);
    SoundManager::Instance()->Play(him.TitleVoiceSheet(), playingVoice, false, 1);
    // Runs through 1, 2, 3, 4 and back to 1, because 4 % 4 + 1 is 1.
    currentVoiceIndex = currentVoiceIndex % voiceMaxNum + 1;
}

void BoyInfoScreenMain::stopVoice()
{
    // The name is cleared in the same step, so a second call does nothing.
    if (!playingVoice.isEmpty()) SoundManager::Instance()->Stop(Him::Selected().TitleVoiceSheet(), std::exchange(playingVoice, {}));
}

void BoyInfoScreenMain::PlayIntroMovie()
{
    stopVoice();
    const auto *films = HttpAssetDownloadManager::Instance();
    // Without a download manager the list is empty, which ends in the same message as a missing
    // film.
    const auto files = films ? films->CachedFileList : QList<HttpAssetDownloadManager::CachedFile>();
    const QString prefix = u"intropv_"_s + Him::Selected().Number;
    // The first cached file whose name begins with the prefix is taken; the rest of the name does
    // not matter.
    const auto file = std::ranges::find_if(files, [&](const auto &cached) { return cached.FileName.startsWith(prefix); });
    if (file == files.end()) {
        ShowMessage(this, {.Text = TextHolder::NoMovieText, .Figure = u"box"_s});
        return;
    }
    // Kept in the member because `files` ends with this method while the film goes on. From here
    // on the back button means the film.
    cf = *file;
    ScreenBGMPlayer::Instance()->Pause();
    playMoviePanel->SetActive(true);
    playMoviePanel->PlayMovie(cf->DownloadedDataBytes(), [this] { OnEndMovie(); }, true, 1);
}

void BoyInfoScreenMain::OnEndMovie()
{
    // Makes a second call harmless: the file is cleared and the music resumed once per film.
    if (!cf) return;
    std::exchange(cf, {})->Clear();
    playMoviePanel->SetActive(false);
    ScreenBGMPlayer::Instance()->Resume();
}

void BoyInfoScreenMain::OnAndroidBackButtonPressed()
{
    // While a film plays, the button stops it and the page stays open.
    if (cf) return playMoviePanel->StopMovie();
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    PressBackButton();
}

void BoyInfoScreenMain::PressBackButton()
{
    // A press during a running deal is ignored, before the voice is touched.
    if (Deal::Instance()->IsBusy()) return;
    stopVoice();
    Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
}

void BoyInfoScreenMain::ShowAgain()
{
    auto again = NewOption<BoyInfoDisplayOption>();
    // Carried over by hand, or the newly opened page would not know where the first one was opened
    // from.
    again->CalledFromScreenType = openedFrom;
    Doors::Go(ScreenAddress::BoyInfoScreenAddress, again);
}
} // namespace Drov

#include "moc_BoyInfoScreenMain.cpp"
