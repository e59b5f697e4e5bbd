#pragma once
// What she was about to do, so that he can ask how it was.
#include "sandbox/Server.h"

namespace Sandbox::Plans {

// She says what she will do, or how it was.
void Note(BoyfriendState &boyfriend, const QString &sentence, qint64 now);
// What she told him for the day that she asks about.
QStringList On(const BoyfriendState &boyfriend, const QString &text, qint64 now);
// What she must have done by now without telling him of it. He asks once.
QString Done(BoyfriendState &boyfriend, qint64 now);

} // namespace Sandbox::Plans
