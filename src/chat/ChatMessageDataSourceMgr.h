#pragma once
// The messages of the open room: a gapless part of the server's history, and at its end what was said since. Whatever
// comes twice is shown once, and what the connection lost is asked for again.
#include "chat/ChatMessageCache.h"
#include "chat/WebSocketChat.h"
#ifndef Q_MOC_RUN
#include <optional>
#include <set>
#endif

namespace Drov {
class ChatMessageDataSourceMgr : public Manager, public Instanced<ChatMessageDataSourceMgr> {
    Q_OBJECT
public:
    static constexpr size_t LongestReply = 500, WindowSize = 200;

    // One question for the history: the rows after a time, or a page before it.
    struct HistoryCall {
        bool Past = false;
        int64_t Time = 0;
    };
    using History = std::optional<Array<Api::DefinitionTimeline>>; // none: it could not be had

    explicit ChatMessageDataSourceMgr(ChatMessageCache cache);
    ~ChatMessageDataSourceMgr() override { StopTasks(); }
    static ChatMessageDataSourceMgr *Get() { return Instance(); }

    std::function<TaskOf<History>(HistoryCall)> AskHistory;
    std::function<void(WebSocketChat::MsgData, std::function<void()> callback, std::function<void()> onCompleted)> SendMsg;
    std::function<void(WebSocketChat::MsgData)> SendAgain;
    std::function<void()> GoOn; // what the last connection lost is on its way again

    const ChatRows &Messages() const { return window; }
    bool ReachesNewest() const { return complete; }
    bool IsOnTheWay(const ChatMsg &row) const { return row.IsUnconfirmed() && !arrived.contains(row.guid); }

    // The first build: from the cache, and whatever the server has since. A failed call leaves what the cache holds.
    Task CreateChat();
    // The server wants the device to forget what it keeps.
    void ForgetCache();
    // Everything anew. False: it failed, and what is shown stays.
    TaskOf<bool> CreateChatWithNoBuffer();
    // What the connection may have missed, up to the newest message.
    Task ReNewChat();
    // A page further, when the player pulls the list past its end.
    Task WantToSeeOldMsg();
    Task WantToSeeNewMsg();
    void SocketOpened();
    void HasArrived(const QString &guid);

    void GetAmorelMsg(const QString &frameText);
    // The row joins when the frame is handed over, and `callback` runs then.
    void SendTextMsg(const QString &text, std::function<void()> callback = {});
    void SendStampMsg(const QString &name, std::function<void()> callback = {});
    void SendAppMsg(const QString &content); // no row of hers
    void SaveMessagesOnExit();

    // What she has seen or opened of a row, by its key.
    void Change(const QString &key, const std::function<void(ChatMsg &)> &change);

    Event<> OnChanged;
    Event<> OnNewMessage; // a row joined at the end
    Event<> OnSent;       // a frame of hers has left the device

private:
    enum class Part { Newest, Newer, Older };
    class Turn;

    TaskOf<bool> Load(Part part, bool anew = false);
    void CreateChatMessagesList(const Array<Api::DefinitionTimeline> &records, Part part, bool whole);
    void Send(MsgTypeEnum type, const QString &contents, std::function<void()> callback);
    void Join(ChatMsg row);
    void Append(ChatMsg row);
    void JoinHeld();
    void DeleteCache() const;
    void SendLost(const std::set<QString> &sentBefore);

    ChatMessageCache cache;
    ChatRows window;           // oldest first
    int64_t knownUntil = 0;    // up to here the window holds all that the server has
    bool created = false;      // there is a window
    bool complete = false;     // it reaches the newest message
    ChatRows held;             // came while the window did not reach that far
    ChatRows unconfirmed;      // hers, not seen in the history yet
    std::set<QString> arrived; // of these, what the server has answered
    ChatRows arrivals;         // joined since the call that is on its way
    bool calling = false;
    bool asked = false; // the first call has gone out
    bool renewalWaits = false;
};
} // namespace Drov
