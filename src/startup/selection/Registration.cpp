// From the choose button to the server's answer: is it him, her name, her birthday.
#include "common/Etc.h"
#include "common/Him.h"
#include "net/ApiCommon.h"
#include "net/Endpoints.h"
#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"
#include "startup/InitScreen.h"
#include "startup/selection/SelectBoyfriendInputNameDialog.h"
#include "startup/selection/SelectBoyfriendScreenMain.h"

using namespace Drov;
using namespace Qt::StringLiterals;

static const QString bfSelectionDialogPrefab = u"SelectBoyfriendInputNameDialog"_s;

// The versions that the server has: the content is not up to date before the choice.
static const Api::DefinitionCommon &FreshCommon()
{
    ApiCommon::GenerateSpecialMaxResourceAndMasterVersionCommonForBfSelScreen(VersionManager::CurrentVersions,
                                                                              VersionManager::VersionFromServer);
    return ApiCommon::SpecialMaxResourceAndMasterVersionForBfSelScreen;
}

void SelectBoyfriendScreenMain::Question(const QString &text, std::function<void(Button)> answered)
{
    auto option = NewOption<CommonDialogUIType1::ConfirmationDialogOption>(this);
    option->MessageTextStr = text;
    option->DestroyAfterClosed = option->AllowAndroidBackButton = true;
    Start([this, option, answered = std::move(answered)]() -> Task { answered(co_await Open(this, option)); });
}

void SelectBoyfriendScreenMain::ShowNameInputError(const QString &text) { ShowMessage(this, text); }

void SelectBoyfriendScreenMain::Reset()
{
    tempPlayerInfo = {};
    emit moodChanged();
}

void SelectBoyfriendScreenMain::OnBfSelectionButtonPressed()
{
    const BoyfriendData &him = sortedBoyfriendData[showingBf];
    beingAsked = true;
    PlayVoice(him.confirmationVoiceCheSheet, him.confirmationVoiceCueName);
    const QString name = Etc::FillTextByKey(him.japaneseBfName, QString());
    Question(QString(TextHolder::AreYouSureToSelectThisBoyfriendText).replace(u"<name>"_s, name), [this](Button button) {
        beingAsked = false;
        if (button == Button::OKButton) {
            tempPlayerInfo.BoyfriendNumber = showingBf + 1;
            ShowInputNameDialog();
        }
        emit moodChanged();
    });
}

void SelectBoyfriendScreenMain::ShowInputNameDialog()
{
    auto option = NewOption<SelectBoyfriendInputNameDialog::CommonDialogUIDisplayOptionBase>(this);
    option->InputPlayerNameTextStr = TextHolder::SelectABoyfriendInputPlayerNameText;
    option->LastNameLabelStr = TextHolder::SelectABoyfriendLastText;
    option->LastName = tempPlayerInfo.LastName;
    option->LastNamePlaceHolderStr = TextHolder::SelectABoyfriendTempLastText;
    option->FirstNameLabelStr = TextHolder::SelectABoyfriendFirstText;
    option->FirstName = tempPlayerInfo.FirstName;
    option->FirstNamePlaceHolderStr = TextHolder::SelectABoyfriendTempFirstText;
    option->WarningStr = TextHolder::SelectABoyfriendNameRemarktText;
    option->EnableInputChecks = true;
    option->OnCloseAction = [this](Button button, const QString &lastName, const QString &firstName) {
        tempPlayerInfo.LastName = lastName.trimmed();
        tempPlayerInfo.FirstName = firstName.trimmed();
        CheckNameInput1stStage(button);
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(bfSelectionDialogPrefab, option, CommonDialogParent);
}

void SelectBoyfriendScreenMain::CheckNameInput1stStage(Button button)
{
    if (button == Button::CancelButton) return;
    if (button != Button::OKButton) return Reset();
    QString &last = tempPlayerInfo.LastName, &first = tempPlayerInfo.FirstName;
    const bool typed = !last.isEmpty() || !first.isEmpty();
    if (last.isEmpty()) last = TextHolder::SelectABoyfriendTempLastText;
    if (first.isEmpty()) first = TextHolder::SelectABoyfriendTempFirstText;
    if (!IsLengthOK(last, 1, 6) || !IsLengthOK(first, 1, 6))
        ShowNameInputError(TextHolder::SelectABoyfriendNameTooLongText);
    else if (typed)
        Start([this] { return CheckNameInput2ndStage(); });
    else
        ShowNameConfirmationDialog();
}

Task SelectBoyfriendScreenMain::CheckNameInput2ndStage()
{
    Api::NgwordCheck call;
    call.Request.common = FreshCommon();
    call.Request.first_text = tempPlayerInfo.FirstName;
    call.Request.second_text = tempPlayerInfo.LastName;
    co_await call.Connect();
    if (!call.Ok()) co_return; // she has been told
    if (call.Response.data->is_check_success)
        ShowNameConfirmationDialog();
    else
        ShowNameInputError(TextHolder::SelectABoyfriendNameContainsNGWordsText);
}

void SelectBoyfriendScreenMain::OnServerReturnsError(const ErrorFromServerClass &errors)
{
    for (const auto &error : errors.error)
        if (error.code == NgWordErrorCode) ShowNameInputError(TextHolder::SelectABoyfriendNameContainsNGWordsText);
}

void SelectBoyfriendScreenMain::ShowNameConfirmationDialog()
{
    const QString name = tempPlayerInfo.LastName + u' ' + tempPlayerInfo.FirstName;
    Question(QString(TextHolder::SelectABoyfriendNameConfirmationText).replace(u"<name>"_s, name), [this](Button button) {
        if (button == Button::OKButton)
            ShowDobInputDialog();
        else if (button == Button::CancelButton)
            ShowInputNameDialog();
        else
            Reset();
    });
}

QString SelectBoyfriendScreenMain::ConvertIntDobToText(int month, int day) { return u"%1月%2日"_s.arg(month).arg(day); }

void SelectBoyfriendScreenMain::ShowDobInputDialog()
{
    auto option = NewOption<SelectBoyfriendInputNameDialog::CommonDialogUIDisplayOptionBase>(this);
    const auto dialog = std::make_shared<Ref<SelectBoyfriendInputNameDialog>>();
    option->InputPlayerNameTextStr = TextHolder::SelectABoyfriendBirthdayInputText;
    option->LastNameLabelStr = TextHolder::SelectABoyfriendBirthdayText;
    option->LastNamePlaceHolderStr = u"."_s;
    option->LastName = ConvertIntDobToText(tempPlayerInfo.DobMonth, tempPlayerInfo.DobDay);
    option->WarningStr = TextHolder::SelectABoyfriendBirthdayRemarkText;
    option->OnLastnameInputFieldPressedAction = [this, dialog](QQuickItem *field) {
        if (*dialog) (*dialog)->SetAlpha(0);
        const auto picked = [screen = Ref<SelectBoyfriendScreenMain>(this), dialog, field](int month, int day) {
            if (!screen || !*dialog) return;
            if (month != Etc::NothingPicked) {
                screen->tempPlayerInfo.DobMonth = month;
                screen->tempPlayerInfo.DobDay = day;
                field->setProperty("text", ConvertIntDobToText(month, day));
            }
            (*dialog)->SetAlpha(1);
        };
        Etc::ShowCustomMonthAndDayPicker({}, TextHolder::OKText, TextHolder::CANCELText, tempPlayerInfo.DobMonth, tempPlayerInfo.DobDay,
                                         picked, this);
    };
    option->OnCloseAction = [this](Button button, const QString &, const QString &) { ShowDobConfirmationDialog(button); };
    *dialog = ScreenManager::Instance()->CreateDialog<SelectBoyfriendInputNameDialog>(bfSelectionDialogPrefab, option, CommonDialogParent);
}

void SelectBoyfriendScreenMain::ShowDobConfirmationDialog(Button button)
{
    if (button == Button::CancelButton) return;
    if (button != Button::OKButton) return Reset();
    const QString birthday = ConvertIntDobToText(tempPlayerInfo.DobMonth, tempPlayerInfo.DobDay);
    Question(QString(TextHolder::SelectABoyfriendBirthdayConfirmationText).replace(u"<birthday>"_s, birthday), [this](Button answer) {
        if (answer == Button::OKButton)
            Start([this] { return SetBoyfriendData(); });
        else if (answer == Button::CancelButton)
            ShowDobInputDialog();
        else
            Reset();
    });
}

Task SelectBoyfriendScreenMain::SetBoyfriendData()
{
    Api::UserSetup call;
    call.Request.common = FreshCommon();
    call.Request.cap_name = Him::Of(tempPlayerInfo.BoyfriendNumber).Cap;
    call.Request.birthday = u"%1-%2"_s.arg(tempPlayerInfo.DobMonth, 2, 10, QChar(u'0')).arg(tempPlayerInfo.DobDay, 2, 10, QChar(u'0'));
    call.Request.last_name = tempPlayerInfo.LastName;
    call.Request.first_name = tempPlayerInfo.FirstName;
    co_await call.Connect();
    if (!call.Ok()) co_return; // she has been told, and may choose again

    auto *player = PlayerDataManager::Instance();
    player->SessionSetChatRoomIdAndSave(call.Response.data->room_id);
    player->SessionSetBoyFriendIdAndSave(tempPlayerInfo.BoyfriendNumber);
    auto *screens = ScreenManager::Instance();
    screens->ShowLoadingScreenIfNoneWhenConnects = false;
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    ReleaseMovie();
    if (auto *start = InitScreen::Instance()) start->AfterSelectBoyfriendInit(true);
}
