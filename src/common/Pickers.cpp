// Dates and times that she chooses: in the device's own dialog, or on the game's wheels where it has none.
#include "common/Etc.h"
#include "engine/services/Device.h"

namespace Drov::Etc {
using namespace Qt::StringLiterals;

// Until the game clock has plugged itself in, the wall clock stands in for the server's time.
static qint64 Now() { return GameUnixTime ? GameUnixTime() : FrameLoop::Get().WallClock().toSecsSinceEpoch(); }

// The game's wheels in place of the device's own dialogs. Rows run backwards, as turning a wheel forward goes back in time.
using Selected = std::optional<QHash<QString, QString>>;

static PickerRequest::Wheel Wheel(const QString &name, int first, int last, const QString &unit, int selected)
{
    // Rows run from last down to first, so a value's row is its distance from last: month 3 of 1
    // to 12 is row 9. The selected value must lie within the range, or the row does not exist.
    PickerRequest::Wheel wheel{name, {}, last - selected};
    for (int value = last; value >= first; --value) wheel.Rows << QString::number(value) + unit;
    return wheel;
}

// Undoes the row's text: "2月" gives 2. Cancelling, an absent wheel and text that is no number all
// give NothingPicked.
static int Number(const Selected &selected, const QString &wheel, const QString &unit)
{
    QString text = selected ? selected->value(wheel) : QString();
    if (text.endsWith(unit)) text.chop(unit.size());
    bool ok = false;
    const int value = text.toInt(&ok);
    return ok ? value : NothingPicked;
}

static void Ask(PickerRequest request)
{
    if (OpenPickerDialog)
        OpenPickerDialog(request);
    else
        request.Done({});
}

static void AskWithUsualButtons(QVector<PickerRequest::Wheel> wheels, std::function<void(const Selected &)> done)
{
    Ask({{}, FillTextByKey(u"Common-OK-text"_s), FillTextByKey(u"Common-CANCEL-text"_s), std::move(wheels), {}, std::move(done)});
}

static void AskForDate(QDate date, std::function<void(Outcome, QDate)> done)
{
    // The day wheel goes out without rows, and its Selected holds the day itself, not a row index
    // as on the other wheels.
    AskWithUsualButtons(
        {Wheel(u"Year"_s, 1800, 2050, u"年"_s, date.year()), Wheel(u"Month"_s, 1, 12, u"月"_s, date.month()), {u"Day"_s, {}, date.day()}},
        [done](const Selected &selected) {
            if (!selected) return done(Outcome::Cancelled, {});
            const QDate month(Number(selected, u"Year"_s, u"年"_s), Number(selected, u"Month"_s, u"月"_s), 1);
            // The day is cut to the month's length: 31 picked with February 2023 gives the 28th.
            // Starting from the 1st keeps the date valid on the way.
            done(Outcome::Done, month.addDays(qMin(Number(selected, u"Day"_s, u"日"_s), month.daysInMonth()) - 1));
        });
}

static void AskForTime(QTime time, std::function<void(Outcome, QTime)> done)
{
    AskWithUsualButtons({Wheel(u"Hour"_s, 0, 23, u"時"_s, time.hour()), Wheel(u"Minute"_s, 0, 59, u"分"_s, time.minute())},
                        [done](const Selected &selected) {
                            if (!selected) return done(Outcome::Cancelled, {});
                            done(Outcome::Done, {Number(selected, u"Hour"_s, u"時"_s), Number(selected, u"Minute"_s, u"分"_s)});
                        });
}

void ShowDatePicker(std::function<void(int, int, int)> callback, int year, int month, int day)
{
    // Opens at today's date in Japan, whatever zone the device is in.
    QDate date = UnixTimeStampToJpDateTimeObj(Now()).date();
    // One part left at -1 is enough for the other two to be ignored.
    if (year != -1 && month != -1 && day != -1) {
        const QDate first(qBound(1800, year, 2050), qBound(1, month, 12), 1);
        // Days beyond the month's end are pulled back, so April 31 opens at April 30.
        date = first.addDays(qBound(1, day, first.daysInMonth()) - 1);
    }
    const auto done = [callback](Outcome outcome, QDate picked) {
        // Whichever dialog answered, the year is held to the range of the wheels.
        if (outcome == Outcome::Done && callback) callback(qBound(1800, picked.year(), 2050), picked.month(), picked.day());
    };
    // When the device's dialog reports false, the wheels take over with the same date and the same
    // done.
    if (!Device::Get().Pickers->ShowDate(date, done)) AskForDate(date, done);
}

void ShowTimePicker(std::function<void(int, int)> callback)
{
    const auto &clock = FrameLoop::Get();
    // Uses the frame loop's own clock and zone, so neither the server's time nor the Japanese
    // shift of the date picker applies.
    const QTime now = clock.WallClock().toTimeZone(clock.Zone()).time();
    const auto done = [callback](Outcome outcome, QTime picked) {
        if (outcome == Outcome::Done && callback) callback(picked.hour(), picked.minute());
    };
    if (!Device::Get().Pickers->ShowTime(now, done)) AskForTime(now, done);
}

void ShowCustomMonthAndDayPicker(const QString &title, const QString &ok, const QString &cancel, int month, int day,
                                 std::function<void(int, int)> callback, QQuickItem *callingScreen)
{
    PickerRequest request{title, ok, cancel, {}, callingScreen, {}};
    // The month is bounded because it becomes a row index; the day is passed on as it came.
    request.Wheels = {Wheel(u"Month"_s, 1, 12, u"月"_s, qBound(1, month, 12)), {u"Day"_s, {}, day}};
    request.Done = [callback](const Selected &selected) {
        if (!callback) return;
        const int m = Number(selected, u"Month"_s, u"月"_s), d = Number(selected, u"Day"_s, u"日"_s);
        // If either number is missing, both are reported as NothingPicked, so the callback never
        // gets half a date.
        m == NothingPicked || d == NothingPicked ? callback(NothingPicked, NothingPicked) : callback(m, d);
    };
    Ask(request);
}
} // namespace Drov::Etc
