#pragma once
// What he is doing right now and what he says about it. His dark mood has a day of its own.
#include <QString>

namespace Drov {
struct HisDay {
    QString now, words;

    static HisDay Of(int boyfriendId, bool yami);
    // When he wrote to her last, in milliseconds. Whoever has just written is there, whatever his day says.
    static void HasWritten(int boyfriendId, int64_t at);
    // Whether a message reaches him now. In his dark mood he never sleeps.
    static bool IsReachable(int boyfriendId, bool yami);
    bool operator==(const HisDay &) const = default;
};
} // namespace Drov
