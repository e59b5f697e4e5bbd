#include "engine/sound/OpusSound.h"

#include <algorithm>
#include <cstdio>
#include <opusfile.h>

std::shared_ptr<Sound> OpusSound::Open(std::shared_ptr<const CueSheet> sheet, const QString &cue, bool loop)
{
    const auto part = sheet ? sheet->Find(cue) : CueSheet::Part();
    if (!part.size) {
        if (sheet) sheet->Doubt(); // its name may be what was spoilt
        return nullptr;
    }
    auto sound = std::make_shared<OpusSound>();
    sound->sheet = std::move(sheet);
    sound->part = part;
    sound->loop = loop;
    const OpusFileCallbacks access{ReadBytes, [](void *self, opus_int64 offset, int from) { return Seek(self, offset, from); },
                                   [](void *self) { return opus_int64(Tell(self)); }, nullptr};
    sound->file = op_open_callbacks(sound.get(), &access, nullptr, 0, nullptr);
    if (sound->file) return sound;
    sound->sheet->Doubt();
    return nullptr;
}

OpusSound::~OpusSound()
{
    if (file) op_free(file);
}

int OpusSound::Read(float *stereo, int frames)
{
    int got = 0;
    for (bool rewound = false; got < frames;) {
        const int count = op_read_float_stereo(file, stereo + 2 * got, 2 * (frames - got));
        if (count < 0 && !std::exchange(doubted, true)) sheet->Doubt();
        if (count == OP_HOLE) continue;
        if (count < 0) return -1;
        got += count;
        if (count > 0)
            rewound = false;
        else if (!loop)
            break;
        else if (rewound || op_pcm_seek(file, 0)) // nothing between start and end
            return -1;
        else
            rewound = true;
    }
    return got;
}

int OpusSound::ReadBytes(void *self, unsigned char *out, int size)
{
    auto *sound = static_cast<OpusSound *>(self);
    const qint64 count = std::min<qint64>(size, sound->part.size - sound->at);
    sound->sheet->Read(sound->part.offset + sound->at, count, reinterpret_cast<char *>(out));
    sound->at += count;
    return int(count);
}

int OpusSound::Seek(void *self, long long offset, int from)
{
    auto *sound = static_cast<OpusSound *>(self);
    const qint64 to = offset + (from == SEEK_SET ? 0 : from == SEEK_CUR ? sound->at : sound->part.size);
    if (to < 0 || to > sound->part.size) return -1;
    sound->at = to;
    return 0;
}

long long OpusSound::Tell(void *self) { return static_cast<OpusSound *>(self)->at; }
