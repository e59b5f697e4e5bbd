#pragma once
// One wheel of the picker: three lines of an endless list, turned one entry at a time, faster while held.
#include "engine/core/FrameLoop.h"
#include "engine/core/Objects.h"

#include <QStringList>
#include <optional>

namespace Drov {
class PickerDialogUI;

struct PickerData {
    QString DataText;
    int Index = 0; // its place on the wheel, from the lowest without gaps
};
using PickerEntries = std::vector<PickerData>;

class PickerContentRowController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList lines READ Lines NOTIFY turned) // above, middle, below: text and name
public:
    using GameItem::GameItem;

    // Without entries it is a day wheel, which follows the wheel "Month"; `start` is then a day.
    void Init(const QString &name, const std::optional<PickerEntries> &entries, int start, PickerDialogUI *dialog);
    Q_INVOKABLE void MoveIndex(bool forward);
    Q_INVOKABLE void ButtonDown(bool forward);
    Q_INVOKABLE void ButtonUp() { repeat.Stop(); }
    void ResetIndex();
    QVariantList Lines() const;

signals:
    void turned(int direction); // 1: the upper line came to the middle; 0: set, not turned

private:
    void ShowIndex(int direction);
    void FillDays(int day);
    void OnValueChangeMethod(const QString &wheel, const QString &text);
    int Wrapped(int index) const;
    QString TextAt(int index) const;

    QString wheelName;
    PickerEntries pickerData;
    int minIndex = 0, maxIndex = 0, curentIndex = 0, defaultIndex = 0;
    bool specialCaseForDay = false;
    int wishedDay = 1; // kept while she turns the months, even past one that is too short for it
    Ref<PickerDialogUI> pickerDialogUI;
    TaskHandle repeat;
};
} // namespace Drov
