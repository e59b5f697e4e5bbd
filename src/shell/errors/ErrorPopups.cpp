#include "shell/errors/ErrorPopups.h"

#include "shell/dialogs/Ask.h"
#include "shell/dialogs/WebFrame.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"

using namespace Qt::StringLiterals;

namespace Drov {
static CommonDialogUIType1 *Create(const DisplayOption &option)
{
    return ScreenManager::Instance()->CreateDialog<CommonDialogUIType1>(ScreenAddress::CommonDialogType1Name, option);
}

ErrorPopups::ErrorPopups()
{
    ScreenManager::Instance()->OnAndroidBackButtonPressed.Add(this, [this] { PassBackKey(); });
}

void ErrorPopups::Open(const QString &text, Closed closed)
{
    const auto once = [closed = std::make_shared<Closed>(std::move(closed))](bool button) {
        if (const auto call = std::exchange(*closed, {})) call(button);
    };
    const auto option = MessageOption(nullptr, Words{text});
    auto *dialog = Create(option);
    if (!dialog) { // nobody may wait for a message that cannot be shown
        FrameLoop::Get().Post([once] { once(false); });
        return;
    }
    option->OnCloseAction = [once, self = Ref<CommonDialogUIType1>(dialog)](Enums::CommonDialogButtonEnums, bool) {
        once(!self || !self->ClosedByBackKey());
    };
    dialog->CallOnDestroy = [once, before = dialog->CallOnDestroy] {
        if (before) before();
        once(false);
    };
    std::erase_if(messages, [](const auto &message) { return !message; });
    messages.push_back(dialog);
}

void ErrorPopups::ShowMessage(const QString &text, std::function<void()> closed)
{
    Open(text, [closed = std::move(closed)](bool) {
        if (closed) closed();
    });
}

void ErrorPopups::ShowUpdatePrompt(const QString &text, std::function<void(bool)> closed) { Open(text, std::move(closed)); }

void ErrorPopups::ShowNetworkMessage(const QString &text, std::function<void()> closed)
{
    const auto option = MessageOption(nullptr, Words{text});
    option->Note = u"From ErrorManager"_s;
    option->OnCloseAction = [closed = std::move(closed)](Enums::CommonDialogButtonEnums, bool) {
        if (closed) closed();
    };
    networkMessages.push_back(Create(option));
}

void ErrorPopups::MakeWay()
{
    WebFrame::HideAll();
    for (const auto &message : std::exchange(networkMessages, {}))
        if (message) message->Destroy();
}

void ErrorPopups::ReturnToTitle(std::function<void()> cleaned)
{
    Transitions::Instance()->FinalizeAllBeforeReturnToTitle(std::move(cleaned));
}

// Under a loading indicator the screen manager leads the key to nobody.
void ErrorPopups::PassBackKey()
{
    if (ScreenManager::Instance()->ShowingLoadingScreenList.empty()) return;
    for (auto message = messages.rbegin(); message != messages.rend(); ++message) {
        if (!*message) continue;
        if ((*message)->Interactable()) (*message)->OnAndroidBackButtonPressed();
        return;
    }
}
} // namespace Drov

#include "moc_ErrorPopups.cpp"
