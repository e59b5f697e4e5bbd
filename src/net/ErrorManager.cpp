#include "net/ErrorManager.h"

#include "common/Etc.h"
#include "net/VersionManager.h"
#include "records/Codec.h"

namespace Drov {
using Api::ApiManager;

// What leads back to the title, the most important first: an answer with several of these shows only one message.
static const struct {
    const char *code;
    ErrorManager::ErrorPopupType popup;
} SystemErrors[] = {
    {"10200", ErrorManager::ErrorPopupType::ApplicationUpdateRequire},
    {"10202", ErrorManager::ErrorPopupType::ResourceUpdateRequire},
    {"10201", ErrorManager::ErrorPopupType::ResourceUpdateRequire},
    {"10001", ErrorManager::ErrorPopupType::ScheduleUpdated},
    {"10012", ErrorManager::ErrorPopupType::TokenTimeOut},
    {"10100", ErrorManager::ErrorPopupType::Maintenance},
    {"10010", ErrorManager::ErrorPopupType::AuthenticationFailed},
};

// The system errors above, and those that someone else deals with or that stay silent: a takeover that failed, a
// rejected user, an area not set, too many items, nothing to tell, a forbidden word.
const QSet<QString> ErrorManager::PopupExcludeErrorCodes{
    QStringLiteral("10200"), QStringLiteral("10201"), QStringLiteral("10202"), QStringLiteral("10100"), QStringLiteral("20230"),
    QStringLiteral("10000"), QStringLiteral("20030"), QStringLiteral("10012"), QStringLiteral("20500"), QStringLiteral("10010"),
    QStringLiteral("10015"), QStringLiteral("20440"), QStringLiteral("10001"),
};

static constexpr double SaysItAgainAfter = 10; // seconds

// Stands in until the game's own dialogs are there: nothing may wait for a message that nobody can close.
class NoDialogs : public ErrorDialogs {
    void ShowMessage(const QString &, std::function<void()> closed) override { Later(std::move(closed)); }
    void ShowNetworkMessage(const QString &, std::function<void()> closed) override { Later(std::move(closed)); }
    void ShowUpdatePrompt(const QString &, std::function<void(bool)> closed) override
    {
        Later([closed] { closed(false); });
    }
    void MakeWay() override {}
    void ReturnToTitle(std::function<void()> cleaned) override { Later(std::move(cleaned)); }
    static void Later(std::function<void()> step)
    {
        if (step) FrameLoop::Get().Post(std::move(step));
    }
};

ErrorManager::ErrorManager() : Instanced(this)
{
    static NoDialogs none;
    Dialogs = &none;
    OnServerReturnsError.Add(this, [this](qint64, const ErrorFromServerClass &errors) { ShowPlainMessages(errors); });
}

bool ErrorManager::CheckIfError(qint64 responseCode, ApiManager::Status status, const QByteArray &body)
{
    LeadsToTitle = false;
    if (status == ApiManager::Ok) return false;

    const auto &okCodes = ApiManager::OkResponseCodes;
    const bool answered = status == ApiManager::HttpError || status == ApiManager::AbnormalResponseCode;
    const bool okCode = std::find(okCodes.begin(), okCodes.end(), responseCode) != okCodes.end(); // but it could not be read
    ErrorFromServerClass errors;
    if (!answered || okCode || responseCode == 403 || !FromJson(body, errors)) {
        ShowErrorPopup(ErrorPopupType::ConnectionTimedOut);
        return true;
    }
    std::vector<ErrorFromServerClass::ErrorFromServer> known;
    for (const auto &entry : errors.error)
        if (!entry.code.isEmpty()) known.push_back(entry);
    if (known.empty()) {
        ShowErrorPopup(ErrorPopupType::ConnectionTimedOut);
        return true;
    }
    errors.error = known;
    OnServerReturnsError(responseCode, errors);
    ProcessSpecialErrors(errors);
    return LeadsToTitle || SystemErrorPopupBeingShown;
}

void ErrorManager::ShowPlainMessages(const ErrorFromServerClass &errors)
{
    for (const auto &entry : errors.error) {
        if (PopupExcludeErrorCodes.contains(entry.code)) continue;
        // A server in trouble says the same to one call after the other.
        const bool again = entry.error_message == lastMessage.Text && FailedEndPoint != lastMessage.EndPoint;
        if (again && (CurrentShowingDialog || FrameLoop::Get().RealTime() < lastMessage.Closed + SaysItAgainAfter)) continue;
        lastMessage = {entry.error_message, FailedEndPoint, 0};
        ShowDialog(entry.error_message, [this] { lastMessage.Closed = FrameLoop::Get().RealTime(); });
    }
}

void ErrorManager::ProcessSpecialErrors(const ErrorFromServerClass &errors)
{
    for (const auto &[code, popup] : SystemErrors)
        for (const auto &entry : errors.error)
            if (entry.code == QLatin1String(code)) return ShowErrorPopup(popup, entry.error_message);
}

void ErrorManager::ShowErrorPopup(ErrorPopupType type, const QString &maintenanceText)
{
    switch (type) {
    case ErrorPopupType::None:
        return;
    case ErrorPopupType::ConnectionTimedOut:
        return ShowErrorPopupSub(TextHolder::ConnectionTimedOutText);
    case ErrorPopupType::ResourceUpdateRequire:
        return ShowErrorPopupSub(TextHolder::ResourceUpdateRequiredText);
    case ErrorPopupType::ScheduleUpdated:
        return ShowErrorPopupSub(TextHolder::ScheduleUpdatedText);
    case ErrorPopupType::TokenTimeOut:
        return ShowErrorPopupSub(TextHolder::TokenTimeOutText);
    case ErrorPopupType::AuthenticationFailed:
        return ShowErrorPopupSub(TextHolder::AuthenticationFailedText);
    case ErrorPopupType::Maintenance:
        return ShowErrorPopupSub(maintenanceText);
    case ErrorPopupType::ApplicationUpdateRequire:
        if (SystemErrorPopupBeingShown) return;
        Dialogs->MakeWay();
        SystemErrorPopupBeingShown = true;
        VersionManager::RequestAppUpdate([this] { SystemErrorPopupBeingShown = false; });
        return;
    }
}

void ErrorManager::ShowErrorPopupSub(const QString &text)
{
    if (SystemErrorPopupBeingShown) return;
    Dialogs->MakeWay();
    SystemErrorPopupBeingShown = true;
    ShowDialog(text, [this] { Dialogs->ReturnToTitle([this] { SystemErrorPopupBeingShown = false; }); });
}

void ErrorManager::ShowDialog(const QString &text, std::function<void()> closed)
{
    CurrentShowingDialog = true;
    Dialogs->ShowMessage(text, [self = Ref(this), closed = std::move(closed)] {
        if (!self) return;
        self->CurrentShowingDialog = false;
        if (closed) closed();
    });
}

void ErrorManager::ShowDefaultShowNetworkErrorPopup(std::function<void()> buttonPressAction)
{
    Instance()->Dialogs->ShowNetworkMessage(Etc::FillTextByKey(QStringLiteral("Common-ConnectionDropout-text")),
                                            std::move(buttonPressAction));
}

void ErrorManager::EndStartup(const ApiManager::ResponseStatus &status)
{
    if (!status.ReturnsToTitle) Dialogs->ReturnToTitle({});
}
} // namespace Drov

#include "moc_ErrorManager.cpp"
