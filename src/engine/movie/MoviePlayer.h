#pragma once
// Plays a movie from bytes: pictures into a video sink, sound through the mixer. Whatever happens, a movie that was
// started ends once, as PlayEnd or Error, unless it is stopped before.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"

#include <QPointer>
#include <QVideoSink>

class MovieDecoder;

enum class MovieStatus { Stop, Dechead, WaitPrep, Prep, Ready, Playing, PlayEnd, Error, StopProcessing, ReadyForRendering };

class MoviePlayer : public Manager {
    Q_OBJECT
public:
    explicit MoviePlayer(QObject *parent = nullptr);
    ~MoviePlayer() override;

    // The movie for the next start. One that plays keeps its share of the bytes.
    void SetData(const QByteArray &m);
    void SetSink(QVideoSink *s) { sink = s; }
    void Start();
    void Stop();
    void Pause(bool on);
    bool Paused() const { return paused; }
    void SetVolume(float v);

    MovieStatus Status() const { return status; }
    qint64 Time() const { return qint64(position * 1000); } // milliseconds
    int SkippedPictures() const { return skipped; }
    // Whether it could play on for so long without its decoder, which works in its own time.
    bool IsReadyFor(double seconds) const;
#ifndef Q_MOC_RUN
    Event<MovieStatus> OnStatusChange;
    Event<> OnFirstPicture; // of each start
#endif
    void OnUpdate() override;

private:
    void SetStatus(MovieStatus now);
    void Release();
    void Advance();

    QByteArray movie;
    QString file; // that it came from, if it was downloaded
    QPointer<QVideoSink> sink;
    std::unique_ptr<MovieDecoder> decoder;
    MovieStatus status = MovieStatus::Stop;
    double position = 0;
    double updated = 0; // real time of the last frame
    float volume = 1;
    bool paused = false, pictured = false;
    int skipped = 0;
};
