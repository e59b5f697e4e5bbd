/*
 * Turns one wheel of a picker through an endless list and tells the dialog its text. Init takes a
 * given list or lays out days for the month wheel. Turning, resetting and month changes all pass
 * through ShowIndex, which wraps the index, redraws, writes the dialog's dictionary and then
 * raises OnValueChanged. That order matters, because a day wheel answers the event by reading the
 * month from the dictionary.
 */
#include "shell/dialogs/PickerContentRowController.h"

#include "common/GlobalVariables.h"
#include "shell/dialogs/PickerDialogUI.h"

using namespace Qt::StringLiterals;

namespace Drov {
// Only the month is known here, not the year, so February gets 29 days; an empty or unknown text
// gives 31.
static int DaysOf(const QString &month)
{
    if (month == u"2月"_s) return 29;
    return month == u"4月"_s || month == u"6月"_s || month == u"9月"_s || month == u"11月"_s ? 30 : 31;
}

void PickerContentRowController::Init(const QString &name, const std::optional<PickerEntries> &entries, int start, PickerDialogUI *dialog)
{
    wheelName = name;
    setObjectName(name);
    pickerDialogUI = dialog;
    specialCaseForDay = !entries;
    if (entries) {
        pickerData = *entries;
        if (!pickerData.empty()) {
            const auto [low, high] = std::ranges::minmax_element(pickerData, {}, &PickerData::Index);
            minIndex = low->Index;
            maxIndex = high->Index;
        }
        curentIndex = defaultIndex = std::clamp(start, minIndex, maxIndex);
    } else {
        // If the month wheel is not set up yet, 31 days are laid out until its first ShowIndex
        // raises the event.
        FillDays(wishedDay = start);
    }
    dialog->OnValueChanged.Add(this, [this](const QString &wheel, const QString &text) { OnValueChangeMethod(wheel, text); });
    ShowIndex(0);
}

// The last day comes first, so that turning forward goes back in time as on the month wheel.
void PickerContentRowController::FillDays(int day)
{
    const int days = DaysOf(pickerDialogUI->PickerContentRowControllerDict.value(u"Month"_s));
    pickerData.clear();
    for (int d = days; d > 0; --d) pickerData.push_back({QString::number(d) + u"日"_s, days - d});
    minIndex = 0;
    maxIndex = days - 1;
    // With 30 days, day 30 has index 0 and day 1 index 29; a wished day 31 is clamped to 30.
    curentIndex = defaultIndex = days - std::clamp(day, 1, days);
}

void PickerContentRowController::OnValueChangeMethod(const QString &wheel, const QString &)
{
    // Ignoring other wheels also keeps the day wheel's own event from rebuilding it without end.
    if (!specialCaseForDay || wheel != u"Month"_s) return;
    FillDays(wishedDay);
    ShowIndex(0);
}

// Made for single steps past an end: with 0 to 29, index 30 becomes 0 and -1 becomes 29.
int PickerContentRowController::Wrapped(int index) const { return index > maxIndex ? minIndex : index < minIndex ? maxIndex : index; }

QString PickerContentRowController::TextAt(int index) const
{
    const auto entry = std::ranges::find(pickerData, index, &PickerData::Index);
    return entry == pickerData.end() ? QString() : entry->DataText;
}

QVariantList PickerContentRowController::Lines() const
{
    QVariantList lines;
    // The next index stands above: at 0 of 0 to 29 the lines are 1, 0 and 29.
    for (const int index : {curentIndex + 1, curentIndex, curentIndex - 1}) {
        const QString text = TextAt(Wrapped(index));
        lines << QVariantMap{{u"text"_s, text}, {u"name"_s, u"%1:%2"_s.arg(QString::number(Wrapped(index)), text)}};
    }
    return lines;
}

void PickerContentRowController::ShowIndex(int direction)
{
    curentIndex = Wrapped(curentIndex);
    emit turned(direction);
    if (!pickerDialogUI) return;
    const QString text = TextAt(curentIndex);
    pickerDialogUI->PickerContentRowControllerDict[wheelName] = text;
    pickerDialogUI->OnValueChanged(wheelName, text);
}

void PickerContentRowController::MoveIndex(bool forward)
{
    if (pickerData.empty()) return;
    curentIndex += forward ? 1 : -1;
    ShowIndex(forward ? 1 : -1);
    // Reverses FillDays after ShowIndex has wrapped the index: 30 days and index 4 give day 26.
    // Month changes leave the wish alone, so a 31 shown as 30 in April is 31 again in May.
    if (specialCaseForDay) wishedDay = maxIndex + 1 - curentIndex;
    UIBase::PlaySystemSe(GlobalVariables::SeRef05SeSelect);
}

void PickerContentRowController::ResetIndex()
{
    curentIndex = defaultIndex;
    ShowIndex(0);
}

void PickerContentRowController::ButtonDown(bool forward)
{
    repeat.Stop();
    repeat = Start([this, forward]() -> Task {
        MoveIndex(forward);
        co_await Seconds(.5);
        // After the first turn and half a second, the pauses shrink from 0.4 to 0.3, 0.225 and so
        // on, down to 0.15 seconds, until ButtonUp stops the task.
        for (double delay = .4;; delay *= .75) {
            MoveIndex(forward);
            co_await Seconds(std::clamp(delay, .15, 1.));
        }
    });
}
} // namespace Drov

#include "moc_PickerContentRowController.cpp"
