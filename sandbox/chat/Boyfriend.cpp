#include "sandbox/chat/Boyfriend.h"

namespace Sandbox::Boyfriend {

QVector<Line> Answer(Session &, const BoyfriendState &boyfriend, const QString &type, const QString &message)
{
    if (type == QLatin1String("app")) return {{message}};
    return {{boyfriend.mst_boyfriend_id == 1 ? QStringLiteral("うん、聞いてるよ。") : QStringLiteral("読んだ。続けて。")}};
}

} // namespace Sandbox::Boyfriend
