#pragma once
// One place of the pool: a playback source that is used again and again.
#include "common/Enums.h"
#include "engine/core/Event.h"
#include "engine/sound/SoundSource.h"

#include <QObject>

namespace Drov {
class SoundManager;

#ifndef Q_MOC_RUN
class QmwAtomWorker {
public:
    QmwAtomWorker(SoundManager *manager, QObject *atomSourcePool, int number);

    double LastActiveTime = 0; // game time
    int WorkerNumber;
    Event<SoundStatus> OnStatusChange;
    Event<QmwAtomWorker *, QString, QString> OnWorkerTakeOverFrom; // what it played before, when that was another cue
    Event<QmwAtomWorker *, QString, QString> OnWorkerTakeOverTo;
    Event<QmwAtomWorker *> OnFinishedPlaying;
    Event<QmwAtomWorker *> OnClassWorkerToBeDestroy;
    QString CueSheet;
    QString CueName;
    Enums::SoundType SoundType = Enums::SoundType::None;
    float VolModifier = 1;
    int UsageCount = 0;
    std::unique_ptr<QObject> AtomSourceGameObj; // carries the name that tells what the worker does

    void Play(const QString &cueSheet, const QString &cueName, Enums::SoundType type, bool loop, float modifier);
    // These three act only while it sounds or is paused.
    void Stop();
    void Pause();
    void Resume();
    void AdjustVolume();

    bool IsReady() const { return !beginPlaying && !atomSource.Busy(); }
    double TimeSinceLastActive() const;
    bool ReachsMaximumUsageCount() const;
    void ForceKeepAliveActive();
    void UpdateName();
    void OnToBeDestroy();
    // What happened since the last time. However short a play was, its end is told here, and told once.
    void Tick();
    const SoundSource &Source() const { return atomSource; }

private:
    SoundManager *manager;
    SoundStatus lastStatus = SoundStatus::Stop;
    bool beginPlaying = false; // from the start of a play until its end was told
    SoundSource atomSource;
};
#endif

} // namespace Drov
