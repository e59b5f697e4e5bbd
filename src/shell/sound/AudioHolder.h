#pragma once
// One cue sheet that is loaded or being loaded, with those who use it and the workers that play its cues.
#include "common/Enums.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/Objects.h"
#include "engine/sound/CueSheet.h"

#include <QHash>

namespace Drov {
class QmwAtomWorker;

// "BGM" and "BGM.csq" become "BGM.csq.bytes".
QString FixCueSheetName(const QString &cueSheet);
// What events call the sheet: "BGM".
QString PlainCueSheetName(QString cueSheet);

class AudioHolder : public Manager {
    Q_OBJECT
public:
    enum class ContentType { None = 0, Local = 1, Addressable = 2 };
    enum class Status {
        None = -1,
        LoadingAssetBundle = 1,
        DataAssignedToQmw = 2,
        LoadingAssetBundleLoadFailed = -2,
        DataAssignToQmwFailed = -3,
        Destroyed = -10
    };
    using Manager::Manager;

    Status LoadStatus = Status::None;
    QString CueSheet;
    ContentType CsqContentType = ContentType::None;
    QString StreamingAssetPath;
    std::shared_ptr<const ::CueSheet> CsqObject;
    bool IsGlobal = false;
    bool DecryptFile = true;
    Enums::SoundType SoundType = Enums::SoundType::None;

    void AddScreen(Live *screen);
    void RemoveScreen(const Live *screen);
    bool HasNoUsage() const;
    QStringList GetCueNames() const { return CsqObject ? CsqObject->CueNames() : QStringList(); }
    std::vector<CueInfo> GetCueInfos() const { return CsqObject ? CsqObject->Cues() : std::vector<CueInfo>(); }

#ifndef Q_MOC_RUN
    Task LoadDataFromAssetBundle();
#endif
    // `claim` is asked for a worker if none is bound to the cue.
    void Play(const QString &cueName, bool loop, float modifier, const std::function<QmwAtomWorker *()> &claim);
    void Pause(const QString &cueName);
    void Resume(const QString &cueName);
    void Stop(const QString &cueName);
    void StopAll();
    void PrepareToBeDestroy();

private:
    void CheckForFinishedPlayingWorker(QmwAtomWorker *worker);
    void RemoveDyingWorker(QmwAtomWorker *worker);
    void Unbind(const QmwAtomWorker *worker);

    std::vector<Ref<Live>> inUseScreens;
    TextAsset textAsset;
    QHash<QString, QmwAtomWorker *> cueNameAndWorkerDict;
};

// One cue sheet to load.
struct PreloadJob {
    PreloadJob(const QString &cueSheet, Enums::SoundType soundType = Enums::SoundType::None, bool decryptFile = true,
               AudioHolder::ContentType contentType = AudioHolder::ContentType::Addressable, const QString &streamingAssetPath = {})
        : CueSheet(FixCueSheetName(cueSheet)), SoundType(soundType), DecryptFile(decryptFile), CsqContentType(contentType),
          StreamingAssetPath(streamingAssetPath)
    {
    }
    QString CueSheet;
    Enums::SoundType SoundType;
    bool DecryptFile;
    AudioHolder::ContentType CsqContentType;
    QString StreamingAssetPath;
};

} // namespace Drov
