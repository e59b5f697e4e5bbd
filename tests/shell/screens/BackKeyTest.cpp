/*
 * Presses the back key with different things lying over a screen and checks who gets it. Two
 * records are compared: raised counts the manager's event, and the log grows only when the screen
 * itself handles the key. The half seconds between the presses matter, since a press too soon
 * after the last is dropped.
 */
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/screens/ShellTest.h"

using namespace Drov;
using namespace Qt::StringLiterals;

TEST_F(ShellTest, BackKeyGoesToTheTopmostThatCanTakeIt)
{
    int raised = 0;
    manager.OnAndroidBackButtonPressed.Add(nullptr, [&] { ++raised; });
    Show(u"A"_s);
    auto &log = RecordingScreen::Log;
    log.clear();
    Back();
    EXPECT_EQ(log, (QStringList{u"A back"_s}));
    Back();
    EXPECT_EQ(raised, 1) << "too soon after the last";

    Step(.5);
    manager.AddLoadingIndicator(Enums::LoadingScreenType::Icon);
    Back();
    EXPECT_EQ(raised, 2) << "the event comes even under an indicator";
    manager.DestroyAllLoadingScreen();

    Step(.5);
    auto option = NewOption<CommonDialogUIType1::MessageDialogDisplayOption>();
    option->AllowAndroidBackButton = true; // kept when closed
    auto *dialog = manager.CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option);
    ASSERT_TRUE(dialog);
    Frame();
    Back();
    EXPECT_FALSE(dialog->Interactable());
    Step(.5);
    EXPECT_TRUE(dialog->Interactable()) << "a dialog that is still coming ignores the key";
    Back();
    EXPECT_FALSE(dialog->Interactable());
    Step(.5);
    EXPECT_FALSE(dialog->Active());
    EXPECT_EQ(log.size(), 1) << "none of these reached the screen";
    Back();
    EXPECT_EQ(log.size(), 2) << "a hidden dialog swallows nothing";

    Step(.5);
    const InputLock lock = manager.LockInput(u"x"_s, &manager);
    Back();
    // It stood at 2 after the press under the indicator, so three of the four presses since then
    // raised it. The log shows that the locked one did not reach the screen.
    EXPECT_EQ(raised, 5);
    EXPECT_EQ(log.size(), 2);
}
