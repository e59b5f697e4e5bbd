#pragma once
// What the game remembers of her on this device. It must be open before anything else begins: without it she would be
// taken for a new player.
#include "common/TextByKey.h"
#include "engine/storage/ProtectedStore.h"

namespace Drov::GameData {
struct TextHolder {
    static inline const TextByKey StillOpenText{u"Common-DataClosedStillOpen-text"};
    static inline const TextByKey NoSpaceText{u"Common-DataClosedNoSpace-text"};
    static inline const TextByKey SpoiltText{u"Common-DataClosedSpoilt-text"};
    static inline const TextByKey MissingText{u"Common-DataClosedMissing-text"};
    static inline const TextByKey KeyLostText{u"Common-DataClosedKeyLost-text"};
    static inline const TextByKey ClosedText{u"Common-DataClosedLocked-text"};
};

// Only their owner may enter them: her messages and pictures are nobody else's business.
void MakeFolders(const QString &folder);
bool Open(const QString &folder, ProtectedStore::Place key = ProtectedStore::Place::System);
// What she reads when it cannot be opened, and what she can do. `serverIsSpoilt`: it is the memory of the game's own server.
QString WhyClosed(bool serverIsSpoilt = false);
QString StillOpen(); // in another game, which does not answer
bool IsKeyLost();    // nothing here can be read any more
bool IsServerLost(); // she has an account, but the memory of the game's own server is gone
// Keeps what is there under another name, so that she can begin anew.
bool PutAside(const QString &folder, bool withServer = false);
} // namespace Drov::GameData
