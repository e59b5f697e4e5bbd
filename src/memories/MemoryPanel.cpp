/*
 * Supplies the panel's default loading and hands everything else to its screen, which ShowPanel
 * must set before these are called.
 */
#include "memories/MemoryPanel.h"

#include "memories/TwoMemoryScreenMain.h"

namespace Drov {
TaskOf<bool> MemoryPanel::Load(int) { co_return true; }

void MemoryPanel::Back() { screen->Back(); }

TwoMemoryScreenMain *MemoryPanel::Screen() const { return screen; }

Api::MemoriesListResponseDataMemories &MemoryPanel::Memories() const { return screen->Memories; }
} // namespace Drov

#include "moc_MemoryPanel.cpp"
