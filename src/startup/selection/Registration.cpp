// From the choose button to the server's answer: is it him, her name, her birthday.
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/storage/SaveStore.h"
#include "masterdata/rules/ProfileRules.h"
#include "net/Endpoints.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "records/definitions/Error.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "startup/InitScreen.h"
#include "startup/selection/SelectBoyfriendInputNameDialog.h"
#include "startup/selection/SelectBoyfriendScreenMain.h"

using namespace Drov;
using namespace Qt::StringLiterals;

using Form = SelectBoyfriendInputNameDialog;
using Texts = SelectBoyfriendScreenMain::TextHolder;
using CallStatus = Api::ApiManager::ResponseStatus;

// Stricter than the form, whose limit for a field stays at its default of 10, so Choose judges the
// length itself after the form has closed.
static constexpr int LongestName = 6;

// The versions that the server has: the content is not up to date before the choice.
static const Api::DefinitionCommon &FreshCommon()
{
    // The order matters: the object is made anew first, then handed out by reference. It is
    // shared, so a caller should take it over at once, as both requests in Choose do.
    ApiCommon::GenerateSpecialMaxResourceAndMasterVersionCommonForBfSelScreen(VersionManager::CurrentVersions,
                                                                              VersionManager::VersionFromServer);
    return ApiCommon::SpecialMaxResourceAndMasterVersionForBfSelScreen;
}

// The text comes by value because replace changes it in place. Yes and No keep their defaults
// unless the caller sets them, as the first question does.
static Words Question(QString text, const QString &tag, const QString &value) { return {.Text = text.replace(tag, value), .Low = true}; }

// An answer that cannot be read as the error form counts as no forbidden word, so a broken
// connection is not taken for a refused name.
static bool HasForbiddenWord(const CallStatus &status)
{
    ErrorFromServerClass errors;
    return FromJson(status.ResponseStringData, errors) &&
           std::ranges::any_of(errors.error, [](const auto &error) { return error.code == SelectBoyfriendScreenMain::NgWordErrorCode; });
}

// She has been told, and may choose again unless the way to the title has begun, which ends this too.
static Wait AfterFailure(const CallStatus &status)
{
    // The flag is copied, so the condition cannot change while it waits: without a return to the
    // title it holds at once and Choose ends, otherwise it never holds and the task stays here
    // until it is ended from outside.
    return Until([leaves = status.ReturnsToTitle] { return !leaves; });
}

void SelectBoyfriendScreenMain::OnBfSelectionButtonPressed()
{
    Deal::Begin([this]() -> Task { co_await Ended(Start([this] { return Choose(); })); }); // it ends with the screen
}

// Asks for him, the name and the birthday in turn, then sends them together. A form that goes away
// unanswered ends the whole; a refused or declined name leads back to the name form, a declined
// birthday to the birthday form alone.
Task SelectBoyfriendScreenMain::Choose()
{
    // Positions count from 0 and his number from 1, so position 0 gives number 1. It is taken
    // before the first wait, so the answer belongs to the one she was asked about.
    const int number = showingBf + 1;
    const BoyfriendData &him = sortedBoyfriendData[showingBf];
    TempPlayerInfo &her = tempPlayerInfo;

    // Set before PlayVoice, which emits moodChanged: Mood then already says shy while the question
    // is open.
    beingAsked = true;
    PlayVoice(him.confirmationVoiceCheSheet, him.confirmationVoiceCueName);
    const QString hisName = Etc::FillTextByKey(him.japaneseBfName);
    Words question = Question(Texts::AreYouSureToSelectThisBoyfriendText, u"<name>"_s, hisName);
    question.Yes = Etc::FillTextByKey(u"16-2-1SelectingThisBfYes-text"_s);
    question.No = Etc::FillTextByKey(u"16-2-1SelectingThisBfNo-text"_s);
    const bool isHim = co_await Ask(this, question);
    // Both values that Mood reads are settled before the one signal. It is sent before the return
    // too, as a no must also end the shy look.
    beingAsked = false;
    if (isHim) her.BoyfriendNumber = number;
    emit moodChanged();
    if (!isHim) co_return;

    // The refusal outlives a turn of the loop: it is set ahead of each test, so a continue opens
    // the form again with the reason for it.
    for (QString refusal;;) {
        if (!co_await ShowInputNameDialog(refusal)) co_return;
        // Noted before the placeholders step in. With both fields empty the word check is left
        // out; with one filled, both names are sent, the placeholder among them.
        const bool typed = !her.LastName.isEmpty() || !her.FirstName.isEmpty();
        const QString lastName = her.LastName.isEmpty() ? Texts::SelectABoyfriendTempLastText : her.LastName;
        const QString firstName = her.FirstName.isEmpty() ? Texts::SelectABoyfriendTempFirstText : her.FirstName;
        refusal = Texts::SelectABoyfriendNameTooLongText;
        if (!IsLengthOK(lastName, 1, LongestName) || !IsLengthOK(firstName, 1, LongestName)) continue;

        refusal = Texts::SelectABoyfriendNameContainsNGWordsText;
        if (typed) {
            Api::NgwordCheck check;
            check.Request.common = FreshCommon();
            check.Request.first_text = firstName;
            check.Request.second_text = lastName;
            co_await check.Connect();
            // This must stand before the test for other failures, since a forbidden word can come
            // as an error status as well as in a good answer whose check did not succeed.
            if (HasForbiddenWord(check.ResponseStatus) || (check.Ok() && !check.Response.data->is_check_success)) continue;
            if (!check.Ok()) co_return co_await AfterFailure(check.ResponseStatus);
        }
        // Emptied so that a no to the next question brings the form back without a reproach. The
        // names kept below may be placeholders; they then stand in the fields as if typed, and go
        // through the word check in the next turn.
        refusal.clear();
        her.LastName = lastName;
        her.FirstName = firstName;
        if (!co_await Ask(this, Question(Texts::SelectABoyfriendNameConfirmationText, u"<name>"_s, lastName + u' ' + firstName))) continue;

        QString birthday;
        // A no opens the form again with the date last picked; the confirmed name stays.
        do {
            if (!co_await ShowDobInputDialog()) co_return;
            birthday = ConvertIntDobToText(her.DobMonth, her.DobDay);
        } while (!co_await Ask(this, Question(Texts::SelectABoyfriendBirthdayConfirmationText, u"<birthday>"_s, birthday)));

        // If the answer is lost, the next start asks the server whom she has: it would refuse the other one.
        SaveStore::Get().Save(GlobalVariables::LoadUserInfoAfterLoginSaveKey, true);
        Api::UserSetup setup;
        setup.Request.common = FreshCommon();
        setup.Request.cap_name = Him::Of(number).Cap;
        setup.Request.birthday = ProfileRules::Birthday{her.DobMonth, her.DobDay}.Answer();
        setup.Request.last_name = lastName;
        setup.Request.first_name = firstName;
        co_await setup.Connect();
        if (setup.Ok()) co_return GoOn(number, setup.Response.data->room_id);
        // Names that skipped the word check are judged by the server here for the first time. A
        // refusal goes back to the name form, and both confirmations follow again. The saved flag
        // stays on the failing ways; GoOn takes it away.
        if (!HasForbiddenWord(setup.ResponseStatus)) co_return co_await AfterFailure(setup.ResponseStatus);
        refusal = Texts::SelectABoyfriendNameContainsNGWordsText;
    }
}

void SelectBoyfriendScreenMain::GoOn(int chosen, const QString &room)
{
    auto *player = PlayerDataManager::Instance();
    player->SessionSetChatRoomIdAndSave(room);
    player->SessionSetBoyFriendIdAndSave(chosen);
    // Deleted after the room and his number are saved. If the game stops in between, the flag is
    // still there and the next start asks the server.
    SaveStore::Get().Delete(GlobalVariables::LoadUserInfoAfterLoginSaveKey);
    auto *screens = ScreenManager::Instance();
    // Init had switched this on for the screen. From here one full screen indicator is added by
    // hand instead.
    screens->ShowLoadingScreenIfNoneWhenConnects = false;
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    ReleaseMovie();
    if (auto *start = InitScreen::Instance()) start->AfterSelectBoyfriendInit(true);
}

// The two forms. Each gives false when it went away without an answer.

TaskOf<bool> SelectBoyfriendScreenMain::Fill(std::shared_ptr<Form::CommonDialogUIDisplayOptionBase> form)
{
    // Shared, because the close action lives on in the form's option and may outlast this task.
    const auto filled = std::make_shared<bool>(false);
    // The earlier action is captured before it is replaced, and runs before the flag is set, so
    // whoever waits finds the names already stored. The button itself is not looked at: whichever
    // is pressed counts as filled.
    form->OnCloseAction = [filled, take = form->OnCloseAction](Answer button, const QString &lastName, const QString &firstName) {
        if (take) take(button, lastName, firstName);
        *filled = true;
    };
    openForm = ScreenManager::Instance()->CreateDialog<Form>(u"SelectBoyfriendInputNameDialog"_s, form, CommonDialogParent);
    // Ends on a press or when the form is gone, whichever comes first; the second gives false.
    if (openForm) co_await Until([this, filled] { return *filled || !openForm; });
    co_return *filled;
}

TaskOf<bool> SelectBoyfriendScreenMain::ShowInputNameDialog(QString refusal)
{
    auto form = NewOption<Form::CommonDialogUIDisplayOptionBase>(this);
    form->InputPlayerNameTextStr = Texts::SelectABoyfriendInputPlayerNameText;
    form->LastNameLabelStr = Texts::SelectABoyfriendLastText;
    form->LastName = tempPlayerInfo.LastName;
    form->LastNamePlaceHolderStr = Texts::SelectABoyfriendTempLastText;
    form->FirstNameLabelStr = Texts::SelectABoyfriendFirstText;
    form->FirstName = tempPlayerInfo.FirstName;
    form->FirstNamePlaceHolderStr = Texts::SelectABoyfriendTempFirstText;
    form->WarningStr = Texts::SelectABoyfriendNameRemarktText;
    form->RefusalStr = refusal;
    form->EnableInputChecks = true;
    form->SpacerHeightSettings = {44, 20, 20, 20, 20, 40}; // his face stays free on short screens too
    // A name of blanks becomes empty here, and Choose then puts the placeholder in its place.
    form->OnCloseAction = [this](Answer, const QString &lastName, const QString &firstName) {
        tempPlayerInfo.LastName = lastName.trimmed();
        tempPlayerInfo.FirstName = firstName.trimmed();
    };
    co_return co_await Fill(form);
}

// Without leading zeros: month 3 and day 7 give 3月7日.
QString SelectBoyfriendScreenMain::ConvertIntDobToText(int month, int day) { return u"%1月%2日"_s.arg(month).arg(day); }

// Uses the name form with a single field that opens a picker. The date goes into tempPlayerInfo as
// soon as it is picked, so no close action is set, and pressing OK without picking keeps the date
// already there.
TaskOf<bool> SelectBoyfriendScreenMain::ShowDobInputDialog()
{
    auto form = NewOption<Form::CommonDialogUIDisplayOptionBase>(this);
    form->InputPlayerNameTextStr = Texts::SelectABoyfriendBirthdayInputText;
    form->LastNameLabelStr = Texts::SelectABoyfriendBirthdayText;
    // Needed although a date is always filled in: a field without placeholder is hidden, as the
    // first name field is here.
    form->LastNamePlaceHolderStr = u"."_s;
    form->LastName = ConvertIntDobToText(tempPlayerInfo.DobMonth, tempPlayerInfo.DobDay);
    form->WarningStr = Texts::SelectABoyfriendBirthdayRemarkText;
    form->OnLastnameInputFieldPressedAction = [this](QQuickItem *field) {
        if (openForm) openForm->SetAlpha(0);
        // The picker may answer after the screen or the form has gone, so both are tested before
        // the bare field pointer is used.
        const auto picked = [screen = Ref<SelectBoyfriendScreenMain>(this), form = openForm, field](int month, int day) {
            if (!screen || !form) return;
            if (month != Etc::NothingPicked) {
                screen->tempPlayerInfo.DobMonth = month;
                screen->tempPlayerInfo.DobDay = day;
                field->setProperty("text", ConvertIntDobToText(month, day));
            }
            // Also reached when nothing was picked; otherwise the form would stay invisible after
            // a cancel.
            form->SetAlpha(1);
        };
        Etc::ShowCustomMonthAndDayPicker({}, Texts::OKText, Texts::CANCELText, tempPlayerInfo.DobMonth, tempPlayerInfo.DobDay, picked,
                                         this);
    };
    co_return co_await Fill(form);
}
