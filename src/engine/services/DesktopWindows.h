#pragma once
// What the desktop shows in place of a phone's own screens.
#include "engine/core/Task.h"
#include "engine/services/Outside.h"

#include <QString>
#include <QVariantMap>
#ifndef Q_MOC_RUN

class QQuickItem;

namespace DesktopWindows {
// One of the pages beside this file, over the whole game; none where there is no window.
QQuickItem *Make(const QString &name, const QVariantMap &properties = {});
TaskOf<QString> ChoosePicture(); // empty: none
// Done as well where there is no window to ask her in.
TaskOf<Outcome> Share(SharingService::Target target, QString text, QVector<SharingService::Attachment> pictures);
void ShowToast(const QString &text);
void ShowNote(int id, const QString &title, const QString &text, std::function<void()> tapped);
void RemoveNote(int id);
void Raise(); // the game's window comes to the front
} // namespace DesktopWindows
#endif
