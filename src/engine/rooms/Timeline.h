#pragma once
// Long motions, played by frame. A timeline has named tracks that move an object and its joints, switch it on and off, or
// change its face; a director binds them to objects and plays them.
#include <QMetaProperty>
#include <QPointer>
#include <QVariant>
#include <QVector3D>

#include <functional>
#include <memory>
#include <vector>

struct TimelineAsset {
    enum class Kind { Place, Switch, Text };
    struct Channel {
        QString node; // empty: the bound object itself
        QByteArray property;
        Kind kind;
        std::vector<float> frames;
        std::vector<QVector3D> places; // switches keep theirs in x
        std::vector<QString> texts;
    };
    struct Track {
        QString name;
        std::vector<Channel> channels;
    };
    float frameRate = 30;
    int frames = 0;
    std::vector<Track> tracks;
    std::vector<double> markers; // seconds; each is told once when the play head reaches it

    // Any thread. None if it is not one; a track or key that makes no sense is left out.
    static std::shared_ptr<TimelineAsset> Read(const QByteArray &json);
    double At(float frame) const { return double(frame / frameRate); }
    void DeleteMarkers() { markers.clear(); }
    void AddMarker(double seconds) { markers.push_back(seconds); }
};

class PlayableDirector {
public:
    std::shared_ptr<TimelineAsset> playableAsset;
    std::function<void()> OnNotify; // a marker was reached; one at or behind the head counts as reached

    // The first track of exactly this name moves `object` from now on. False: there is none.
    bool SetGenericBinding(const QString &track, QObject *object);

    void Play() { playing = playableAsset != nullptr; }
    void Stop() { playing = false; }
    bool IsPlaying() const { return playing; }
    double Time() const { return time; }
    void SetTime(double seconds) { time = seconds; }
    // Moves on, tells markers, and puts everything in its place. `visibly` false: nobody would see it yet.
    void Update(double seconds, bool visibly = true);
    void Evaluate();

private:
    struct Bound {
        const TimelineAsset::Channel *channel;
        std::shared_ptr<TimelineAsset> owner;
        QPointer<QObject> object;
        QMetaProperty property;
        size_t at = 0;
        void Apply(float frame);
    };

    std::vector<Bound> channels;
    double time = 0;
    bool playing = false;
};
