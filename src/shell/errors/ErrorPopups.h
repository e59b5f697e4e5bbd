#pragma once
// Shows what the error manager has to tell, above everything, and leads back to the title.
#include "net/ErrorManager.h"
#include "shell/dialogs/CommonDialogUIType1.h"

namespace Drov {
class ErrorPopups : public Manager, public ErrorDialogs {
    Q_OBJECT
public:
    ErrorPopups();

    void ShowMessage(const QString &text, std::function<void()> closed) override;
    void ShowNetworkMessage(const QString &text, std::function<void()> closed) override;
    void ShowUpdatePrompt(const QString &text, std::function<void(bool button)> closed) override;
    void MakeWay() override;
    void ReturnToTitle(std::function<void()> cleaned) override;

private:
    using Closed = std::function<void(bool button)>;
    // `closed` runs once, however the dialog ends.
    void Open(const QString &text, Closed closed);
    void PassBackKey();

    std::vector<Ref<CommonDialogUIType1>> messages, networkMessages;
};
} // namespace Drov
