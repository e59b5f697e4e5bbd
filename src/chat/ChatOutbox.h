#pragma once
// What she has written and the server does not have yet when she leaves the room or the game. It goes out by itself wherever she
// is, in her order, to whom she wrote it. As long as his room is open, the room sees to it.
#include "engine/core/Objects.h"

namespace Drov {
class ChatOutbox : public Manager, public Instanced<ChatOutbox> {
    Q_OBJECT
public:
    ChatOutbox();
    void Deliver(); // whatever there is, until it has arrived

private:
    TaskOf<bool> Deliver(int boyfriendId);
    TaskHandle delivery;
};
} // namespace Drov
