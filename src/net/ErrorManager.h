#pragma once
// Decides what the player sees of a failed call. It shows nothing itself: the dialogs are plugged in from above.
#include "common/TextByKey.h"
#include "engine/core/Objects.h"
#include "net/ApiManager.h"
#include "records/definitions/Error.h"

#include <QSet>

namespace Drov {
// The messages as the game shows them, and the way back to the title.
class ErrorDialogs {
public:
    virtual ~ErrorDialogs() = default;
    // A message with one close button, which the back key presses too, above everything, also above a loading indicator.
    // `closed` runs exactly once: after the player has closed it, or when it was destroyed before that.
    virtual void ShowMessage(const QString &text, std::function<void()> closed) = 0;
    // The same for a network error that leads nowhere; MakeWay removes it without calling back.
    virtual void ShowNetworkMessage(const QString &text, std::function<void()> closed) = 0;
    // `closed` gets whether the button was pressed (the store page opens then) or the back key.
    virtual void ShowUpdatePrompt(const QString &text, std::function<void(bool button)> closed) = 0;
    // Hides the web pages without animation and destroys the network messages.
    virtual void MakeWay() = 0;
    // Runs `cleaned` once the showing screens are unloaded, before the title is asked for. Joins one that is under way.
    virtual void ReturnToTitle(std::function<void()> cleaned) = 0;
};

class ErrorManager : public Manager, public Instanced<ErrorManager> {
    Q_OBJECT
public:
    enum class ErrorPopupType {
        None = 0,
        ConnectionTimedOut = 1,
        ResourceUpdateRequire = 2,
        ApplicationUpdateRequire = 3,
        ScheduleUpdated = 4,
        TokenTimeOut = 5,
        AuthenticationFailed = 6,
        Maintenance = 7
    };
    struct TextHolder {
        static inline const TextByKey ConnectionTimedOutText{u"Common-ConnectionDropout-text"};
        static inline const TextByKey ResourceUpdateRequiredText{u"Common-ResourceUpdate-text"};
        static inline const TextByKey ScheduleUpdatedText{u"Common-ScheduleUpdate-text"};
        static inline const TextByKey TokenTimeOutText{u"Common-TokenTimeout-text"};
        static inline const TextByKey AuthenticationFailedText{u"Common-AuthenticationFailed-text"};
    };

    ErrorManager();

    static const QSet<QString> PopupExcludeErrorCodes; // no plain message for these

    // Never none. Whoever shows the dialogs sets it and outlives the manager; until then every message counts as closed at once.
    ErrorDialogs *Dialogs;

    // The HTTP code and the server's errors, once for each refused call. Handlers run in the order they were added.
    Event<qint64, const ErrorFromServerClass &> OnServerReturnsError;
    // While one is up, no screen may be asked for.
    bool SystemErrorPopupBeingShown = false;
    // While one is up, finished calls do not return to their callers. With several, the first to close ends it.
    bool IsShowingDialog() const { return CurrentShowingDialog; }

    // After every call. True when it leads back to the title.
    bool CheckIfError(qint64 responseCode, Api::ApiManager::Status status, const QByteArray &body);
    void ProcessSpecialErrors(const ErrorFromServerClass &errors);
    void ShowErrorPopup(ErrorPopupType type, const QString &maintenanceText = {});
    static void ShowDefaultShowNetworkErrorPopup(std::function<void()> buttonPressAction);

    // A step of the start-up has failed: without this the player would stay under the loading screen for good.
    void EndStartup(const Api::ApiManager::ResponseStatus &status);

    // About the call whose error is being told: its path, and whether it was made for an account that is gone.
    QString FailedEndPoint;
    bool FailedForFormerAccount = false;
    bool LeadsToTitle = false; // a handler sets it when it takes the player back to the title itself

private:
    void ShowErrorPopupSub(const QString &text);
    void ShowPlainMessages(const ErrorFromServerClass &errors);
    void ShowDialog(const QString &text, std::function<void()> closed);

    bool CurrentShowingDialog = false;
    struct {
        QString Text, EndPoint;
        double Closed = 0; // real time
    } lastMessage;
};
} // namespace Drov
