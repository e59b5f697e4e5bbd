#pragma once
// What reaches her while she is elsewhere: the device's token for the server, messages that come in while she plays, and the
// way to the chat or to the notices when she opens one.
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Objects.h"
#include "engine/services/Notifications.h"
#include "records/Codec.h"
#include "shell/screens/ScreenBase.h"

namespace Drov {
struct PushTokenRecord {
    bool pushNotificationEnabled = false; // a token is known in this run
    QString token;
    int32_t pushNoticationMode = -1;
    RECORD_FIELDS(pushNotificationEnabled, token, pushNoticationMode)
    RECORD_SECRETS(token)
};

class NotificationManager : public Manager, public Instanced<NotificationManager> {
    Q_OBJECT
public:
    using PushNotificationSettings = PushTokenRecord;
    static inline const QString NotificationSettingSaveKey = QStringLiteral("SavedPushNotificationSettings");
    static inline const QString CachedAndroidTokenSaveKey = QStringLiteral("CachedAndroidToken");
    static inline const QString Chat = QStringLiteral("Chat"), Home = QStringLiteral("Home"); // where they lead

    NotificationManager() : Instanced(this) {}

    // For the start-up chain, which plugs in how far it has come and how it begins from the title.
    std::function<QString()> InitStatus = [] { return QString(); };
    std::function<void()> BeginFromTitle = [] {};
    void PreInitNotification(const std::function<void()> &onNotificationInited);
    void InitRedirectionProcess();
    bool DoRedirectFromTitleScreenToChat() const { return redirectFromFirstLoadingScreenToChat; }
    bool DoRedirectFromTitleScreenToHome() const { return showNewsInHomeScreen; }
    // Hands a new token to the server; then, whatever came of it, `OnNotificationInited`.
    void InitNotification();
    Event<> OnNotificationInited;
    void OnChatScreenShownFromMainLoadingProcess();
    void ClearAllRedirections();

    // For the home screen: whether it was opened for its notices, and that they are wanted while it shows.
    bool ShowNoticeAfterScreenLoaded();
    Event<> OnNoticeWanted;

    // The account has changed: the next one has to register the token anew, and old messages are none of its business.
    void ClearSavedToken();
    // Tells the server which message she has opened, and makes him who wrote it the active one. With `transitionScreen…` the
    // chat that shows is loaded again for him.
    Task SendCallBackToServerWhenMessageOpened(bool transitionScreenWhenSwitchBoyfriend);
    void GoToDestinationScreen(const QString &destination, const QString &chatId);
    // "message_id:5" and "home:none" say where a note leads.
    static QString LeadsTo(const PushService::Message &message);
    static QHash<QString, QString> ConvertJsonToDictionary(const QString &payload);

    static inline PushNotificationSettings CurrentPushNotificationSettings;
    static inline QString QueryStringData; // shown by the start-up's debug menu
    static inline Event<> OnQueryStringUpdated;
    static inline bool debugRedirectToChatWhenCIsPressed = true; // C and V, with the developers' tools on
    bool redirectFromFirstLoadingScreenToChat = false;
    bool showNewsInHomeScreen = false;

protected:
    bool eventFilter(QObject *watched, QEvent *event) override;

private:
    void PreInitAndroid();
    void Subscribe(const QString &topic, const QString &saveKey);
    Task UpdatePushNotificationSettingIfRequired();
    void OnMessage(const PushService::Message &message);
    void ForwardNotificationToLocalCh(const QString &title, const QString &message, const QString &intentData, const QString &icon);

    void RemoveReadNotes();
    static bool IsPaying();
    TaskOf<int> WriterOfOpened(); // 0: nobody who could be told

    Task CheckLastAndroidNotification();
    void RouteOpened();
    void Route(const QString &data);
    void GoToChat();
    void GoHome();
    void ForgetRedirect();
    void DropWhatNeverArrived();
    void FlagScreenLoading(const QString &address, const QString &note);
    void FlagScreenDoneLoading(ScreenBase *screen, const QString &note);

    PushNotificationSettings savedPushNotificationSettings; // as the server has it
    bool preInitCalled = false;

    QString destinationScreenTypeAsStr; // the pending redirect; while there is one, no other begins
    QString pendingOpenChatId;          // the message that was opened and is not reported yet
    int writer = 0;                     // whose message she has opened, for the chat that is on its way to him
    bool redirectToChatAfterLastScreenIsLoaded = false, redirectToHomeAfterLastScreenLoaded = false;
    bool screenBeingLoaded = false;
    bool chatScreenBeingLoaded = false, chatScreenLoaded = false;
    bool homeScreenBeingLoaded = false, homeScreenLoaded = false;
    int idlePasses = 0; // of the poll, with a redirect pending and nothing on its way
    QStringList relayChatNotificationCheckQueue;
    QMultiHash<QString, int> notesByWriter; // the notes of messages, by the name that they carry
    TaskHandle report;
    static inline int lastRespondedAndroidNotification = 0; // 0 = none yet
    double nextDebugKey = 0;
};
} // namespace Drov
