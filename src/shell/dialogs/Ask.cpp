/*
 * Builds the options of a common dialog from Words, shows it and, where wanted, waits for the
 * button. Ask and Tell make an option and hand it to Open, which creates the dialog and suspends
 * until there is an answer or the dialog is gone. ShowMessage takes the same way without the wait.
 */
#include "shell/dialogs/Ask.h"

#include "shell/screens/ScreenManager.h"

namespace Drov {
static const TextByKey DeleteText{u"Common-Delete-text"};

using Option = CommonDialogUIType1::CommonDialogUIDisplayOptionBase;

template<class T> static std::shared_ptr<T> OptionOf(const ScreenBase *screen, const Words &words)
{
    auto option = NewOption<T>(screen);
    option->TitleTextStr = words.Title;
    option->MessageTextStr = words.Text;
    option->RemarkTextStr = words.Remark;
    option->ItemIcons = words.Pictures;
    option->Figure = words.Figure;
    option->Low = words.Low;
    option->Loses = words.Deletes;
    // The order matters: the delete label comes first, so that a text of the caller's own replaces
    // it. With neither, the option keeps its default.
    if (words.Deletes) option->RightButtonTextStr = DeleteText;
    if (!words.Yes.isEmpty()) option->RightButtonTextStr = words.Yes;
    if (!words.No.isEmpty()) option->LeftButtonTextStr = words.No;
    option->DestroyAfterClosed = option->AllowAndroidBackButton = true;
    return option;
}

std::shared_ptr<CommonDialogUIType1::MessageDialogDisplayOption> MessageOption(const ScreenBase *screen, Words words)
{
    return OptionOf<CommonDialogUIType1::MessageDialogDisplayOption>(screen, words);
}

std::shared_ptr<CommonDialogUIType1::ConfirmationDialogOption> QuestionOption(const ScreenBase *screen, Words words)
{
    auto option = OptionOf<CommonDialogUIType1::ConfirmationDialogOption>(screen, words);
    if (words.Amount) {
        option->AmountItemIcon = words.Amount->Icon;
        // An empty label leaves the option's own in place, while icon and numbers are taken over
        // as given.
        if (!words.Amount->Label.isEmpty()) option->AmountLabelText = words.Amount->Label;
        option->AmountBeforeValue = words.Amount->Before;
        option->AmountAfterValue = words.Amount->After;
    }
    return option;
}

static UIBase *Create(const ScreenBase *screen, const std::shared_ptr<Option> &option)
{
    return ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option,
                                                         screen ? screen->CommonDialogParent : nullptr);
}

CommonDialogUIType1 *ShowMessage(const ScreenBase *screen, Words words)
{
    // Null if what was created is no dialog of this type.
    return dynamic_cast<CommonDialogUIType1 *>(Create(screen, MessageOption(screen, std::move(words))));
}

TaskOf<Answer> Open(const ScreenBase *screen, std::shared_ptr<Option> option, Ref<UIBase> *shown)
{
    // The close handler holds its own share, so it can still write the answer after this coroutine
    // has ended.
    const auto answer = std::make_shared<std::optional<Answer>>();
    // Replaces any close handler that the caller had set on the option; the answer is to be taken
    // from the return value.
    option->OnCloseAction = [answer](Answer button, bool) { *answer = button; };
    const Ref<UIBase> dialog(Create(screen, option));
    if (shown) *shown = dialog;
    // What follows begins while the dialog leaves.
    const auto answered = [&] {
        // Asks the dialog itself as well, since its answer may be known before the close handler
        // runs. An answer already noted is not overwritten.
        if (const auto *type1 = dynamic_cast<const CommonDialogUIType1 *>(dialog.Get()); type1 && !*answer) *answer = type1->Answer();
        return answer->has_value();
    };
    // The second condition ends the wait for a dialog destroyed without an answer. That case, like
    // a dialog that was never created, falls through to CloseButton below.
    if (dialog) co_await Until([&] { return answered() || !dialog; });
    co_return answer->value_or(Answer::CloseButton);
}

TaskOf<bool> Ask(const ScreenBase *screen, Words words, Ref<UIBase> *shown)
{
    // Only the OK button is a yes, so the CloseButton that stands for a vanished dialog becomes
    // false.
    co_return co_await Open(screen, QuestionOption(screen, std::move(words)), shown) == Answer::OKButton;
}

Task Tell(const ScreenBase *screen, Words words, Ref<UIBase> *shown)
{
    co_await Open(screen, MessageOption(screen, std::move(words)), shown);
}
} // namespace Drov
