/*
 * Checks how a still's type, voice and category decide its album tab, frame and icon. Each case
 * fills one row and compares the results with the table.
 */
#include "masterdata/rules/AlbumRules.h"
#include <gtest/gtest.h>

using namespace Drov;

TEST(AlbumRules, TheLookOfAStillFollowsItsKind)
{
    struct Case {
        const char *type, *voice;
        int category;
        MemoryPictureType tab;
        const char *frame, *icon;
    };
    using enum MemoryPictureType;
    // Category 3 gives "yami" without an icon even when there is a voice. A gift of category 1
    // gets the gift look only without a voice. The type is compared with its case, so "Gift" lands
    // on the Main tab, as an empty type does.
    const Case cases[] = {
        {"main", "v", 1, Main, "normal", "voice"}, {"sub", "", 7, Sub, "normal", ""},     {"sub", "v", 2, Sub, "half", "voice"},
        {"gift", "", 2, Gift, "half", ""},         {"sub", "v", 3, Sub, "yami", ""},      {"gift", "v", 1, Gift, "normal", "voice"},
        {"gift", "", 1, Gift, "gift", "gift"},     {"cross", "", 1, Cross, "normal", ""}, {"Gift", "", 1, Main, "normal", ""},
        {"", "", 0, Main, "normal", ""},
    };
    for (const Case &each : cases) {
        Mst_memory_stills row;
        row.still_type = QString::fromLatin1(each.type);
        row.voice_file_name = QString::fromLatin1(each.voice);
        row.category_id = each.category;
        EXPECT_EQ(AlbumRules::Tab(row), each.tab) << each.type;
        const auto look = AlbumRules::Look(row);
        EXPECT_EQ((look.frame + '/' + look.icon).toStdString(), std::string(each.frame) + '/' + each.icon) << each.type << each.category;
    }
}
