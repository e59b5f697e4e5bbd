#pragma once
// Decodes a movie from bytes on a thread of its own, a little ahead of the time it is shown: pictures into a short
// queue, sound into the mixer.
#include "engine/sound/Mixer.h"

#include <QByteArray>
#include <QVideoFrame>
#ifndef Q_MOC_RUN
#include <condition_variable>
#include <deque>
#include <thread>

// The sound of a movie as far as it has been decoded. It is silent while the decoder is behind, and then leaves out
// what came too late.
class MovieSound : public Sound {
public:
    double Heard() const { return double(heard) / Mixer::Rate; } // seconds taken away by the mixer

protected:
    int Read(float *stereo, int frames) override;

private:
    friend class MovieDecoder;
    mutable std::mutex lock;
    std::vector<float> samples; // interleaved; those before `first` have been heard
    size_t first = 0;
    qint64 late = 0; // frames of silence given out in place of sound
    bool complete = false;
    std::atomic<qint64> heard{0};
};

class MovieDecoder {
public:
    enum class State { Opening, Running, Finished, Broken };

    explicit MovieDecoder(QByteArray movie);
    ~MovieDecoder();
    MovieDecoder(const MovieDecoder &) = delete;
    MovieDecoder &operator=(const MovieDecoder &) = delete;

    // Opening until enough is decoded to begin. Finished or Broken: nothing more will come; what is in the queue is still good.
    State Now() const { return state; }
    // The newest picture that is due. False if there is none that was not taken before.
    bool Take(double seconds, QVideoFrame &picture);
    bool Empty() const;
    // Whether everything up to this moment is decoded, or nothing more will come.
    bool Reaches(double seconds) const;
    int Skipped() const { return skipped; }    // pictures that came too late to be shown
    double Length() const { return length; }   // up to the end of the last picture decoded
    std::shared_ptr<MovieSound> Sound() const; // none in a silent movie

private:
    struct Picture {
        double at;
        QVideoFrame frame;
    };
    static constexpr size_t MostPictures = 8;
    static constexpr size_t MostSamples = size_t(Mixer::Rate); // half a second

    void Run();
    bool WantsSound() const;

    const QByteArray movie;
    mutable std::mutex lock; // guards the queue and who `sound` is
    std::condition_variable room;
    std::deque<Picture> pictures;
    std::shared_ptr<MovieSound> sound;
    std::atomic<State> state{State::Opening};
    std::atomic<bool> morePictures{true};
    std::atomic<double> length{0};
    std::atomic<bool> ending{false};
    int skipped = 0;
    std::thread thread;
};
#endif
