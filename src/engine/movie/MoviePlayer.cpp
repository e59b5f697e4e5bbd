#include "engine/movie/MoviePlayer.h"

#include "engine/assets/Content.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/AppEvents.h"
#include "engine/core/FrameLoop.h"
#include "engine/movie/MovieDecoder.h"

#include <QVideoFrame>

MoviePlayer::MoviePlayer(QObject *parent) : Manager(parent) { SetUpdating(true); }

MoviePlayer::~MoviePlayer() { Release(); }

void MoviePlayer::SetData(const QByteArray &m)
{
    movie = m;
    if (!m.isEmpty()) file = TextAsset::PathOf(m);
}

void MoviePlayer::SetVolume(float v)
{
    volume = v;
    if (const auto sound = decoder ? decoder->Sound() : nullptr) sound->Volume = v;
}

void MoviePlayer::Start()
{
    Release();
    position = 0;
    skipped = 0;
    paused = pictured = false;
    if (sink) sink->setVideoFrame({}); // the last picture of the movie before
    decoder = std::make_unique<MovieDecoder>(movie);
    SetStatus(MovieStatus::Prep);
}

void MoviePlayer::Stop()
{
    Release();
    SetStatus(MovieStatus::Stop);
}

void MoviePlayer::Pause(bool on)
{
    paused = on;
    if (const auto sound = decoder ? decoder->Sound() : nullptr) sound->Paused = on;
}

void MoviePlayer::SetStatus(MovieStatus now)
{
    if (now == MovieStatus::Error) Content::Get().Doubt(file);
    if (std::exchange(status, now) != now) OnStatusChange(now);
}

void MoviePlayer::Release()
{
    if (const auto sound = decoder ? decoder->Sound() : nullptr) sound->Stopped = true;
    decoder.reset();
}

bool MoviePlayer::IsReadyFor(double seconds) const { return !decoder || decoder->Reaches(position + seconds); }

void MoviePlayer::OnUpdate()
{
    const double step = std::min(FrameLoop::Get().RealTime() - updated, 1 / 3.); // after a pause it goes on where it was
    updated = FrameLoop::Get().RealTime();
    if (!decoder) return;
    if (status == MovieStatus::Prep) {
        if (decoder->Now() == MovieDecoder::State::Opening) return;
        if (decoder->Now() == MovieDecoder::State::Broken && decoder->Empty()) {
            Release();
            SetStatus(MovieStatus::Error);
            return;
        }
        if (const auto sound = decoder->Sound()) {
            sound->Volume = volume;
            sound->Paused = paused;
            Mixer::Get().Add(sound);
        }
        SetStatus(MovieStatus::Playing);
    } else if (!paused && !AppEvents::Get().IsPaused()) {
        position += step;
    }
    if (decoder) Advance();
}

void MoviePlayer::Advance()
{
    // Sound sets the time, as the ear notices more; between its blocks the frames do.
    const auto sound = decoder->Sound();
    if (sound && sound->Now == Sound::State::Playing && !paused) {
        const double error = sound->Heard() - Mixer::Get().Latency - position;
        position += std::abs(error) > 0.1 ? error : error * 0.05;
    }
    QVideoFrame picture;
    if (decoder->Take(position, picture) && sink) {
        sink->setVideoFrame(picture);
        if (!std::exchange(pictured, true)) OnFirstPicture();
        if (!decoder) return; // it was stopped there
    }
    skipped = decoder->Skipped();

    const auto state = decoder->Now();
    const bool soundOver = !sound || sound->Now != Sound::State::Playing;
    if (state == MovieDecoder::State::Opening || state == MovieDecoder::State::Running) return;
    if (!decoder->Empty() || position < decoder->Length() || !soundOver) return;
    Release();
    SetStatus(state == MovieDecoder::State::Finished ? MovieStatus::PlayEnd : MovieStatus::Error);
}

#include "moc_MoviePlayer.cpp"
