#pragma once
// The music of each screen, by a table: template name, cue sheet, and a cue for each boyfriend. Screens with the same
// tune share it without a break, and on screens that ask for it the music makes room for voices.
#include "common/Enums.h"
#include "engine/core/Objects.h"
#include "shell/screens/ScreenBase.h"

#include <QStringList>
#include <optional>

namespace Drov {

class ScreenBGMPlayer : public Manager, public Instanced<ScreenBGMPlayer> {
    Q_OBJECT
public:
    struct CSVLine {
        static constexpr int existBoyNum = 2;
        static constexpr int offsetCsvIndex = 4;
        QString ScreenName;
        QString ScreenPrefabName;
        QString CueSheet;
        QStringList CueNames; // by boyfriend

        QString CueName() const; // of the selected boyfriend
        QString ToString() const;
    };

    explicit ScreenBGMPlayer(QObject *parent = nullptr);

    void Init();
#ifndef Q_MOC_RUN
    Task LoadRemoteAsset();
#endif
    // Not as auto-play, the tune always starts again.
    void Play(bool fromAutoPlay);
    void Pause();
    void Resume();
    void Stop();
    void OnScreenShown(ScreenBase *screen, const QString &note);
    void ChangeScreen(ScreenBase *screen);
    void OnStartPlaying(const QString &cueSheet, const QString &cueName, Enums::SoundType type);
    void OnStopPlaying(const QString &cueSheet, const QString &cueName, Enums::SoundType type);

    QByteArray beforeAasInitBGMCsv; // the table that came with the app
    bool IsBGMPlaying() const { return isBGMPlaying; }

protected:
    void OnStart() override;

private:
    void LoadLocalAsset() { LoadAsset(beforeAasInitBGMCsv); }
    void LoadAsset(const QByteArray &text);

    std::vector<CSVLine> csvLineList;
    std::optional<CSVLine> csvLineForCurrentScreen;
    QString playingCueName;
    bool isBGMPlaying = false;
    QString previousCueSheet;
    QString previousCueName;
    bool autoPause = false;
    std::optional<bool> debugMuteBGM;
    QStringList currentPlayingVoiceList; // each voice once, however often it was started
};

} // namespace Drov
