#pragma once
// Something large that is drawn in 3D. However it ends, it leaves the picture at once and its memory only some frames later:
// the thread that draws may be reading it still.
#include "engine/core/Objects.h"

class RoomScene : public GameItem {
    Q_OBJECT
public:
    static constexpr int FramesToLeave = 4;
    using GameItem::GameItem;

protected:
    void Free() override;
};
