#pragma once
// What he sends to be opened: a voice to hear once, a call to take, a gift. A row only says which one she tapped; it may
// be recycled before the server has answered.
#include "chat/ChatMsg.h"
#include "common/TextByKey.h"
#include "engine/core/Objects.h"

#include <QSet>

namespace Drov {
class ChatRoom;
class ScreenBase;

class ChatOpenings : public Manager {
    Q_OBJECT
public:
    struct TextHolder {
        static inline const TextByKey SilentText{u"5-1-1ChatVoiceSilent-text"};
    };

    ChatOpenings(ScreenBase *screen, ChatRoom *room);

    void SetVoiceRead(const QString &key);
    void ShowVideoCallCanvas(const QString &key);
    void connectChatGiftApi(const QString &key);

private:
    Task PlayVoice(ChatMsg message);

    ScreenBase *screen;
    ChatRoom *room;
    QSet<QString> asked;                             // voices on their way
    static inline QString callCueSheet, callCueName; // the voice that she heard last
};
} // namespace Drov
