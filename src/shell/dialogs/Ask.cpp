#include "shell/dialogs/Ask.h"

#include "shell/screens/ScreenManager.h"

namespace Drov {
using Option = CommonDialogUIType1::CommonDialogUIDisplayOptionBase;

template<class T> static std::shared_ptr<T> OptionOf(const ScreenBase *screen, const Words &words)
{
    auto option = NewOption<T>(screen);
    option->MessageTextStr = words.Text;
    option->RemarkTextStr = words.Remark;
    option->ItemIcons = words.Pictures;
    option->Low = words.Low;
    if (!words.Title.isEmpty()) option->TitleTextStr = words.Title;
    if (!words.Yes.isEmpty()) option->RightButtonTextStr = words.Yes;
    if (!words.No.isEmpty()) option->LeftButtonTextStr = words.No;
    option->DestroyAfterClosed = option->AllowAndroidBackButton = true;
    return option;
}

static UIBase *Create(const ScreenBase *screen, const std::shared_ptr<Option> &option)
{
    return ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option,
                                                         screen ? screen->CommonDialogParent : nullptr);
}

CommonDialogUIType1 *ShowMessage(const ScreenBase *screen, Words words)
{
    return dynamic_cast<CommonDialogUIType1 *>(Create(screen, OptionOf<CommonDialogUIType1::MessageDialogDisplayOption>(screen, words)));
}

TaskOf<Answer> Open(const ScreenBase *screen, std::shared_ptr<Option> option, Ref<UIBase> *shown)
{
    const auto answer = std::make_shared<std::optional<Answer>>();
    option->OnCloseAction = [answer](Answer button, bool) { *answer = button; };
    const Ref<UIBase> dialog(Create(screen, option));
    if (shown) *shown = dialog;
    if (dialog) co_await Until([&] { return *answer || !dialog; });
    co_return answer->value_or(Answer::CloseButton);
}

TaskOf<bool> Ask(const ScreenBase *screen, Words words, Ref<UIBase> *shown)
{
    co_return co_await Open(screen, OptionOf<CommonDialogUIType1::ConfirmationDialogOption>(screen, words), shown) == Answer::OKButton;
}

Task Tell(const ScreenBase *screen, Words words, Ref<UIBase> *shown)
{
    co_await Open(screen, OptionOf<CommonDialogUIType1::MessageDialogDisplayOption>(screen, words), shown);
}
} // namespace Drov
