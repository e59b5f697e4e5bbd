// How she rewrites an answer: each kind of question opens what it is answered with, and the note changes when the server
// has it.
#include "common/Etc.h"
#include "masterdata/rules/ProfileRules.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/definitions/Error.h"
#include "records/endpoints/Account.h"
#include "settings/profile/MyInfoScreenMain.h"
#include "shell/dialogs/Ask.h"
#include "shell/dialogs/CheckBoxDialog.h"
#include "shell/location/LocationManager.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
Task MyInfoScreenMain::ConnectToServerMyInfo(int questionId, QString answer)
{
    const auto row = myInfoList.Find(questionId);
    if (!row) co_return;
    ++saving;
    const auto saved = qScopeGuard([this] { --saving; });

    Api::Endpoint<Api::UserUmUpdateRequest> call;
    call.Request.mst_um_id = questionId;
    call.Request.answer = answer;
    co_await call.Connect();
    auto *player = PlayerDataManager::Instance();
    // It may say no more than that it has it.
    if (call.Ok() && !call.Response.data->information) player->UMUpdateInfo({questionId, answer});
    myInfoList.Settle(questionId, call.Ok() ? player->UMAnswer(questionId) : row->ResUm);
    // Nobody else tells her about this one. She may be on her way home already.
    ErrorFromServerClass errors;
    if (!call.Ok() && FromJson(call.ResponseStatus.ResponseStringData, errors) &&
        std::ranges::any_of(errors.error, [](const auto &error) { return error.code == "20500"_L1; }))
        ShowMessage(nullptr, TextHolder::ForbiddenWordText);
}

void MyInfoScreenMain::Save(int questionId, const QString &answer)
{
    Start([=, this] { return ConnectToServerMyInfo(questionId, answer); });
}

void MyInfoScreenMain::ShowNoChangeDialog(int questionId)
{
    const bool never = ProfileRules::IsNeverEditable(questionId);
    ShowMessage(this, never ? TextHolder::MyInfoCantEditingText : TextHolder::MyInfoClosedEditingText);
}

void MyInfoScreenMain::EditText(int questionId, const QString &typed)
{
    const auto row = myInfoList.Find(questionId);
    if (!row || !Active()) return; // the field also lets go when the whole page does
    const QString text = typed.trimmed();
    if (!text.isEmpty() && text != row->ResUm) return Save(questionId, text);
    myInfoList.Settle(questionId, row->ResUm);
    if (text.isEmpty() && !row->ResUm.isEmpty()) ShowMessage(this, TextHolder::EmptyText);
}

void MyInfoScreenMain::Change(int questionId)
{
    const auto row = myInfoList.Find(questionId);
    if (!row || row->ResUm.isNull()) return;
    const Mst_ums &question = row->MstUm;
    if (question.input_type == "dram"_L1)
        AttachDrumMenuToButton(question);
    else if (question.input_type == "checkbox"_L1)
        ShowCheckbox(question);
    else if (question.input_type == "map_or_web"_L1)
        Start([this, question] { return ShowGPSDialog(question); });
}

void MyInfoScreenMain::AttachDrumMenuToButton(const Mst_ums &question)
{
    const auto save = [self = Ref(this), id = question.id](const QString &answer) {
        if (self) self->Save(id, answer);
    };
    if (question.tag_type == "time"_L1) {
        Etc::ShowTimePicker([save](int hour, int minute) { save(ProfileRules::TimeAnswer(hour, minute)); });
    } else if (question.tag_type == "date"_L1) {
        Etc::ShowDatePicker([save](int year, int month, int day) { save(ProfileRules::DateAnswer(year, month, day)); });
    } else if (question.tag_type == "enum"_L1) {
        QStringList choices = ProfileRules::Choices(question);
        if (choices.isEmpty() || !Etc::OpenPickerDialog) return;
        const int start = int(std::max<qsizetype>(0, choices.size() - 2)); // on the second one: a wheel shows the last row above
        std::ranges::reverse(choices);
        const QString wheel = u"Answer"_s;
        Etc::PickerRequest request{question.tag,
                                   Etc::FillTextByKey(u"Common-OK-text"_s),
                                   Etc::FillTextByKey(u"Common-CANCEL-text"_s),
                                   {{wheel, choices, start}},
                                   this,
                                   [save, wheel](const auto &selected) {
                                       if (selected) save(selected->value(wheel));
                                   }};
        Etc::OpenPickerDialog(request);
    }
}

void MyInfoScreenMain::ShowCheckbox(const Mst_ums &question)
{
    auto option = NewOption<CheckBoxDialog::CheckBoxDialogIDisplayOptionBase>(this);
    option->ElementText = ProfileRules::Choices(question);
    option->OnFinish = [self = Ref(this), question](const CheckBoxDialog::CheckedTexts &chosen) {
        if (!self || !chosen) return;
        if (ProfileRules::IsAccepted(question, *chosen))
            self->Save(question.id, ProfileRules::CheckboxAnswer(*chosen));
        else if (ProfileRules::AsksForDaysOff(question))
            ShowMessage(self.Get(), TextHolder::HolidayText);
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(u"CheckBoxDialog"_s, option, CommonDialogParent);
}

// The area itself goes to the server by its place; the note keeps the name of the town.
Task MyInfoScreenMain::ShowGPSDialog(Mst_ums question)
{
    auto *location = LocationManager::Instance();
    QString text = TextHolder::MyInfoGetGPSText;
    if (!location || !co_await Ask(this, text.replace(u"<tag>"_s, question.tag))) co_return;
    const auto city = co_await location->GetAdressName();
    if (!city.Ok) co_return;

    const auto place = question.question == "companyArea"_L1 ? Enums::PlaceKey::companyArea : Enums::PlaceKey::homeArea;
    const QString area = place == Enums::PlaceKey::companyArea ? TextHolder::WorkAreaText : TextHolder::HomeAreaText;
    if (!co_await Ask(this, QString(TextHolder::SetAreaText).replace(u"{1}"_s, area).replace(u"{0}"_s, city.Text))) co_return;
    if ((co_await location->SetAddress(place)).Ok) co_await ConnectToServerMyInfo(question.id, city.Text);
}
} // namespace Drov
