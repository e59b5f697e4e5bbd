#pragma once
// While the game is closed, a small process without a window waits in its place, as a phone does: what he writes becomes a
// notification of the desktop, and a tap on it starts the game. It begins only where the desktop has notifications, and ends
// when the game comes back or nobody shows them any more.
#include <QString>

namespace Waiting {
inline const QString Opened = QStringLiteral("opened"); // the game's option: the note that she tapped on

void Begin(const QString &folder, const QString &server); // `server` is empty for the game's own
enum class Folder {
    Free,   // and ours from here on
    Shown,  // a game is open in it, and has come to the front
    Held,   // by one that does not answer
    Closed, // nothing can be written there
};
Folder End(const QString &folder);

bool IsMeant(int argc, char **argv);
int Run(int argc, char **argv);
} // namespace Waiting
