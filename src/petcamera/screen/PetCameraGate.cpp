// The gate in front of his room, and the clock that closes it again.
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ChatRules.h"
#include "masterdata/rules/RoomRules.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "petcamera/screen/PetCameraScreenMain.h"
#include "petcamera/screen/PetCameraTexts.h"
#include "records/endpoints/PetCamera.h"
#include "shell/ads/SDKManager.h"
#include "shell/screens/Doors.h"
#include "shell/screens/Purchase.h"
#include "shell/status/HisDay.h"
#include "shell/status/Purse.h"

#include <QUuid>

using namespace Qt::StringLiterals;

namespace Drov {
using namespace PetCameraTexts;
using Options = Quel::PetCameraDialog::PetCameraDialogDisplayOptions;

// What can't be unpacked gives a fresh timer, not one that is filled halfway.
PetCameraTimer PetCameraTimer::Load(const QString &key)
{
    PetCameraTimer timer;
    return FromPack(Hers::Load<QByteArray>(key), timer) ? timer : PetCameraTimer();
}

void PetCameraTimer::Save(const QString &key) const { Hers::Save(key, ToPack(*this)); }

// Puts the numbers in place of their tags, wherever these occur: "<sec>" with 60 becomes "60". The
// text is a copy, since replace changes it in place.
static QString With(QString text, std::initializer_list<std::pair<const char *, int>> numbers)
{
    for (const auto &[name, number] : numbers) text.replace(QLatin1StringView(name), QString::number(number));
    return text;
}

// Starts the gate from the beginning. The old task is stopped first, so that two never ask or
// count side by side, and the room stays closed until the new one has decided.
void PetCameraScreenMain::CheckPetCamera()
{
    gate.Stop();
    CloseDialogs();
    halted = false;
    room->SetClosed(true);
    gate = Start([this] { return CheckPetCameraAPI(); });
}

Task PetCameraScreenMain::CheckPetCameraAPI()
{
    auto *screens = ScreenManager::Instance();
    while (true) {
        co_await Until([] { return !Deal::Instance()->IsBusy(); }); // what she has just paid for counts
        Api::Endpoint<Api::PetCameracheckRequest> check;
        // Without a room nothing is sent, and the check that was never made is handled below like
        // a failed one. Only then is she told why before the screen goes back.
        if (hasRoom) co_await check.Connect();
        if (!check.Ok()) {
            screens->DestroyAllLoadingScreen();
            if (!hasRoom) co_await Tell(this, {.Text = PetCameraNoRoomText, .Figure = u"pet"_s});
            goToPreviousScreen();
            co_return;
        }
        co_await room->CheckRoom(check.Response.data->room_object);
        const double patience = FrameLoop::Get().RealTime() + 10;
        // Waits at most ten seconds for the room, then takes the loading screens away even if it
        // is not ready.
        co_await Until([this, patience] { return room->IsReady() || FrameLoop::Get().RealTime() > patience; });
        screens->DestroyAllLoadingScreen();
        // True means that something has changed or run out and the server has to be asked again;
        // false ends the gate, with the room open or the screen on its way out.
        if (!co_await PetCameraLock(*check.Response.data)) co_return;
    }
}

// Goes from the simplest case to the dearest: open without a limit, locked altogether, seconds
// left over from before, a free view, and last a film or love. The first that fits decides.
TaskOf<bool> PetCameraScreenMain::PetCameraLock(Api::PetCameracheckResponseData state)
{
    const auto *row = ChatRules::Limits(MasterDataDeserializer::Instance(), state.status);
    if (!row) {
        co_await Tell(this, {.Text = PetCameraNoLimitsText, .Figure = u"pet"_s});
        goToPreviousScreen();
        co_return false;
    }
    // A copy, because it is still used after several waits.
    const Mst_subscriptions limits = *row;
    if (state.is_unlock && !state.is_limit) {
        room->SetClosed(false);
        co_return false;
    }
    // She may have come to feed the pet, and sees how it liked that; both go with a closed room too.
    co_await Until([this] { return !panels->MayFeed() && !halted; });
    panels->HideFoodPanel();

    const auto option = std::make_shared<Options>();
    option->CanBeCloseByBackKey = true;
    if (!state.is_unlock) {
        option->TitleText = PetCameraCoolDownLockTitleText;
        option->SubTitleText = PetCameraCoolDownLockSubTitleText;
        option->MainText = PetCameraCoolDownLockMainText;
        option->LimitText = With(PetCameraCoolDownLockLimitText, {{"<time>", limits.viewing_second}});
        option->DialogType = u"OK"_s;
        if (co_await AskAtTheDoor(option) == Answer::PetCameraDebugButton)
            room->SetClosed(false);
        else
            goToPreviousScreen();
        co_return false;
    }

    option->DialogType = u"SIMPLE"_s;
    // Has to come before the saved seconds are read, since it may write those of a viewing whose
    // answer was lost.
    if (!co_await TakeUpViewing()) {
        goToPreviousScreen();
        co_return false;
    }
    const int saved = PetCameraTimer::Load(GlobalVariables::PetCameraTimerSaveKey()).tLeftSeconds;
    // Seconds that are left over come before everything else; the server is asked for a free view
    // only when there are none.
    if (saved >= 1) {
        option->TitleText = PetCameraCoolDownOpenTitleText;
        option->SubTitleText = PetCameraCoolDownOpenSubTitleText;
        option->MainText = PetCameraCoolDownOpenMainText;
        option->LimitText = With(PetCameraCoolDownOpenLimitText, {{"<time>", saved}});
    } else {
        Api::Endpoint<Api::PetCameraFreecheckRequest> free;
        co_await free.Connect();
        if (!free.Ok() || !free.Response.data->free_viewing) {
            goToPreviousScreen();
            co_return false;
        }
        const auto offer = RoomRules::OfferOf(limits, *free.Response.data);
        if (!offer.isFree) co_return co_await ShowLimitDialog(limits, offer.adsLeft);
        option->TitleText = PetCameraCoolDownLimitTitleText;
        option->SubTitleText = PetCameraCoolDownLimitSubTitleText;
        option->MainText = With(PetCameraCoolDownLimitMainText, {{"<sec>", limits.viewing_second}, {"<count>", limits.viewing_count}});
        option->LimitText =
            With(PetCameraCoolDownLimitLimitText, {{"<left_count>", offer.freeLeft}, {"<all_count>", limits.viewing_count}});
    }
    const Answer answer = co_await AskAtTheDoor(option);
    if (answer == Answer::OKButton) {
        panels->CloseBottomPanel(); // now: the menu that she opens while the server answers stays
        // Left-over seconds simply run on. Only a new free view needs an order to the server.
        co_return saved >= 1 ? co_await ISetTimer() : co_await ITimer(FreeViewing);
    }
    if (answer == Answer::PetCameraDebugButton)
        room->SetClosed(false);
    else
        goToPreviousScreen();
    co_return false;
}

// No free view is left today: a film, or love.
TaskOf<bool> PetCameraScreenMain::ShowLimitDialog(Mst_subscriptions limits, int adsLeft)
{
    SDKManager::Instance()->SoftStart();
    const auto option = std::make_shared<Options>();
    option->TitleText = PetCameraCoolDownADSLimitTitleText;
    option->SubTitleText = PetCameraCoolDownADSLimitSubTitleText;
    // With no film left the dialog changes its text and its type, and love is the only way in.
    option->MainText = adsLeft > 0 ? PetCameraCoolDownADSLimitMainText : PetCameraCoolDownADSLimitOverMainText;
    option->LimitText = With(PetCameraCoolDownADSLimitLimitText, {{"<left_count>", adsLeft}, {"<all_count>", limits.viewing_count_by_ads}});
    option->DialogType = adsLeft > 0 ? u"LOVEPOINTS"_s : u"LOVEONLY"_s;
    option->FreeLovePrice = limits.viewing_price_by_free_love;
    const Answer answer = co_await AskAtTheDoor(option);
    panels->CloseBottomPanel();
    switch (answer) {
    case Answer::FreeLovePointsButton:
        co_return co_await BuyWithLove(limits, FreeLoveViewing);
    case Answer::LovePointsButton:
        co_return co_await BuyWithLove(limits, PaidLoveViewing);
    case Answer::ADSButton: {
        // Only a film seen to its end starts a viewing. After a failure to load, which she is
        // told, or any other outcome the gate asks the server again.
        const auto outcome = co_await SDKManager::Instance()->LoadShowADS();
        if (outcome == SDKManager::Outcome::Completed) co_return co_await ITimer(AdViewing);
        if (outcome == SDKManager::Outcome::FailToLoad) co_await Tell(this, PetCameraADSLoadFailText);
        co_return true;
    }
    case Answer::PetCameraDebugButton:
        room->SetClosed(false);
        co_return false;
    default:
        co_return false; // wiped away
    }
}

TaskOf<Answer> PetCameraScreenMain::AskAtTheDoor(std::shared_ptr<Options> option)
{
    // Shared with the callback, which the dialog may hold longer than this coroutine runs.
    const auto answer = std::make_shared<std::optional<Answer>>();
    option->CalledFromScreen(this);
    option->HeIsOut = room->IsHeOut();
    // He can only be asleep if he is in, so the two flags are never both set.
    option->HeSleeps =
        !option->HeIsOut && !HisDay::IsReachable(GlobalVariables::SelectedBoyfriendId(), PlayerDataManager::Instance()->IsOnIllBoy.Get());
    option->OnCloseAction = [answer](Answer button) { *answer = button; };
    const Ref<UIBase> dialog =
        ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::PetCameraDialogName, option, CommonDialogParent);
    // Also ends when the dialog is gone without an answer, which then counts as Cancel.
    co_await Until([answer, dialog] { return *answer || !dialog; });
    co_return answer->value_or(Answer::CancelButton);
}

// True sends the gate back to the server, as when she says no to the price. False means that the
// screen is being left.
TaskOf<bool> PetCameraScreenMain::BuyWithLove(Mst_subscriptions limits, ViewingType type)
{
    const bool paid = type == PaidLoveViewing;
    const int price = paid ? limits.viewing_price_by_love : limits.viewing_price_by_free_love;
    const int seconds = paid ? limits.viewing_second_by_love : limits.viewing_second_by_free_love;
    const auto money = paid ? Enums::InGameMoney::PaidLove : Enums::InGameMoney::FreeLove;
    const int balance = Purse::Balance(money);
    const QString text = paid ? PetCameraCoolDownPaidLoveContinueText : PetCameraCoolDownFreeLoveContinueText;
    Words question{.Text = With(text, {{"<price>", price}, {"<sec>", seconds}})};
    // What she has and what would remain, say 50 and 20 at a price of 30. If she has too little
    // this is left out, as the rest would be below zero.
    if (balance >= price)
        question.Amount = Words::Balance{Purse::Art(money), paid ? PetCameraPaidLoveText : PetCameraFreeLoveText, balance, balance - price};
    if (!co_await Ask(this, question)) co_return true;
    if (paid && balance < price) {
        co_await showNotEnoughPaidLoveDialog();
        // If she went to the store the screen is leaving and the gate ends; if not, it offers the
        // choice again.
        co_return !leaving;
    }
    co_return co_await ITimer(type);
}

Task PetCameraScreenMain::showNotEnoughPaidLoveDialog()
{
    if (!co_await Ask(this, PetCameraCoolDownNoPaidLoveText)) co_return;
    auto store = NewOption<StoreDisplayOptions>(this);
    store->Note = u"PurchaseFlow"_s;
    Leave(ScreenAddress::StoreBoxScreenAddress, store);
}

// The request whose answer has not come yet.
static QString AskedKey(const QString &timerKey) { return timerKey + u"Asked"_s; }

static void SaveViewing(const QString &key, int seconds)
{
    // Both changes belong in one save: were the request forgotten before its seconds are written,
    // a kill in between would lose them. With 0 seconds only the request is forgotten, and the
    // timer stays as it was.
    SaveStore::Get().Together([&] {
        if (seconds > 0) PetCameraTimer{0, seconds}.Save(key);
        return Hers::Delete(AskedKey(key));
    });
}

// A viewing whose answer was lost is hers all the same. False: it can't be told now, and a new one would cost her that.
TaskOf<bool> PetCameraScreenMain::TakeUpViewing()
{
    const QString key = GlobalVariables::PetCameraTimerSaveKey();
    const auto asked = Hers::Load<QString>(AskedKey(key));
    if (asked.isEmpty()) co_return true;
    // Asks with the old id, so that the server can tell which viewing is meant. If that fails the
    // id stays stored, and the next try asks for the same one.
    Api::Endpoint<Api::PetCameraViewingStartRequest> call;
    call.Request.type = LastViewing;
    call.Request.request_id = asked;
    co_await call.Connect();
    if (!call.Ok()) co_return false;
    SaveViewing(key, call.Response.data->viewing_second);
    co_return true;
}

// Whatever happens to this screen meanwhile: the seconds that were granted are hers.
TaskOf<bool> PetCameraScreenMain::ITimer(ViewingType type)
{
    const QString key = GlobalVariables::PetCameraTimerSaveKey();
    const auto refused = std::make_shared<bool>(false);
    // The deal uses nothing of this screen, only copies and the shared flag, so it can end without
    // it.
    Deal::Begin([=]() -> Task {
        const Api::PetCameraViewingStartRequest order{.type = type, .request_id = QUuid::createUuid().toString(QUuid::WithoutBraces)};
        // Written down before the order goes out. If no answer comes, the id remains and
        // TakeUpViewing can ask for the result later.
        Hers::Save(AskedKey(key), order.request_id);
        const auto viewing = co_await Purchase::Pay(order);
        if (!viewing) co_return;
        const int seconds = viewing->viewing_second;
        *refused = seconds < 1;
        SaveViewing(key, seconds);
    });
    // The deal runs on its own, so its result is read only when it is no longer busy: first the
    // flag, then the saved timer.
    co_await Until([] { return !Deal::Instance()->IsBusy(); });
    if (*refused && type == PaidLoveViewing) {
        co_await showNotEnoughPaidLoveDialog();
        co_return !leaving;
    }
    // Nothing was granted, so the gate asks the server how things stand.
    if (PetCameraTimer::Load(key).tLeftSeconds < 1) co_return true;
    co_return co_await ISetTimer();
}

// Each second is written down, so that a kill costs none.
TaskOf<bool> PetCameraScreenMain::ISetTimer()
{
    const QString key = GlobalVariables::PetCameraTimerSaveKey();
    room->SetClosed(false);
    // The stored number is the clock: it is read anew on each round and again before it is
    // lowered. Starting from 3 it is saved as 2, 1 and 0, and then the loop ends. While she is
    // halted, leaving or feeding the rounds go on but take nothing off.
    for (int left; (left = PetCameraTimer::Load(key).tLeftSeconds) > 0;) {
        debugSeconds = GlobalVariables::ShowDebugTools ? left : -1;
        emit changed();
        co_await RealSeconds(1);
        if (!halted && !leaving && !panels->IsFeeding()) PetCameraTimer{0, PetCameraTimer::Load(key).tLeftSeconds - 1}.Save(key);
    }
    debugSeconds = -1;
    emit changed();
    // Closed before the message, so the room is not seen behind it. Then the gate begins again
    // with a new check.
    room->SetClosed(true);
    co_await Tell(this, PetCameraCoolDownTimeOverText);
    co_return true;
}
} // namespace Drov
