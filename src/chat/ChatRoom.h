#pragma once
// The messenger's room with one of them: its connection, its messages, how many she may still send, and what stands in
// the field. Whatever is sent, played, given or bought in the chat goes through here; the screen only shows it.
// It belongs to a screen and ends with it, and with it its connection and everything that it still waits for.
#include "chat/ChatMessageDataSourceMgr.h"
#include "chat/ChatMessageListLoad.h"
#include "chat/ChatStaminaModel.h"

namespace Api {
template<class R> class Endpoint;
struct ChatInfoRequest;
struct UserInfoRequest;
} // namespace Api

namespace Drov {
class ChatRoom : public Manager, public Instanced<ChatRoom> {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(Drov::ChatMessageListLoad *messages READ Messages CONSTANT)
    Q_PROPERTY(Drov::ChatStaminaModel *limit READ Limit CONSTANT)
    Q_PROPERTY(QString draft READ Draft NOTIFY draftChanged)
    Q_PROPERTY(bool sending READ Sending NOTIFY sendingChanged)       // what she sent last has not gone out yet
    Q_PROPERTY(bool waitsLong READ WaitsLong NOTIFY waitsLongChanged) // the connection lets it wait
    Q_PROPERTY(bool refreshing READ Refreshing NOTIFY refreshingChanged)
public:
    explicit ChatRoom(QObject *screen);
    ~ChatRoom() override;

    // The room of whoever is selected now; it stays his. The task ends when all is there that there will be.
    TaskHandle Enter();
    // Keeps everything and closes the connection. Whoever stays after all comes back with Return.
    void Leave();
    void Return();
    bool HasLeft() const { return left; }

    int BoyfriendId() const { return boyfriendId; }
    ChatMessageListLoad *Messages() { return &messages; }
    ChatStaminaModel *Limit() const { return limit; }

    // The text leaves the field when it is handed over; until then it waits there. False: another one is on its way.
    bool SendText(const QString &text);
    void SendStamp(const QString &name, std::function<void()> sent = {}); // likewise; `sent` when it is handed over
    void SendApp(const QString &content);                                 // one of his scripted moments, for those who build the game
    std::optional<ChatMsg> Find(const QString &key) const;
    // What she has seen or opened of a row, by its key.
    void Change(const QString &key, const std::function<void(ChatMsg &)> &change);
    int64_t LastWrittenByHim() const; // milliseconds; 0 when there is nothing
    // Whether she has opened it before: the answer to that may have been lost.
    TaskOf<bool> AskIsRead(ChatMsg message) const;
    Q_INVOKABLE void Type(const QString &text) { typed = text; }
    QString Draft() const { return typed; }
    bool Sending() const { return sending; }
    bool WaitsLong() const { return waitsLong; }

    // The whole history anew. False: it could not be had, and what was shown stays.
    TaskOf<bool> Refresh();
    bool Refreshing() const { return refreshing; }
    // Whether she can send. Asks the server again if it has not told yet.
    TaskOf<bool> AskCanSend();

    // Reports what she wrote to the missions. Nobody waits for it, and a failure is not told.
    static void ConnectMissionProgressVuro();

    Event<> OnTakenOver; // another device has the room now

signals:
    void draftChanged();
    void sendingChanged();
    void waitsLongChanged();
    void refreshingChanged();
    void handedOver(); // the field is emptied

protected:
    void OnDestroy() override { End(); }
    void Free() override {} // the screen's template reads it to the end: the memory goes with the screen

private:
    using LimitCall = Api::Endpoint<Api::UserInfoRequest>;
    using CountersCall = Api::Endpoint<Api::ChatInfoRequest>;

    void OpenStore();
    void OpenSocket();
    void FollowAppEvents();
    Task Load();
    Task LoadSendingLimit(LimitCall &info, CountersCall &rooms);
    Task Page(bool older);
    void Save();
    void CloseSocket();
    void SetSending(bool on);
    void End();

    ChatMessageListLoad messages;
    ChatStaminaModel *limit;
    ChatMessageCache cache;
    Ref<ChatMessageDataSourceMgr> store;
    Ref<WebSocketChat> socket;
    int boyfriendId = 0;
    QString typed; // what stands in the field
    bool sending = false, waitsLong = false, refreshing = false, left = false;
    bool keyboardFocus = false;
    TaskHandle patience;
};
} // namespace Drov
