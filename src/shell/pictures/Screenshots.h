#pragma once
// The pictures that she takes of him go into the album of whoever is beside her, each with its thumbnail.
#include "engine/core/Task.h"

#include <QImage>
#ifndef Q_MOC_RUN

namespace Drov::Screenshots {
enum class Kind { Shot, PetCameraShot, ChatShot }; // its name, how small the thumbnail is, and how the room for it is counted

// Whether both files are there now; otherwise she has been told why not, and neither is.
TaskOf<bool> Save(QImage picture, Kind kind = Kind::Shot);
} // namespace Drov::Screenshots
#endif
