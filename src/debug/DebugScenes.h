#pragma once
// Test scenes by their names. They lie below the page that asked for them and go with it.
#include <QStringList>

namespace Drov::DebugScenes {
void Add(const QString &name); // beside those that are there
void Unload(const QString &name);
void UnloadAll();
QStringList Loaded();
} // namespace Drov::DebugScenes
