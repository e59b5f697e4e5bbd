#pragma once
// What happens when a stretch of a timeline has ended: the next entry of the list, or its end. One for him, one for his pet.
#include "petcamera/room/RoomPlayer.h"

namespace Drov {
class TimelineTimeController;

class MarkerReceiver {
public:
    // A pair of fields of the panel for developers.
    struct Frames {
        QString start, end;
        float TTT1() const { return QLocale().toFloat(start); }
        float TTT2() const { return QLocale().toFloat(end); }
    };
    explicit MarkerReceiver(TimelineTimeController &controller) : engine(controller) {}
    virtual ~MarkerReceiver() = default;

    virtual Task Start() = 0;
    void OnNotify();

    int i = 1; // the next entry
    std::vector<Frames> framesList;

protected:
    virtual int Slot() const = 0;
    virtual FrameList &List() const = 0;
    virtual bool &Will() const = 0;
    virtual void Play(float start, float end) = 0;
    // At the list's end: true when entry `i` is to be played after all.
    virtual bool GoesOn(const FrameNumbers &terminator) = 0;

    TimelineTimeController &engine;

private:
    void NextOfPanel();
};

class DebugMarkerSet : public MarkerReceiver {
public:
    using MarkerReceiver::MarkerReceiver;
    Task Start() override;

protected:
    int Slot() const override { return 1; }
    FrameList &List() const override;
    bool &Will() const override;
    void Play(float start, float end) override;
    bool GoesOn(const FrameNumbers &terminator) override;
};

class DebugCatMarkerSet : public MarkerReceiver {
public:
    using MarkerReceiver::MarkerReceiver;
    Task Start() override;

protected:
    int Slot() const override { return 0; }
    FrameList &List() const override;
    bool &Will() const override;
    void Play(float start, float end) override;
    bool GoesOn(const FrameNumbers &terminator) override;
};
} // namespace Drov
