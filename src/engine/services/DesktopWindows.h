#pragma once
// What the desktop shows in place of a phone's own screens.
#include "engine/core/Task.h"

#include <QString>
#ifndef Q_MOC_RUN

namespace DesktopWindows {
TaskOf<QString> ChoosePicture(); // empty: none
void ShowToast(const QString &text);
} // namespace DesktopWindows
#endif
