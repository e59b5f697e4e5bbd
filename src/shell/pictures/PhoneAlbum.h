#pragma once
// The phone's own album, where pictures stay when the game is gone.
#include "engine/core/Task.h"

#include <QByteArray>
#include <QList>
#ifndef Q_MOC_RUN

namespace Drov::PhoneAlbum {
// Whether so many bytes fit on the phone beside what the game needs.
bool HasRoom(qint64 bytes);
// `name` takes the time as %1. Gives how many the phone did not take, or did not answer for.
TaskOf<int> Save(QList<QByteArray> pictures, QString name);
} // namespace Drov::PhoneAlbum
#endif
