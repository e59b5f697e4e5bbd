#pragma once
// Reads one movie that lies in memory: its pictures and its sound, each in order.
#include <QByteArray>
#include <QVideoFrame>
#ifndef Q_MOC_RUN
#include <atomic>
#include <deque>
#include <memory>
#include <vector>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
struct SwrContext;
struct SwsContext;

class MovieReader {
public:
    // `stop` ends a read that takes long.
    MovieReader(QByteArray movie, const std::atomic<bool> &stop);
    ~MovieReader();
    MovieReader(const MovieReader &) = delete;
    MovieReader &operator=(const MovieReader &) = delete;

    bool Open();
    bool HasSound() const { return sound.codec; }
    // False at the end.
    bool NextPicture(QVideoFrame &picture, double &at);
    // Adds some stereo samples at the mixer's rate.
    bool NextSound(std::vector<float> &samples);
    double Duration() const; // as the file tells it; 0 if it doesn't
    // Whether it has pictures and goes on to the end that it tells of, without decoding it. Any thread.
    static bool IsWhole(const QByteArray &movie);
    static constexpr double Tolerance = 0.5; // seconds between the last picture and that end

private:
    struct Stream {
        int index = -1;
        AVCodecContext *codec = nullptr;
        std::deque<AVPacket *> packets; // read while the other stream was looked for
        bool drained = false;
    };
    static int ReadBytes(void *self, unsigned char *out, int size);
    static int64_t Seek(void *self, int64_t offset, int from);
    bool OpenStream(Stream &stream, int type);
    bool NextPacket(Stream &stream);
    bool Decode(Stream &stream);
    bool ToPicture(QVideoFrame &picture);

    const QByteArray movie;
    const std::atomic<bool> &stop;
    qint64 at = 0;
    AVFormatContext *format = nullptr;
    Stream pictures, sound;
    AVFrame *frame = nullptr;
    AVPacket *packet = nullptr;
    SwrContext *resampler = nullptr;
    SwsContext *scaler = nullptr;
    bool soundBegun = false;
};
#endif
