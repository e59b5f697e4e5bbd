#include "common/GlobalVariables.h"
#include "net/ErrorManager.h"
#include "shell/dialogs/CheckBoxDialog.h"
#include "shell/dialogs/CommonDialogBlockInput.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/screens/ShellTest.h"

using namespace Drov;
using namespace Qt::StringLiterals;
using Enums::CommonDialogButtonEnums;
using Message = CommonDialogUIType1::MessageDialogDisplayOption;
using Confirmation = CommonDialogUIType1::ConfirmationDialogOption;

class DialogTest : public ShellTest {
public:
    template<class T> CommonDialogUIType1 *Open(std::shared_ptr<T> option, QQuickItem *parent = nullptr)
    {
        option->OnCloseAction = [this](CommonDialogButtonEnums button, bool toggle) { results << QPair(int(button), toggle); };
        auto *dialog = manager.CreateDialog<CommonDialogUIType1>(ScreenAddress::CommonDialogType1Name, option, parent);
        Step(.4);
        return dialog;
    }
    QList<QPair<int, bool>> results;
};

TEST_F(DialogTest, ReportsButtonAndCheckBoxAfterHiding)
{
    auto option = NewOption<Confirmation>();
    option->MessageTextStr = u"贈りますか？"_s;
    option->ToggleTextStr = u"次から聞かない"_s;
    option->DestroyAfterClosed = true;
    const Ref<CommonDialogUIType1> dialog(Open(option));
    EXPECT_TRUE(FindText(u"確認"_s));
    Click(u"toggleBox"_s);
    Click(u"rightButton"_s);
    Step(.2); // the button's animation
    EXPECT_TRUE(results.isEmpty());
    Click(u"toggleText"_s); // hiding: takes nothing any more
    Step(.4);
    EXPECT_EQ(results, (QList<QPair<int, bool>>{{0, true}}));
    EXPECT_FALSE(dialog);
    Frames(3);
    EXPECT_FALSE(canvas->Dialogs()->isVisible()) << "the layer goes with its last dialog";

    Open(NewOption<Message>());
    EXPECT_FALSE(Find(u"rightButton"_s));
    Click(u"leftButton"_s);
    Step(.5);
    EXPECT_EQ(results.last(), QPair(int(CommonDialogButtonEnums::CloseButton), false));
}

TEST_F(DialogTest, TheFirstPressWins)
{
    auto option = NewOption<Confirmation>();
    option->AllowAndroidBackButton = true;
    auto *dialog = Open(option);
    dialog->PressRight();
    dialog->OnAndroidBackButtonPressed(); // as error dialogs get it, also while hiding
    Step(.4);
    dialog->Show(option);
    Step(.4);
    dialog->OnAndroidBackButtonPressed();
    Step(.4);
    dialog->Show(option);
    Step(.4);
    dialog->Hide(); // by its opener: never taken for an OK
    Step(.4);
    EXPECT_EQ(results, (QList<QPair<int, bool>>{{0, false}, {1, false}, {2, false}}));
}

TEST_F(DialogTest, APressCountsAlsoWhenItsScreenIsPutAwayMeanwhile)
{
    auto *screen = Show(u"A"_s);
    auto *dialog = Open(NewOption<Confirmation>(), screen->CommonDialogParent);
    dialog->PressRight();
    Frame();
    screen->SetActive(false);
    Frames(2);
    EXPECT_EQ(results, (QList<QPair<int, bool>>{{0, false}}));
    screen->SetActive(true);
    Step(.4);
    EXPECT_FALSE(Find(u"dialogPanel"_s));
}

TEST_F(DialogTest, ABaseOptionHasNoButtonsAndNoBackKey)
{
    auto option = NewOption<CommonDialogUIType1::CommonDialogUIDisplayOptionBase>();
    option->AllowAndroidBackButton = true;
    auto *dialog = Open(option);
    EXPECT_FALSE(Find(u"leftButton"_s));
    dialog->OnAndroidBackButtonPressed();
    Step(.4);
    EXPECT_TRUE(dialog->Interactable());
}

TEST_F(DialogTest, SetsIconsInRowsAndShowsTheAmount)
{
    const struct {
        int icons;
        QList<int> rows;
    } cases[] = {{0, {}}, {4, {4}}, {5, {5}}, {7, {5, 2}}};
    for (const auto &c : cases) {
        auto option = NewOption<Message>();
        option->ItemIcons.resize(c.icons);
        option->DestroyAfterClosed = true;
        auto *dialog = Open(option);
        QList<int> rows;
        for (const auto &row : dialog->ItemRows()) rows << row.toList().size();
        EXPECT_EQ(rows, c.rows);
        dialog->Destroy();
    }
    const struct {
        int before, after, change;
        QString shown;
    } amounts[] = {{12000, 11000, -1, u"9999+"_s}, {30, 30, 0, u"30"_s}, {30, 50, 1, u"50"_s}};
    for (const auto &c : amounts) {
        auto option = NewOption<Confirmation>();
        option->AmountBeforeValue = c.before;
        option->AmountAfterValue = c.after;
        auto *dialog = Open(option);
        EXPECT_EQ(dialog->Amounts().value(0).toMap()[u"change"_s], c.change);
        EXPECT_EQ(Find(u"amountAfter"_s)->property("text"), c.shown);
        dialog->Destroy();
        Frame();
    }
}

TEST_F(DialogTest, ABlockingDialogStopsTouchesAndBackKey)
{
    auto *screen = Show(u"A"_s);
    auto *block = manager.CreateCommonDialog(ScreenAddress::CommonDialogBlockInputName, {}, screen->CommonDialogParent);
    ASSERT_TRUE(block);
    Step(.5);
    Back();
    EXPECT_FALSE(RecordingScreen::Log.contains(u"A back"_s));
    const Ref<UIBase> ref(block);
    block->Hide();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(manager.CreateCommonDialog(u"NoSuchDialog"_s, {}));
}

TEST_F(DialogTest, CheckBoxesReturnTheTickedTexts)
{
    using Option = CheckBoxDialog::CheckBoxDialogIDisplayOptionBase;
    const struct {
        QStringList texts;
        QList<int> taps;
        QString button;
        CheckBoxDialog::CheckedTexts expected;
    } cases[] = {{{u"a"_s, u"b"_s, u"a"_s}, {0, 2}, u"okButton"_s, QStringList{u"a"_s, u"a"_s}},
                 {{u"a"_s}, {0, 0}, u"okButton"_s, QStringList()},
                 {{}, {}, u"okButton"_s, QStringList()},
                 {{u"a"_s}, {0}, u"cancelButton"_s, {}}};
    for (const auto &c : cases) {
        int finished = 0;
        CheckBoxDialog::CheckedTexts result = QStringList{u"untouched"_s};
        auto option = NewOption<Option>();
        option->ElementText = c.texts;
        option->OnFinish = [&](const auto &texts) {
            ++finished;
            result = texts;
        };
        const Ref<UIBase> dialog(manager.CreateDialogFromPrefabObj(u"CheckBoxDialog"_s, option));
        Step(.4);
        for (const int tap : c.taps) {
            Click(u"entry%1"_s.arg(tap));
            Frames(3);
        }
        Click(c.button);
        Step(.6);
        EXPECT_EQ(finished, 1);
        EXPECT_EQ(result, c.expected);
        EXPECT_FALSE(dialog);
    }
}

TEST_F(DialogTest, AWebDialogClosesOnceAndRefusesOtherAddresses)
{
    using Web = CommonWebViewDialogUI;
    auto option = NewOption<Web::NoticeWebViewDialogDisplayOption>();
    option->WebViewURL = u"file:///etc/passwd"_s;
    option->ToggleTextStr = u"今日は表示しない"_s;
    option->CloseButtonTextStr = u"とじる"_s;
    option->DestroyAfterClosed = true;
    QList<QPair<int, bool>> closed;
    option->OnCloseAction = [&](CommonDialogButtonEnums button, bool toggle) { closed << QPair(int(button), toggle); };
    ErrorManager errors;
    const Ref<Web> dialog(manager.CreateDialog<Web>(ScreenAddress::CommonWebViewDialogName, option));
    ASSERT_TRUE(dialog);
    EXPECT_FALSE(Find(u"reloadButton"_s)) << "nothing loads before the dialog stands";
    Step(.4);
    EXPECT_TRUE(Find(u"reloadButton"_s));
    const auto bottom = [](QQuickItem *item) { return item->mapToScene({0, item->height()}).y(); };
    EXPECT_LT(bottom(Find(u"closeButton"_s)), bottom(Find(u"dialogPanel"_s)) - 30);
    dialog->OnAndroidBackButtonPressed();
    EXPECT_TRUE(closed.isEmpty());
    Click(u"toggleText"_s);
    Click(u"closeButton"_s);
    Step(.2);
    dialog->PressTopX();
    Step(.4);
    EXPECT_EQ(closed, (QList<QPair<int, bool>>{{2, true}}));
    EXPECT_FALSE(dialog);
}

TEST(WebFrame, OnlyTheGamesOwnPagesAreToldItsLook)
{
    const QString own = QUrl(GlobalVariables::NoticeWebUrl).adjusted(QUrl::RemovePath | QUrl::RemoveQuery).toString();
    const std::pair<QString, QString> cases[] = {{own + u"/s/mivu/page/help"_s, own + u"/s/mivu/page/help?look=ibeYami"_s},
                                                 {own + u"/a?mode=app&look=oru#b"_s, own + u"/a?mode=app&look=ibeYami#b"_s},
                                                 {u"https://example.com/a?x=1"_s, u"https://example.com/a?x=1"_s}};
    for (const auto &[address, dressed] : cases) EXPECT_EQ(WebFrame::Dressed(address, u"ibeYami"_s), dressed);
}
