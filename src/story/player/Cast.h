#pragma once
// Who speaks in the stories, and what their plates say.
#include <QHash>
#include <QString>

namespace Drov {
inline const QHash<QString, QString> StoryCast{{QStringLiteral("oru"), QStringLiteral("オル")},
                                               {QStringLiteral("ibe"), QStringLiteral("イベ")},
                                               {QStringLiteral("you"), QStringLiteral("{player_name}")},
                                               {QStringLiteral("cat"), QStringLiteral("コロネ")},
                                               {QStringLiteral("chinchilla"), QStringLiteral("教授")}};
} // namespace Drov
