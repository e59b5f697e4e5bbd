#pragma once
// What the desktop shows in place of a phone's own screens.
#include "engine/core/Task.h"
#include "engine/services/Outside.h"

#include <QString>
#ifndef Q_MOC_RUN

namespace DesktopWindows {
TaskOf<QString> ChoosePicture(); // empty: none
// Done as well where there is no window to ask her in.
TaskOf<Outcome> Share(SharingService::Target target, QString text, QVector<SharingService::Attachment> pictures);
void ShowToast(const QString &text);
} // namespace DesktopWindows
#endif
