#pragma once
// Where an entry stands in its album, and how a still looks there.
#include "masterdata/MasterData.h"

namespace Drov {
enum class MessageAlbumType { Voice, Gift };
enum class MemoryPictureType { Main, Sub, Cross, Gift };

namespace AlbumRules {
MessageAlbumType Tab(const Mst_memory_voice_messages &row);
MemoryPictureType Tab(const Mst_memory_stills &row);

struct StillLook {
    QString frame; // normal, half, yami or gift; its lock is of the same kind
    QString icon;  // voice, gift or none, once she has the still
};
StillLook Look(const Mst_memory_stills &row);
} // namespace AlbumRules
} // namespace Drov
