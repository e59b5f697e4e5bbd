/*
 * Reads thirty sprites from the packaged content one after another and prints the time of the
 * first pass beside the best of ten later ones, which show what is left to pay once the same
 * pictures have been read before.
 */
#include "engine/assets/Content.h"
#include "engine/assets/Packaged.h"
#include "engine/assets/Pictures.h"

#include <chrono>
#include <cstdio>

// What a screen with many small pictures costs, when it opens for the first time and when it opens again.
void AssetsBench()
{
    Content::Get().Include(Packaged::Path(QStringLiteral("../server")));
    QStringList sprites;
    // Pads the number to three digits, so 7 gives item_007.
    for (int i = 1; i <= 20; ++i) sprites << QStringLiteral("2DStoreMerchandiseIcons/item_%1").arg(i, 3, 10, QLatin1Char('0'));
    for (const char *sign : {"close", "back", "gift", "store", "help", "heart", "lock", "menu", "plus", "timer"})
        sprites << QStringLiteral("UI/ui_icon_%1").arg(QLatin1String(sign));
    const auto read = [&] {
        const auto start = std::chrono::steady_clock::now();
        qsizetype found = 0;
        for (const QString &sprite : sprites) found += !Pictures::Read(sprite).isNull();
        const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
        // A single missing sprite turns the whole pass into -1, which cannot be mistaken for a
        // time; on the first pass it puts FAILED into the heading.
        return found == sprites.size() ? time.count() : -1;
    };
    const double first = read();
    double again = read();
    for (int i = 0; i < 9; ++i) again = std::min(again, read());
    std::printf("assets, %d sprites%s\n", int(sprites.size()), first < 0 ? ": FAILED, is the content built?" : "");
    std::printf("  first opening          %7.1f ms, aside from the main thread\n", first);
    std::printf("  warm                   %7.2f ms  (at most 5)\n", again);
}
