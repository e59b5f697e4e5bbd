#pragma once
// Every sound of the game is a cue of a cue sheet. The manager loads sheets, for the screens that asked or for good,
// and plays their cues on a pool of workers; volumes follow the player's settings while a sound plays.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "shell/sound/AudioHolder.h"
#include "shell/sound/QmwAtomWorker.h"

#include <QMap>
#include <QStringList>

namespace Drov {

// Owns cue sheets in place of a screen: the title's sounds, a story's sounds.
class MirelChapterScreenBase : public GameItem {
    Q_OBJECT
};

class SoundManager : public Manager, public Instanced<SoundManager> {
    Q_OBJECT
public:
    using AudioHolder = Drov::AudioHolder;
    using QmwAtomWorker = Drov::QmwAtomWorker;
    using PreloadJob = Drov::PreloadJob;
    using MirelChapterScreenBase = Drov::MirelChapterScreenBase;

    explicit SoundManager(QObject *parent = nullptr);

    // Nothing happens when the sheet is not loaded or no worker is free. A cue that still plays starts again.
    void Play(const QString &cueSheet, const QString &cueName, bool loop, float volumeModifier);
    void Stop(const QString &cueSheet, const QString &cueName);
    void Pause(const QString &cueSheet, const QString &cueName);
    void Resume(const QString &cueSheet, const QString &cueName);

#ifndef Q_MOC_RUN
    // A preload always completes; a sheet that could not be loaded stays silent. `screen` is who uses the sheets;
    // without one they stay until UnloadAllCueSheets.
    using Jobs = std::vector<PreloadJob>;
    using Done = std::function<void()>;
    void PreloadCueSheetsGlobalAudio(Jobs jobs, Done done = {}) { PreloadCueSheetsForScreen(std::move(jobs), nullptr, std::move(done)); }
    Task PreloadCueSheetsGlobalAudioCoroutine(Jobs jobs, Done done = {});
    void PreloadCueSheetsForScreen(Jobs jobs, Live *screen, Done done = {});
    Task PreloadCueSheetsForScreenCoroutine(Jobs jobs, Live *screen, Done done = {});

    // Cue sheet without its ending, cue, type.
    Event<QString, QString, Enums::SoundType> OnStartPlaying;
    Event<QString, QString, Enums::SoundType> OnStopPlaying;
#endif

    void OnScreenBeginUnload(Live *screen);
    void UnloadAllCueSheets();
    void UpdateVolumes();

    // Empty when the sheet is not loaded.
    QStringList GetCueNames(const QString &cueSheet) const;
    std::vector<CueInfo> GetCueInfo(const QString &cueSheet) const;
    // Takes the normalised name.
    bool GetAudioHolder(const QString &cueSheet, AudioHolder *&holder) const;
    static QString FixCueSheetName(const QString &cueSheet) { return Drov::FixCueSheetName(cueSheet); }
    static const QMap<Enums::SoundType, QString> SoundTypeToGroupDict;

    QMap<QString, AudioHolder *> AudioHolderDict; // ready sheets by normalised name
    MirelChapterScreenBase *DummyMirelChapterScreenBase = nullptr;

    // The pool
    static int WorkerCount;        // numbers the workers
    int MaxUsageCountPerChild = 0; // plays until a worker is replaced; 0 = no limit
    int minQmwAtomSpawn = 10;
    int maxQmwAtomSpawn = 30;
    int keepAliveTimeOutInSec = 60;
    float updateInterval = 0.5f;
    const auto &Workers() const { return qmwAtomWorkerHashSet; }

private:
    AudioHolder *Request(const PreloadJob &job, Live *screen);
    void Loaded(AudioHolder *holder);
    QmwAtomWorker *FindReadyIdleWorker();
    void AddWorker();
    void ManagePool();
    void Retire(const std::function<bool(const QmwAtomWorker &)> &which);
    void CreateDummySceneForMirel();

    QMap<QString, AudioHolder *> loading;
    QObject atomSourcePool;
    std::vector<std::unique_ptr<QmwAtomWorker>> qmwAtomWorkerHashSet; // by number of creation
    bool emptyWorkerFirstOrLastFlag = false;
};

} // namespace Drov
