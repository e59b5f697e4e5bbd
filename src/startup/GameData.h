#pragma once
// What the game remembers of her on this device. It must be open before anything else begins: without it she would be
// taken for a new player.
#include "engine/storage/ProtectedStore.h"

namespace Drov::GameData {
// In a folder whose parts only their owner may enter: her messages and pictures are nobody else's business.
bool Open(const QString &folder, ProtectedStore::Place key = ProtectedStore::Place::System);
// What she reads when it cannot be opened, and what she can do.
QString WhyClosed();
bool IsKeyLost(); // nothing here can be read any more
// Keeps what is there under another name, so that she can begin anew.
bool PutAside(const QString &folder);
} // namespace Drov::GameData
