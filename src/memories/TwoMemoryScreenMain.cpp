/*
 * Runs the memories screen as a stack of panels over a box of keepsakes. OnConnect loads pictures
 * and the server's record, then may open a panel right away; later ones come through Open and
 * ShowPanel, and Back takes them off again. The record in Memories feeds the box's texts and
 * badges and is open to the panels. The flag protectPanel keeps steps from overlapping, while
 * answered tells whether the server has ever replied.
 */
#include "memories/TwoMemoryScreenMain.h"

#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "engine/core/Templates.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/MemoryRules.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Mission.h"
#include "shell/assets/AtlasManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/HerPicture.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::LoadingScreenType;

// The template of each panel, and the word by which missions count that she looked in.
struct PanelKind {
    MemoryPanelType type;
    // With an empty mission, opening the panel is not reported.
    QString name, mission;
};
static const PanelKind &KindOf(MemoryPanelType type)
{
    static const PanelKind kinds[] = {
        {MemoryPanelType::Anniversary, u"AnniversariesScreen"_s, u"anniversary"_s},
        {MemoryPanelType::Secret, u"SecretList"_s, u"secret"_s},
        {MemoryPanelType::Trophy, u"TrophyList"_s, u"trophy"_s},
        {MemoryPanelType::Detail, u"TrophyDetailManager"_s, {}},
        {MemoryPanelType::Message, u"MessageAlbumScreen"_s, u"messagealbum"_s},
        {MemoryPanelType::Video, u"VideoAlbumScreen"_s, u"videoalbum"_s},
        {MemoryPanelType::Picture, u"MemoryPictureScreen"_s, u"stillalbum"_s},
        {MemoryPanelType::TodayWord, u"TodayWordScreen"_s, {}},
        {MemoryPanelType::Theater, u"TheaterScreen"_s, {}},
    };
    // The result is used unchecked, so the type must have a row above. Memory has none, as it is
    // the box itself.
    return *std::ranges::find(kinds, type, &PanelKind::type);
}

Task TwoMemoryScreenMain::OnConnect(DisplayOption option)
{
    // Kept so that ShowAgain can pass it on to the next visit.
    if (option) openedFrom = option->CalledFromScreenType;
    co_await AtlasManagement::AtlasManager::Instance()->LoadGroups(
        {GlobalVariables::StoreMerchandiseIconGroupName, u"2DTrophyThumbnails"_s, u"2DDefaultUserIcons"_s, u"2DBoyfriendIcons"_s});
    co_await HerPicture::Load();
    co_await ConnectToServerMemories();
    using enum PanelType;
    const auto *own = ExactOption<TwoMemoryDisplayOption>(option);
    const PanelType panel = own ? own->TransitionPanel : Memory;
    // Memory needs no panel, and no subject is at hand here for Detail or Theater. Without an
    // answer the box opens alone.
    if (answered && panel != Memory && panel != Detail && panel != Theater) co_await ShowPanel(panel, 0);
    co_await ScreenBase::OnConnect(option);
}

void TwoMemoryScreenMain::OnShow()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(LoadingScreenType::FullScreen);
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
    // From here on ShowPanel may put up and take down loading screens; before that it leaves them
    // alone.
    entered = true;
    emit panelChanged();
}

// Two keepsakes may be tapped at once; the second tap then comes to its end below the panel of the first.
void TwoMemoryScreenMain::OpenFromBox(PanelType type)
{
    if (IsTop()) Open(type);
}

void TwoMemoryScreenMain::Open(PanelType type, int subject)
{
    // A type can lie in the stack only once, so asking for an open one does nothing, even if it is
    // hidden below another.
    if (protectPanel || std::ranges::any_of(open, [type](auto &panel) { return panel->type == type; })) return;
    Start([=, this] { return ShowPanel(type, subject); });
}

Task TwoMemoryScreenMain::ShowPanel(PanelType type, int subject)
{
    // Every way out of this method must lift the cover again, or the screen would stay locked
    // against touches and the back key.
    Cover(true);
    // Without the server's word, what she has would look locked, and what she hasn't reached like a present.
    if (!answered) co_await ConnectToServerMemories();
    if (!answered) {
        Cover(false);
        co_return;
    }
    auto *screens = ScreenManager::Instance();
    // Created invisible, so that nothing half loaded shows while the panel below stays in view.
    const Ref panel(screens->AllTemplates().Create<MemoryPanel>(KindOf(type).name, panels, {{u"visible"_s, false}}));
    if (panel) {
        panel->type = type;
        // Must be set before Load, because the panel reaches the screen and its Memories through
        // this pointer.
        panel->screen = this;
        // Sounds and pictures may take a while; a panel that needs none comes at once.
        auto patience = Start([this, screens]() -> Task {
            co_await RealSeconds(.3);
            if (entered) screens->AddLoadingIndicator(LoadingScreenType::FullScreen);
        });
        const bool ready = co_await panel->Load(subject);
        // Stopped before the loading screens are removed; otherwise the indicator could still
        // appear afterwards with nothing left to take it down.
        patience.Stop();
        if (entered) screens->DestroyLoadingScreensByType(LoadingScreenType::FullScreen);
        if (ready) {
            // The panel below is hidden but not destroyed, so it keeps its state for the way back.
            if (!open.empty()) open.back()->setVisible(false);
            open.push_back(panel);
            Enter(panel.Get());
        } else {
            // It never joined the stack, so whatever showed before simply remains.
            panel->Destroy();
        }
    }
    Cover(false);
}

// Serves a new panel as well as one that comes back into view, so returning to a panel reports its
// mission again.
void TwoMemoryScreenMain::Enter(MemoryPanel *panel)
{
    panel->setVisible(true);
    panel->entered = true;
    emit panel->enteredChanged();
    emit panelChanged();
    const QString mission = KindOf(panel->type).mission;
    if (mission.isEmpty()) return;
    // Sent in a task of its own, so the panel does not wait for the reply.
    Start([mission]() -> Task {
        Api::Endpoint<Api::MissionProgressInfoRequest> call;
        call.Request.mission_type = mission;
        call.Quiet = true;
        co_await call.Connect();
    });
}

// With a trophy's detail over the trophy list, the first call removes the detail and shows the
// list, the second removes the list and asks the server anew, and the third goes home. A panel
// that uses the step itself, by answering true in GoBack, stops the chain early.
void TwoMemoryScreenMain::Back()
{
    if (protectPanel || Deal::Instance()->IsBusy()) return;
    if (open.empty()) return void(Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this)));
    if (open.back()->GoBack()) return;
    open.back()->Destroy();
    open.pop_back();
    if (open.empty()) return returnMemoryTop();
    // The panel is visible and entered again before OnReturn runs.
    Enter(open.back().Get());
    open.back()->OnReturn();
}

void TwoMemoryScreenMain::returnMemoryTop()
{
    emit panelChanged();
    // The box shows already, but stays covered until the request ends, so no keepsake can be
    // opened in the meantime.
    Cover(true);
    Start([this]() -> Task {
        co_await ConnectToServerMemories();
        Cover(false);
    });
}

void TwoMemoryScreenMain::OnAndroidBackButtonPressed()
{
    // Checked here as well as in Back, so that a key press under the cover makes no sound.
    if (protectPanel) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    Back();
}

void TwoMemoryScreenMain::ShowAgain()
{
    auto again = NewOption<TwoMemoryDisplayOption>();
    again->CalledFromScreenType = openedFrom;
    Doors::Go(ScreenAddress::TwoMemoryScreenAddress, again);
}

Task TwoMemoryScreenMain::ConnectToServerMemories()
{
    Api::Endpoint<Api::MemoriesListRequest> call;
    co_await call.Connect();
    // Without an answer she keeps what she saw last.
    if (call.Ok() && call.Response.data->memories) {
        Memories = std::move(*call.Response.data->memories);
        // Never taken back: one good reply is enough for panels to open, even if later requests
        // fail.
        answered = true;
    }
    // Runs after a failed request too, so the box has texts and badges even when Memories is still
    // empty.
    CreateMemories();
}

void TwoMemoryScreenMain::CreateMemories()
{
    using T = TextHolder;
    // A couple counts as together too. With any other status the box shows the texts for new
    // acquaintances, without a date.
    const bool couple = IsCouple(), together = couple || Memories.status == "friend"_L1;
    const QTimeZone zone = FrameLoop::Get().Zone();
    const QDate since = QDateTime::fromSecsSinceEpoch(couple ? Memories.couple_datetime : Memories.friend_datetime, zone).date();
    // The first day counts as 1: from 1 May to 10 May is 9 days apart and shows as 10. The lower
    // limit covers a start that lies after today.
    const auto days = std::max<qint64>(1, since.daysTo(TimeManager::Now().date()) + 1);
    const auto *player = PlayerDataManager::Instance();
    const QStringList names{player->UMGetDataForQuestion(u"lastName"_s), player->UMGetDataForQuestion(u"firstName"_s)};
    status = QVariantMap{
        {u"text"_s, QString(couple     ? T::TwoMemoryCoupleStatusText
                            : together ? T::TwoMemoryFriendStatusText
                                       : T::TwoMemoryNewStatusText)},
        {u"date"_s, together ? since.toString(u"yyyy年M月d日"_s) : QString()},
        {u"counting"_s, QString(couple     ? T::TwoMemoryCoupleContinueText
                                : together ? T::TwoMemoryFriendContinueText
                                           : T::TwoMemoryNewContinueText)},
        {u"number"_s, together ? QString(T::TwoMemoryDaysCountText).replace(u"<day>"_s, QString::number(days)) : T::TwoMemoryFirstDayText},
        {u"userName"_s, names.join(u' ').trimmed()},
        {u"boyName"_s, BoyName()},
        {u"secrets"_s, SecretsOf(T::TwoMemorySecretsButtonText)}};

    // The word sets she has already seen are not in the server's reply, so they are loaded
    // separately for the count.
    const auto seen = Hers::Load<std::vector<int>>(GlobalVariables::DisplayedTodayWordIdsSaveKey);
    const auto count = MemoryRules::ScreenBadges(MasterDataDeserializer::Instance(),
                                                 PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, Memories, seen);
    badges = QVariantMap{{u"anniversary"_s, count.anniversaries},
                         {u"secret"_s, count.secrets},
                         {u"trophy"_s, count.trophies},
                         {u"message"_s, count.voices},
                         {u"video"_s, count.videos},
                         {u"picture"_s, count.stills},
                         {u"word"_s, count.words}};
    emit memoriesChanged();
}

void TwoMemoryScreenMain::Cover(bool on)
{
    protectPanel = on;
    emit coverChanged();
}

QString TwoMemoryScreenMain::BoyName()
{
    const int id = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    return id == GlobalVariables::OruBfId   ? QString(TextHolder::TwoMemoryOruNameText)
           : id == GlobalVariables::IbeBfId ? QString(TextHolder::TwoMemoryIbeNameText)
                                            : QString();
}

QString TwoMemoryScreenMain::SecretsOf(const QString &text)
{
    QString name = BoyName();
    // A text needs some name in place of the marker, so Ibe's stands in when nobody is selected.
    if (name.isEmpty()) name = TextHolder::TwoMemoryIbeNameText;
    // Spaces are taken out of the name before it goes into the sentence.
    return QString(text).replace(u"<boyname>"_s, name.remove(u' '));
}
} // namespace Drov

#include "moc_TwoMemoryScreenMain.cpp"
