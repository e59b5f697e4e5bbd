/*
 * Follows one purchase through Deal: the button starts a call, the call waits for an answer, then
 * tells the result in a message. While it runs, further clicks start nothing and the back key
 * leaves the dialog alone. The message belongs to the same task, so the deal ends only after it is
 * closed.
 */
#include "shell/screens/Deal.h"
#include "engine/canvas/AnimatedButton.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ShellTest.h"

using namespace Drov;
using namespace Qt::StringLiterals;

TEST_F(ShellTest, APurchaseDialogWaitsForItsCallAndLetsItsMessageBeClosed)
{
    Deal deals;
    AddTemplate(u"Purchase"_s, u"UIBase { dialogUiView: view; DialogStage { id: view; Card { width: 600; height: 300; raised: true;"
                               "SoftButton { objectName: 'buy'; text: '購入する'; busy: Deal.busy } } } }"_s);
    auto *dialog = manager.CreateDialogFromPrefabObj(u"Purchase"_s, NewOption());
    ASSERT_TRUE(dialog);
    Step(.4);
    int calls = 0;
    bool answered = false;
    auto *button = static_cast<AnimatedButton *>(Find(u"buy"_s));
    // Kept to check that the button does not change its size while busy.
    const double width = button->width();
    button->OnClick.Add(nullptr, [&] {
        Deal::Begin([&]() -> Task {
            ++calls;
            // Stands for the server's thinking time. The flag stays true afterwards, so the second
            // purchase goes straight to its message.
            co_await Until([&] { return answered; });
            co_await Tell(nullptr, u"買えませんでした。"_s);
        });
    });

    // Two clicks without a frame between them: the second must already find the deal busy.
    Click(button);
    Click(button);
    Step(.5);
    for (int i = 0; i < 3; ++i) { // while the server thinks
        Click(button);
        Back();
        Step(.6);
    }
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(dialog->Interactable()) << "the back key waits";
    EXPECT_EQ(button->width(), width);

    answered = true;
    Step(.6);
    ASSERT_TRUE(FindText(u"買えませんでした。"_s));
    // The back key has to work again here although the task is still waiting in Tell, or the
    // message could never be closed.
    Back();
    Step(.6);
    EXPECT_FALSE(FindText(u"買えませんでした。"_s));
    EXPECT_FALSE(deals.IsBusy());
    Click(button);
    Step(.5);
    EXPECT_EQ(calls, 2) << "she may try again";
}
