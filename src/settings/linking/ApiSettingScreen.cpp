/*
 * Shows how the linked services stand and carries her switch moves to the server. The states are
 * read into the shared links object before the base screen connects, and what QML displays is
 * computed from them and from the service whose detail is open. A moved switch begins a Deal,
 * which may ask her first, lets links make the change and then has the display read again. Going
 * back is refused while a Deal is busy.
 */
#include "settings/linking/ApiSettingScreen.h"

#include "common/Him.h"
#include "net/PlayerDataManager.h"
#include "settings/linking/GoogleOAuthDialog.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
using SoundUtil::SeType;

Task ApiSettingScreen::OnConnect(DisplayOption option)
{
    // The server tells of each only while she is with him: whatever changes that has to wait.
    co_await Deal::InTurn([links = links]() -> Task { co_await links->Read(); });
    co_await ScreenBase::OnConnect(option);
}

void ApiSettingScreen::OnShow()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyAllLoadingScreen();
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
    emit linksChanged();
    if (std::ranges::count(PlayerDataManager::DefinitionTutorial, Enums::TutorialStep::ApiLink)) return;
    SoundUtil::PlaySe(SeType::Select);
    Start([this]() -> Task {
        co_await Tell(this, {.Text = TextHolder::TutorialText, .Figure = u"him"_s});
        // The step is recorded after Tell has come back, not when the message opens.
        co_await PlayerDataManager::Instance()->UpdateTutorialStepCoroutine(Enums::TutorialStep::ApiLink);
    });
}

QVariantList ApiSettingScreen::Boyfriends() const
{
    const auto *player = PlayerDataManager::Instance();
    if (!player || !player->IsUnlockMultiBoyfriend()) return {};
    QVariantList rows;
    for (const auto &boyfriend : player->Boyfriends) {
        const int id = boyfriend.mst_boyfriend_id;
        rows << QVariantMap{{u"id"_s, id}, {u"name"_s, Him::Of(id).Name()}, {u"on"_s, links->IsOn(nowDetailApiType, id)}};
    }
    return rows;
}

QDateTime ApiSettingScreen::Today() { return GoogleOAuthDialog::Today(); }

void ApiSettingScreen::ShowToDetail(int type)
{
    nowDetailApiType = ApiType(type);
    emit detailChanged();
    // The switches depend on the open service too, but their properties listen to linksChanged, so
    // detailChanged alone would leave them showing the previous service.
    emit linksChanged();
}

void ApiSettingScreen::ChangeToggle(bool isOn, int boyfriendId)
{
    SoundUtil::PlaySe(SeType::Select);
    // An id of 0 or below becomes nullopt, which links takes as all of them.
    const std::optional<int> who = boyfriendId > 0 ? std::optional(boyfriendId) : std::nullopt;
    // The service is copied now, as another detail may be open by the time the Deal gets to it.
    // The screen may be gone by then too, so self is checked before the signal.
    Deal::Begin([=, self = Ref(this), links = links, type = nowDetailApiType]() -> Task {
        if (type == ApiType::WEATHER) {
            co_await links->updateWeatherAPI(isOn, who, Ref<ScreenBase>(self.Get()));
        } else if (type == ApiType::CALENDAR) {
            const bool sure = isOn ? co_await AskForSignIn(self) : co_await Ask(self.Get(), TextHolder::CheckCalendarAPITurnOffText);
            if (sure) co_await links->updateCalendarAPI(isOn, who, Ref<ScreenBase>(self.Get()));
        }
        if (self) emit self->linksChanged();
    });
    emit linksChanged(); // back to how it is
}

TaskOf<bool> ApiSettingScreen::AskForSignIn(Ref<ApiSettingScreen> screen)
{
    // Shared with the callback, which can outlive this coroutine. A dialog that vanishes without
    // calling back ends the wait as well and counts as a no.
    const auto answer = std::make_shared<std::optional<bool>>();
    auto option = NewOption<GoogleOAuthDialog::GoogleOAuthDialogIDisplayOptionBase>(screen.Get());
    option->CallBack = [answer](bool yes) { *answer = yes; };
    const Ref<UIBase> dialog(
        ScreenManager::Instance()->CreateDialogFromPrefabObj(u"GoogleOAuthDialog"_s, option, screen->CommonDialogParent));
    co_await Until([=] { return *answer || !dialog; });
    co_return answer->value_or(false);
}

void ApiSettingScreen::ReturnScreen()
{
    if (Deal::Instance()->IsBusy()) return;
    // From a detail, back leads to the list; only from the list does it leave the screen.
    if (IsDetail()) return ShowToDetail(ApiType::NONE);
    Doors::Go(ScreenAddress::EtcScreenAddress, NewOption<EtcDisplayOption>(this));
}

void ApiSettingScreen::OnAndroidBackButtonPressed()
{
    if (Deal::Instance()->IsBusy()) return;
    SoundUtil::PlaySe(SeType::Select);
    ReturnScreen();
}
} // namespace Drov

#include "moc_ApiSettingScreen.cpp"
