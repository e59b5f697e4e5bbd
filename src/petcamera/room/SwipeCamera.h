#pragma once
// Where she looks: after him, until her finger turns the room's camera, to either side as far as there is something to see.

namespace Drov {
class SwipeCamera {
public:
    // `x` runs from 0 at the screen's left edge to 1 at its right one.
    void Began(float x);
    void Moved(float x);
    bool Ended(); // false: no finger was there

    // To him, at once or unhurried; degrees, 0 looks straight into the room.
    void LookAt(float yaw);
    void Follow(float yaw, float seconds);

    bool follows = true; // her finger ends that
    float swipeSpeed = 1;

private:
    float initTouch = 0, xAngTemp = 0; // where the finger and the camera were as it came
    bool touching = false, following = false;
};
} // namespace Drov
