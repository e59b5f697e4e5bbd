#pragma once
// His voice in the albums: one line at a time. What the sound manager tells of other lines, or of one that was stopped by
// hand, is not taken for the end of this one.
#include "engine/core/Live.h"

#include <QString>

namespace Drov {
class AlbumVoice {
public:
    // `onEnd`: a line has come to its end by itself.
    AlbumVoice(Live *owner, std::function<void()> onEnd) : owner(owner), onEnd(std::move(onEnd)) {}

    // False: there is nothing to hear, and no end will be told.
    bool Play(const QString &cueSheet, const QString &cueName);
    void Stop();

private:
    Live *owner;
    std::function<void()> onEnd;
    QString sheet, cue; // what sounds
};
} // namespace Drov
