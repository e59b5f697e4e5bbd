/*
 * Maps the texts and category numbers of album rows to tabs, frames and icons. Each answer depends
 * on the row alone, and unknown values fall back to the first tab and the normal frame.
 */
#include "masterdata/rules/AlbumRules.h"

using namespace Qt::StringLiterals;

namespace Drov::AlbumRules {
MessageAlbumType Tab(const Mst_memory_voice_messages &row)
{
    return row.voice_message_type == "gift_voice"_L1 ? MessageAlbumType::Gift : MessageAlbumType::Voice;
}

MemoryPictureType Tab(const Mst_memory_stills &row)
{
    static const QStringList types{u"main"_s, u"sub"_s, u"cross"_s, u"gift"_s};
    // An unknown type has index -1, which is raised to 0, Main. The list must keep the order of
    // MemoryPictureType: "cross" has index 2 and so becomes Cross.
    return MemoryPictureType(std::max(qsizetype(0), types.indexOf(row.still_type)));
}

StillLook Look(const Mst_memory_stills &row)
{
    static constexpr int HalfAnniversary = 2, Yami = 3;
    const QString voice = row.voice_file_name.isEmpty() ? QString() : u"voice"_s;
    if (row.category_id == HalfAnniversary) return {u"half"_s, voice};
    if (row.category_id == Yami) return {u"yami"_s, {}};
    // Only a gift without a voice gets the gift look; one with a voice has the normal frame and
    // the voice icon.
    if (voice.isEmpty() && Tab(row) == MemoryPictureType::Gift) return {u"gift"_s, u"gift"_s};
    return {u"normal"_s, voice};
}
} // namespace Drov::AlbumRules
