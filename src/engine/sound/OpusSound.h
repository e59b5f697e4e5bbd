#pragma once
// Decodes a cue of a sheet while it plays.
#include "engine/sound/CueSheet.h"
#include "engine/sound/Mixer.h"

struct OggOpusFile;

class OpusSound : public Sound {
public:
    // None without the sheet or the cue, or if it holds no Opus sound.
    static std::shared_ptr<Sound> Open(std::shared_ptr<const CueSheet> sheet, const QString &cue, bool loop);
    ~OpusSound() override;

protected:
    int Read(float *stereo, int frames) override;

private:
    static int ReadBytes(void *self, unsigned char *out, int size);
    static int Seek(void *self, long long offset, int from);
    static long long Tell(void *self);

    std::shared_ptr<const CueSheet> sheet; // a released sheet stays as long as a sound of it plays
    CueSheet::Part part;
    qint64 at = 0;
    OggOpusFile *file = nullptr;
    bool loop = false, doubted = false;
};
