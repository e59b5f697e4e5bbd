#pragma once
// What developers have set for this start in the menu before the title. The game that players get knows no such thing.
#include "engine/storage/SaveStore.h"

namespace DebugMenu {
inline QString Key(const char *control) { return QStringLiteral("InitScreenDebugMenu@") + QLatin1StringView(control); }

template<Storable T> T Chosen(const char *control, T otherwise = {})
{
#ifdef NDEBUG
    return otherwise;
#else
    return SaveStore::Get().Load<T>(Key(control), otherwise);
#endif
}
} // namespace DebugMenu
