#include "engine/movie/MovieDecoder.h"

#include "engine/movie/MovieReader.h"

#include <algorithm>

int MovieSound::Read(float *stereo, int frames)
{
    const std::lock_guard guard(lock);
    const auto there = [this] { return qint64(samples.size() - first) / 2; };
    const qint64 leftOut = std::min(late, there());
    late -= leftOut;
    first += size_t(2 * leftOut);
    const qint64 count = std::min<qint64>(frames, there());
    std::copy_n(samples.begin() + qint64(first), 2 * count, stereo);
    first += size_t(2 * count);
    if (first > 2 * size_t(Mixer::Rate)) {
        samples.erase(samples.begin(), samples.begin() + qint64(first));
        first = 0;
    }
    if (complete && count < frames) {
        heard += count;
        return int(count);
    }
    std::fill(stereo + 2 * count, stereo + 2 * frames, 0.f);
    late += frames - count;
    heard += frames;
    return frames;
}

MovieDecoder::MovieDecoder(QByteArray m) : movie(std::move(m)), thread([this] { Run(); }) {}

MovieDecoder::~MovieDecoder()
{
    {
        const std::lock_guard guard(lock);
        ending = true;
    }
    room.notify_all();
    thread.join();
}

std::shared_ptr<MovieSound> MovieDecoder::Sound() const
{
    const std::lock_guard guard(lock);
    return sound;
}

bool MovieDecoder::Take(double seconds, QVideoFrame &picture)
{
    int due = 0;
    {
        const std::lock_guard guard(lock);
        for (; !pictures.empty() && pictures.front().at <= seconds; ++due) {
            picture = std::move(pictures.front().frame);
            pictures.pop_front();
        }
    }
    if (!due) return false;
    skipped += due - 1;
    room.notify_all();
    return true;
}

bool MovieDecoder::Empty() const
{
    const std::lock_guard guard(lock);
    return pictures.empty();
}

bool MovieDecoder::Reaches(double seconds) const
{
    if (state != State::Running) return state != State::Opening;
    const std::lock_guard guard(lock);
    if (morePictures && (pictures.empty() || pictures.back().at < seconds)) return false;
    if (!sound) return morePictures; // else it is about to finish
    const std::lock_guard own(sound->lock);
    if (sound->complete) return morePictures;
    return sound->Heard() + double(sound->samples.size() - sound->first) / (2 * Mixer::Rate) >= seconds;
}

bool MovieDecoder::WantsSound() const
{
    const std::lock_guard guard(sound->lock);
    return !sound->complete && sound->samples.size() - sound->first < MostSamples;
}

void MovieDecoder::Run()
{
    MovieReader reader(movie, ending);
    if (movie.isEmpty() || !reader.Open()) {
        state = State::Broken;
        return;
    }
    if (reader.HasSound()) {
        const std::lock_guard guard(lock);
        sound = std::make_shared<MovieSound>();
    }
    double last = 0, step = 0, soundLength = 0;
    std::vector<float> samples;
    while (!ending && (morePictures || (sound && !sound->complete))) {
        // Sound first: a late picture is seen less than a gap is heard.
        if (sound && WantsSound()) {
            samples.clear();
            const bool more = reader.NextSound(samples);
            soundLength += double(samples.size() / 2) / Mixer::Rate;
            const std::lock_guard guard(sound->lock);
            sound->samples.insert(sound->samples.end(), samples.begin(), samples.end());
            sound->complete = !more;
            continue;
        }
        {
            std::unique_lock guard(lock);
            if (!morePictures || pictures.size() >= MostPictures) {
                state = State::Running;
                room.wait_for(guard, std::chrono::milliseconds(50)); // the mixer takes sound without telling
                continue;
            }
        }
        Picture picture;
        morePictures = reader.NextPicture(picture.frame, picture.at);
        if (!morePictures) continue;
        if (picture.at > last) step = picture.at - last;
        last = picture.at;
        length = last + step;
        const std::lock_guard guard(lock);
        pictures.push_back(std::move(picture));
    }
    // A file that was cut off just stops, without an error.
    const double end = std::max(length.load(), soundLength) + MovieReader::Tolerance;
    state = length > 0 && end >= reader.Duration() ? State::Finished : State::Broken;
}
