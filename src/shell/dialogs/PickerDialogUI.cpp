/*
 * Builds a dialog with one wheel per list and returns the chosen texts, or nothing on cancel. Show
 * creates the wheels, which keep their texts in the shared dictionary. PressOk and PressCancel
 * meet in Finish, which answers once and then hides. PlugIn makes Etc::OpenPickerDialog turn a
 * request into an option for this dialog.
 */
#include "shell/dialogs/PickerDialogUI.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/Templates.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
void PickerDialogUI::Show(DisplayOption given)
{
    option = std::dynamic_pointer_cast<PickerDialogUIOptionBase>(given);
    if (!option) option = std::make_shared<PickerDialogUIOptionBase>();
    emit optionChanged();
    // Wheels are set up in the order of the option, so a day wheel placed after "Month" finds the
    // month's text at once.
    for (size_t i = 0; i < option->PickerDataDict.size(); ++i) {
        const auto &[name, entries] = option->PickerDataDict[i];
        auto *wheel =
            ScreenManager::Instance()->AllTemplates().Create<PickerContentRowController>(u"PickerContentRowController"_s, pickerRowParent);
        PickerContentRowControllerDict[name] = QString();
        if (wheel) wheel->Init(name, entries, i < option->SelectingIndex.size() ? option->SelectingIndex[i] : 0, this);
    }
    UIBase::Show(option, true);
}

void PickerDialogUI::PressOk() { Finish(PickerContentRowControllerDict, GlobalVariables::SeRef02SeOk); }
void PickerDialogUI::PressCancel() { Finish({}, GlobalVariables::SeRef04SeCancel); }

void PickerDialogUI::Finish(const std::optional<Selection> &selection, const QString &sound)
{
    if (std::exchange(answered, true)) return;
    PlaySystemSe(sound);
    // The receiver may destroy the dialog, so Hide runs only if the reference still holds.
    const Ref<PickerDialogUI> self(this);
    if (option->ReturnDataDictAction) option->ReturnDataDictAction(selection);
    if (self) Hide();
}

void PickerDialogUI::PlugIn()
{
    Etc::OpenPickerDialog = [](const Etc::PickerRequest &request) {
        const auto *screen = dynamic_cast<ScreenBase *>(request.CallingScreen);
        auto option = NewOption<PickerDialogUIOptionBase>(screen);
        option->TitleText = request.TitleText;
        option->OkButtonText = request.OkText;
        option->CancelButtonText = request.CancelText;
        for (const auto &wheel : request.Wheels) {
            std::optional<PickerEntries> entries;
            for (const QString &row : wheel.Rows) {
                // The list comes into being with the first row, so a wheel without rows keeps none
                // and becomes a day wheel.
                if (!entries) entries.emplace();
                // The size before the insertion is the index, so rows get 0, 1, 2 without the gaps
                // that would show as blank lines.
                entries->push_back({row, int(entries->size())});
            }
            option->PickerDataDict.emplace_back(wheel.Name, entries);
            option->SelectingIndex.push_back(wheel.Selected);
        }
        option->ReturnDataDictAction = request.Done;
        // If no dialog could be made, the request is answered as cancelled, so its caller still
        // hears back.
        if (!ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonPickerDialog, option,
                                                           screen ? screen->CommonDialogParent : nullptr))
            request.Done({});
    };
}
} // namespace Drov

#include "moc_PickerDialogUI.cpp"
