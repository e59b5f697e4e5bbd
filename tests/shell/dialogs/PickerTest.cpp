#include "common/Etc.h"
#include "shell/dialogs/PickerDialogUI.h"
#include "shell/screens/ShellTest.h"

#include <QTest>

using namespace Drov;
using namespace Qt::StringLiterals;

class PickerTest : public ShellTest {
public:
    using Option = PickerDialogUI::PickerDialogUIOptionBase;

    PickerContentRowController *Wheel(const QString &name) { return dynamic_cast<PickerContentRowController *>(Find(name)); }
    QString Selected(const QString &name) { return Wheel(name)->Lines().at(1).toMap()[u"text"_s].toString(); }
    void Turn(const QString &name, bool forward)
    {
        Wheel(name)->ButtonDown(forward);
        Wheel(name)->ButtonUp();
    }
};

TEST_F(PickerTest, TheDayFollowsTheMonth)
{
    QPair<int, int> picked;
    Etc::ShowCustomMonthAndDayPicker(
        u"誕生日"_s, u"決定"_s, u"やめる"_s, 3, 31, [&](int month, int day) { picked = {month, day}; }, nullptr);
    Step(.4);
    EXPECT_EQ(Selected(u"Month"_s) + Selected(u"Day"_s), u"3月31日"_s);
    EXPECT_EQ(Find(u"dialogPanel"_s)->height(), 650);
    for (const QString &date : {u"2月29日"_s, u"1月31日"_s, u"12月31日"_s, u"11月30日"_s}) { // the last day that each has
        Turn(u"Month"_s, true);
        EXPECT_EQ(Selected(u"Month"_s) + Selected(u"Day"_s), date);
    }
    Turn(u"Day"_s, false); // over the end
    EXPECT_EQ(Selected(u"Day"_s), u"1日"_s);
    Turn(u"Month"_s, true);
    EXPECT_EQ(Selected(u"Month"_s) + Selected(u"Day"_s), u"10月1日"_s);
    Turn(u"Month"_s, false);
    Click(u"okButton"_s);
    Step(.5);
    EXPECT_EQ(picked, QPair(11, 1));
    EXPECT_FALSE(Find(u"dialogPanel"_s));

    Etc::ShowCustomMonthAndDayPicker({}, u"決定"_s, u"やめる"_s, 4, 31, [&](int month, int day) { picked = {month, day}; }, nullptr);
    Step(.4);
    EXPECT_EQ(Selected(u"Day"_s), u"30日"_s) << "there is no 31 April";
    EXPECT_EQ(Find(u"dialogPanel"_s)->height(), 600);
    Step(.5);
    Back();
    Step(.4);
    EXPECT_EQ(picked, QPair(Etc::NothingPicked, Etc::NothingPicked));
}

TEST_F(PickerTest, AFingerPullsTheWheelRound)
{
    Etc::ShowCustomMonthAndDayPicker({}, u"決定"_s, u"やめる"_s, 3, 31, [](int, int) {}, nullptr);
    Step(.4);
    const auto at = [&](double lines) { return Wheel(u"Month"_s)->mapToScene({120, 195 + lines * 82}).toPoint(); };
    QTest::mousePress(&window, Qt::LeftButton, {}, at(0));
    for (const double lines : {.5, 1., 1.5, 2.}) {
        QTest::mouseMove(&window, at(lines));
        Frame();
    }
    QTest::mouseRelease(&window, Qt::LeftButton, {}, at(2));
    Step(.3);
    EXPECT_EQ(Selected(u"Month"_s) + Selected(u"Day"_s), u"1月31日"_s);
    EXPECT_EQ(Wheel(u"Month"_s)->property("slide").toDouble(), 0) << "it stays between two lines";
}

TEST_F(PickerTest, ADeviceWithoutDialogsAsksOnTheGamesWheels)
{
    QDate date;
    int calls = 0;
    const auto ask = [&](int year, int month, int day) {
        Etc::ShowDatePicker(
            [&](int y, int m, int d) {
                date = {y, m, d};
                ++calls;
            },
            year, month, day);
        Step(.4);
    };
    ask(2004, 2, 29);
    EXPECT_EQ(Selected(u"Year"_s) + Selected(u"Month"_s) + Selected(u"Day"_s), u"2004年2月29日"_s);
    Turn(u"Year"_s, true); // back in time
    Click(u"okButton"_s);
    Step(.5);
    EXPECT_EQ(date, QDate(2003, 2, 28)) << "which had no 29 February";
    ask(2001, 3, 7);
    Click(u"cancelButton"_s);
    Step(.5);
    EXPECT_EQ(calls, 1);

    FrameLoop::Get().Clock.wall = [] { return QDateTime({2026, 12, 24}, {7, 5}, Qt::UTC); };
    FrameLoop::Get().Clock.zone = [] { return QTimeZone(3600); };
    QTime time;
    Etc::ShowTimePicker([&](int hour, int minute) { time = {hour, minute}; });
    Step(.4);
    Turn(u"Minute"_s, false);
    Click(u"okButton"_s);
    Step(.5);
    EXPECT_EQ(time, QTime(8, 6));
    FrameLoop::Get().Clock = {};
}

TEST_F(PickerTest, HoldingRepeatsFaster)
{
    auto option = NewOption<Option>();
    PickerEntries entries;
    for (int i = 0; i < 1000; ++i) entries.push_back({QString::number(i), i});
    option->PickerDataDict = {{u"n"_s, entries}, {u"empty"_s, PickerEntries()}};
    option->SelectingIndex = {0};
    manager.CreateCommonDialog(ScreenAddress::CommonPickerDialog, option);
    Step(.4);
    auto *wheel = Wheel(u"n"_s);
    wheel->ButtonDown(true);
    const auto after = [&](double seconds) {
        Step(seconds);
        return Selected(u"n"_s).toInt();
    };
    EXPECT_EQ(after(.45), 1);
    EXPECT_EQ(after(.1), 2); // at .5
    EXPECT_EQ(after(.3), 2);
    EXPECT_EQ(after(.1), 3); // .4 later
    EXPECT_EQ(after(1), 8);  // .3, .225, .17, then .15 each
    EXPECT_NEAR(after(1.5), 18, 1);
    wheel->ButtonUp();
    const int there = Selected(u"n"_s).toInt();
    EXPECT_EQ(after(1), there);
    Turn(u"empty"_s, true);
    EXPECT_EQ(Selected(u"empty"_s), u""_s);
}
