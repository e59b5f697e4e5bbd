#pragma once
// The messenger's room with the active boyfriend. Which room it is stays fixed from its opening on, whoever is
// selected later.
#include "chat/ChatMessageDataSourceMgr.h"
#include "chat/ChatMessageListLoad.h"
#include "chat/ChatStaminaModel.h"
#include "common/Him.h"
#include "shell/Destinations.h"
#include "shell/screens/ScreenBase.h"

namespace Drov {
class ChatScreenMain : public Drov::ScreenBase, public Instanced<ChatScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::ChatMessageListLoad *messages READ Messages CONSTANT)
    Q_PROPERTY(Drov::ChatStaminaModel *stamina READ Stamina CONSTANT)
    Q_PROPERTY(QString boyName READ BoyfriendName NOTIFY facesChanged)
    Q_PROPERTY(QString boyIcon READ BoyIcon NOTIFY facesChanged)
    Q_PROPERTY(QString doing MEMBER doing NOTIFY doingChanged) // what he is at, right now
    Q_PROPERTY(QString draft READ Draft NOTIFY draftChanged)
    Q_PROPERTY(bool sending READ Sending NOTIFY sendingChanged) // the text waits for the connection
    Q_PROPERTY(bool refreshing READ Refreshing NOTIFY refreshingChanged)
public:
    using CustomDisplayOption = ChatDisplayOption;
    struct TextHolder {
        static inline QString ChatNoConnectionText = QStringLiteral("接続が切断されました。\n通信環境をご確認ください。");
        static inline QString ChatInputCharacerLimitDialogText = QStringLiteral("メッセージは64文字までしか入力できません。");
        static void LoadText();
    };

    explicit ChatScreenMain(QQuickItem *parent = nullptr);

    bool IsShowMissionToast() const override { return true; }
    bool IsShowIllBoyEndDialog() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override { BackToChatSelectBoyScreen(); }
    void OnConnectionTimedOut(DoneTask doneTask) override;
    void OnScreenWillChangeToChat(DoneTask doneTask) override;
    void OnScreenWillChangeToHome(DoneTask doneTask) override { OnScreenWillChangeToChat(std::move(doneTask)); }

    // Tells the server which push message led here, before the room is chosen.
    static inline std::function<Task()> SendCallBackToServerWhenMessageOpened;

    Q_INVOKABLE void BackToChatSelectBoyScreen();
    Q_INVOKABLE void TapRefresh();
    Q_INVOKABLE void TapInput();
    Q_INVOKABLE void TapSend(const QString &text);
    // The text as the field keeps it once the edit has ended.
    Q_INVOKABLE QString EndEdit(const QString &text);
    Q_INVOKABLE void Type(const QString &text) { typed = text; }

    ChatMessageListLoad *Messages() { return &messages; }
    ChatStaminaModel *Stamina() const { return chatStaminaModel; }
    QString BoyfriendName() const { return boyfriendId > 0 ? Him::Of(boyfriendId).FullName() : QString(); }
    QString BoyIcon() const { return Him::Of(boyfriendId).Icon(isIllBoy); }
    QString Draft() const { return typed; }
    bool Sending() const { return sending; }
    bool Refreshing() const { return refreshing; }

signals:
    void facesChanged();
    void doingChanged();
    void draftChanged();
    void sendingChanged();
    void refreshingChanged();
    void handedOver();  // the field is emptied
    void inputWanted(); // the field gets the focus

protected:
    void OnDestroy() override;

private:
    void OpenRoom();
    Task AskHistory(ChatMessageDataSourceMgr::HistoryCall &call);
    Task CheckRefresh();
    Task LoadSendingLimit();
    Task ConnectMissionProgressVuro();
    void SetBFIcon();
    Task Page(bool older);
    Task FollowHisDay();
    void SaveAll();
    void FollowAppEvents();
    void OnTakenOver();
    void TellSendingLimit();
    void SetSending(bool on);
    UIBase *ShowMessage(const QString &text, std::function<void()> closed = {});

    ChatMessageListLoad messages;
    ChatStaminaModel *chatStaminaModel;
    ChatMessageCache cache;
    Ref<ChatMessageDataSourceMgr> store;
    Ref<WebSocketChat> socket;
    int boyfriendId = 0;
    QString doing;
    bool isIllBoy = false;
    bool limitKnown = false;
    bool keyboardFocus = false;
    bool sending = false, refreshing = false, leaving = false;
    QString typed; // what stands in the field
};
} // namespace Drov
