/*
 * Loads one cue sheet, from a packaged file or through the asset manager, and plays its cues on
 * workers it gets from the caller. LoadDataFromAssetBundle fills CsqObject and leaves the outcome
 * in LoadStatus. Play binds a worker to a cue name, and Pause, Resume and Stop reach it by that
 * name until it finishes or dies. The screens that use the sheet are tracked separately, and
 * PrepareToBeDestroy gives up workers, sheet and asset together.
 */
#include "shell/sound/AudioHolder.h"

#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"
#include "shell/assets/AASManager.h"
#include "shell/sound/QmwAtomWorker.h"
#include "shell/sound/SoundManager.h"

namespace Drov {
static const QString Ending = QStringLiteral(".csq.bytes");

QString FixCueSheetName(const QString &cueSheet)
{
    if (cueSheet.endsWith(Ending)) return cueSheet;
    return cueSheet + (cueSheet.endsWith(QStringLiteral(".csq")) ? QStringLiteral(".bytes") : Ending);
}

QString PlainCueSheetName(QString cueSheet) { return cueSheet.remove(Ending); }

void AudioHolder::AddScreen(Live *screen)
{
    // Removing first keeps a screen from being listed twice, and clears out users that no longer
    // exist.
    RemoveScreen(screen);
    inUseScreens.emplace_back(screen);
}

void AudioHolder::RemoveScreen(const Live *screen)
{
    std::erase_if(inUseScreens, [&](const Ref<Live> &user) { return !user || user.Get() == screen; });
}

bool AudioHolder::HasNoUsage() const
{
    // Users that are gone but still listed do not count, and a global sheet is never reported as
    // unused.
    return !IsGlobal && std::none_of(inUseScreens.begin(), inUseScreens.end(), [](const Ref<Live> &user) { return bool(user); });
}

Task AudioHolder::LoadDataFromAssetBundle()
{
    // Only a new or failed holder loads. A call during a running load returns at once without
    // waiting for it, and a destroyed holder stays destroyed.
    if (LoadStatus != Status::None && LoadStatus != Status::LoadingAssetBundleLoadFailed && LoadStatus != Status::DataAssignToQmwFailed)
        co_return;
    // Set before the first wait, so that a second call meanwhile turns back at the check above.
    LoadStatus = Status::LoadingAssetBundle;
    const quint64 decyptionKey = DecryptFile ? GlobalVariables::QmwAtomDecryptionKey : 0;
    // A story may have brought the same sheet already; it is shared then.
    CsqObject = CueSheets::Find(CueSheet);
    if (!CsqObject && CsqContentType == ContentType::Local) {
        CsqObject = CueSheets::RegisterFile(CueSheet, Packaged::Path(StreamingAssetPath + QLatin1Char('/') + CueSheet), decyptionKey);
    } else if (!CsqObject) {
        const QString group = SoundManager::SoundTypeToGroupDict.value(SoundType);
        if (auto *assets = AtlasManagement::AASManager::Instance())
            textAsset = co_await assets->LoadAssetCoroutine<TextAsset>(group, CueSheet);
        // Also reached when there is no asset manager; the status set here permits another try.
        if (!textAsset) {
            LoadStatus = Status::LoadingAssetBundleLoadFailed;
            co_return;
        }
        CsqObject = CueSheets::Register(CueSheet, textAsset.Bytes(), decyptionKey);
    }
    LoadStatus = CsqObject ? Status::DataAssignedToQmw : Status::DataAssignToQmwFailed;
}

void AudioHolder::Play(const QString &cueName, bool loop, float modifier, const std::function<QmwAtomWorker *()> &claim)
{
    QmwAtomWorker *worker = cueNameAndWorkerDict.value(cueName);
    // A cue that already has a worker plays on it again, so a cue name holds at most one worker
    // here.
    if (!worker) {
        worker = claim();
        if (!worker) return;
        cueNameAndWorkerDict.insert(cueName, worker);
        worker->OnFinishedPlaying.Add(this, [this](QmwAtomWorker *w) { CheckForFinishedPlayingWorker(w); });
        worker->OnClassWorkerToBeDestroy.Add(this, [this](QmwAtomWorker *w) { RemoveDyingWorker(w); });
    }
    worker->Play(CueSheet, cueName, SoundType, loop, modifier);
}

void AudioHolder::Pause(const QString &cueName)
{
    if (auto *worker = cueNameAndWorkerDict.value(cueName)) worker->Pause();
}

void AudioHolder::Resume(const QString &cueName)
{
    if (auto *worker = cueNameAndWorkerDict.value(cueName)) worker->Resume();
}

void AudioHolder::Stop(const QString &cueName)
{
    if (auto *worker = cueNameAndWorkerDict.value(cueName)) worker->Stop();
}

void AudioHolder::StopAll()
{
    for (auto *worker : std::as_const(cueNameAndWorkerDict)) worker->Stop();
}

void AudioHolder::PrepareToBeDestroy()
{
    StopAll();
    cueNameAndWorkerDict.clear();
    CsqObject.reset();
    // The asset is empty for a local sheet or one that was already registered, and then there is
    // nothing to unload.
    if (auto *assets = AtlasManagement::AASManager::Instance(); assets && textAsset) assets->UnloadAsset(textAsset);
    textAsset = {};
    LoadStatus = Status::Destroyed;
    Destroy();
}

void AudioHolder::CheckForFinishedPlayingWorker(QmwAtomWorker *worker)
{
    worker->OnFinishedPlaying.Remove(this);
    Unbind(worker);
}

void AudioHolder::RemoveDyingWorker(QmwAtomWorker *worker)
{
    worker->OnClassWorkerToBeDestroy.Remove(this);
    Unbind(worker);
}

void AudioHolder::Unbind(const QmwAtomWorker *worker)
{
    // Searched by value, because the events name the worker and not its cue.
    cueNameAndWorkerDict.removeIf([&](auto bound) { return bound.value() == worker; });
}

} // namespace Drov

#include "moc_AudioHolder.cpp"
