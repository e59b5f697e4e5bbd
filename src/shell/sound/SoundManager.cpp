#include "shell/sound/SoundManager.h"

#include "engine/canvas/AnimatedButton.h"
#include "engine/core/FrameLoop.h"
#include "net/PlayerDataManager.h"
#include "shell/sound/SoundUtil.h"

#include <limits>

namespace Drov {

int SoundManager::WorkerCount = 0;
const QMap<Enums::SoundType, QString> SoundManager::SoundTypeToGroupDict{{Enums::SoundType::BGM, QStringLiteral("SDBGM")},
                                                                         {Enums::SoundType::SoundFX, QStringLiteral("SDSoundFX")},
                                                                         {Enums::SoundType::Environment, QStringLiteral("SDEnvironment")},
                                                                         {Enums::SoundType::Voice, QStringLiteral("SDVoices")}};

SoundManager::SoundManager(QObject *parent) : Manager(parent), Instanced(this)
{
    CreateDummySceneForMirel();
    AnimatedButton::PlaySe = [](int se) { SoundUtil::PlaySe(SoundUtil::SeType(se)); };
    PlayerDataManager::OnVolumesChanged.Add(this, [this] { UpdateVolumes(); });
    Start([this]() -> Task {
        while (true) {
            ManagePool();
            co_await Seconds(updateInterval);
        }
    });
}

void SoundManager::CreateDummySceneForMirel()
{
    DummyMirelChapterScreenBase = new MirelChapterScreenBase;
    DummyMirelChapterScreenBase->setParent(this);
    DummyMirelChapterScreenBase->SetActive(false);
    DummyMirelChapterScreenBase->setObjectName(QStringLiteral("DummyScreenForMirel"));
}

void SoundManager::Play(const QString &cueSheet, const QString &cueName, bool loop, float volumeModifier)
{
    if (auto *holder = AudioHolderDict.value(FixCueSheetName(cueSheet)))
        holder->Play(cueName, loop, volumeModifier, [this] { return FindReadyIdleWorker(); });
}

void SoundManager::Stop(const QString &cueSheet, const QString &cueName)
{
    if (auto *holder = AudioHolderDict.value(FixCueSheetName(cueSheet))) holder->Stop(cueName);
}

void SoundManager::Pause(const QString &cueSheet, const QString &cueName)
{
    if (auto *holder = AudioHolderDict.value(FixCueSheetName(cueSheet))) holder->Pause(cueName);
}

void SoundManager::Resume(const QString &cueSheet, const QString &cueName)
{
    if (auto *holder = AudioHolderDict.value(FixCueSheetName(cueSheet))) holder->Resume(cueName);
}

Task SoundManager::PreloadCueSheetsGlobalAudioCoroutine(Jobs jobs, Done done)
{
    return PreloadCueSheetsForScreenCoroutine(std::move(jobs), nullptr, std::move(done));
}

void SoundManager::PreloadCueSheetsForScreen(Jobs jobs, Live *screen, Done done)
{
    Start(
        [this, jobs = std::move(jobs), screen, done = std::move(done)] { return PreloadCueSheetsForScreenCoroutine(jobs, screen, done); });
}

// The loads belong to their holders: they go on when the screen that waits here is gone.
Task SoundManager::PreloadCueSheetsForScreenCoroutine(Jobs jobs, Live *screen, Done done)
{
    const bool global = !screen;
    const Ref<Live> user(screen);
    std::vector<Ref<AudioHolder>> waiting;
    for (const PreloadJob &job : jobs) waiting.emplace_back(Request(job, screen));
    while (std::any_of(waiting.begin(), waiting.end(),
                       [](const auto &holder) { return holder && holder->LoadStatus == AudioHolder::Status::LoadingAssetBundle; }))
        co_await EndOfFrame();
    if (done && (global || user)) done();
}

AudioHolder *SoundManager::Request(const PreloadJob &job, Live *screen)
{
    AudioHolder *known = AudioHolderDict.value(job.CueSheet, loading.value(job.CueSheet));
    if (known) {
        if (screen) known->AddScreen(screen);
        return known;
    }
    auto *holder = new AudioHolder(this);
    holder->CueSheet = job.CueSheet;
    holder->SoundType = job.SoundType;
    holder->DecryptFile = job.DecryptFile;
    holder->CsqContentType = job.CsqContentType;
    holder->StreamingAssetPath = job.StreamingAssetPath;
    holder->IsGlobal = !screen;
    if (screen) holder->AddScreen(screen);
    loading.insert(job.CueSheet, holder);
    holder->Start([this, holder]() -> Task {
        co_await holder->LoadDataFromAssetBundle();
        Loaded(holder);
    });
    return holder;
}

void SoundManager::Loaded(AudioHolder *holder)
{
    loading.remove(holder->CueSheet);
    // Whoever asked may have gone meanwhile.
    if (holder->LoadStatus == AudioHolder::Status::DataAssignedToQmw && !holder->HasNoUsage())
        AudioHolderDict.insert(holder->CueSheet, holder);
    else
        holder->PrepareToBeDestroy();
}

void SoundManager::OnScreenBeginUnload(Live *screen)
{
    for (AudioHolder *holder : std::as_const(loading)) holder->RemoveScreen(screen);
    for (auto entry = AudioHolderDict.begin(); entry != AudioHolderDict.end();) {
        AudioHolder *holder = *entry;
        if (!holder->IsGlobal) {
            holder->RemoveScreen(screen);
            if (holder->SoundType == Enums::SoundType::Voice) holder->StopAll();
        }
        if (holder->HasNoUsage()) {
            entry = AudioHolderDict.erase(entry);
            holder->PrepareToBeDestroy();
        } else {
            ++entry;
        }
    }
}

void SoundManager::UnloadAllCueSheets()
{
    for (AudioHolder *holder : std::exchange(AudioHolderDict, {})) holder->PrepareToBeDestroy();
}

void SoundManager::UpdateVolumes()
{
    for (auto &worker : qmwAtomWorkerHashSet) worker->AdjustVolume();
}

QStringList SoundManager::GetCueNames(const QString &cueSheet) const
{
    auto *holder = AudioHolderDict.value(FixCueSheetName(cueSheet));
    return holder ? holder->GetCueNames() : QStringList();
}

std::vector<CueInfo> SoundManager::GetCueInfo(const QString &cueSheet) const
{
    auto *holder = AudioHolderDict.value(FixCueSheetName(cueSheet));
    return holder ? holder->GetCueInfos() : std::vector<CueInfo>();
}

bool SoundManager::GetAudioHolder(const QString &cueSheet, AudioHolder *&holder) const
{
    holder = AudioHolderDict.value(cueSheet);
    return holder;
}

QmwAtomWorker *SoundManager::FindReadyIdleWorker()
{
    // One that is about to be retired is not handed out.
    const auto usable = [this](const auto &worker) {
        return worker->IsReady() && worker->TimeSinceLastActive() < keepAliveTimeOutInSec - 2 &&
               (MaxUsageCountPerChild == 0 || worker->UsageCount < MaxUsageCountPerChild);
    };
    auto &pool = qmwAtomWorkerHashSet;
    if (int(pool.size()) < maxQmwAtomSpawn && std::none_of(pool.begin(), pool.end(), usable)) AddWorker();
    const bool first = std::exchange(emptyWorkerFirstOrLastFlag, !emptyWorkerFirstOrLastFlag);
    if (first) {
        const auto found = std::find_if(pool.begin(), pool.end(), usable);
        return found == pool.end() ? nullptr : found->get();
    }
    const auto found = std::find_if(pool.rbegin(), pool.rend(), usable);
    return found == pool.rend() ? nullptr : found->get();
}

void SoundManager::AddWorker()
{
    if (WorkerCount == std::numeric_limits<int>::max()) WorkerCount = 0;
    auto worker = std::make_unique<QmwAtomWorker>(this, &atomSourcePool, ++WorkerCount);
    auto &pool = qmwAtomWorkerHashSet;
    const auto place = std::find_if(pool.begin(), pool.end(), [&](const auto &w) { return w->WorkerNumber > worker->WorkerNumber; });
    pool.insert(place, std::move(worker));
}

void SoundManager::ManagePool()
{
    auto &pool = qmwAtomWorkerHashSet;
    if (int(pool.size()) < std::min(minQmwAtomSpawn, maxQmwAtomSpawn)) AddWorker();
    // Listeners may play at once and so enlarge the pool.
    std::vector<QmwAtomWorker *> workers;
    for (auto &worker : pool) workers.push_back(worker.get());
    for (QmwAtomWorker *worker : workers) worker->Tick();
    for (int i = 0; i < std::min(minQmwAtomSpawn, int(pool.size())); ++i) pool[size_t(i)]->ForceKeepAliveActive();
    Retire([](const QmwAtomWorker &worker) { return worker.ReachsMaximumUsageCount(); });
    if (int(pool.size()) > minQmwAtomSpawn)
        Retire([this](const QmwAtomWorker &worker) { return worker.TimeSinceLastActive() > keepAliveTimeOutInSec; });
}

void SoundManager::Retire(const std::function<bool(const QmwAtomWorker &)> &which)
{
    auto &pool = qmwAtomWorkerHashSet;
    const auto found = std::find_if(pool.begin(), pool.end(), [&](const auto &worker) { return which(*worker); });
    if (found == pool.end()) return;
    (*found)->OnToBeDestroy();
    pool.erase(found);
}

} // namespace Drov

#include "moc_SoundManager.cpp"
