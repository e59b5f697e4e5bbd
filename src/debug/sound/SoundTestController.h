#pragma once
// Lists every cue of every cue sheet and plays them. The screen's own music is silent as long as it is open.
#include "common/Enums.h"
#include "engine/core/Objects.h"

#include <QStringList>
#include <optional>

namespace Drov {
class SoundTestController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList cueSheets MEMBER cueSheets NOTIFY changed) // what may be chosen
    Q_PROPERTY(QStringList cues MEMBER cues NOTIFY changed)           // of the sheet that was shown last
    Q_PROPERTY(QString playing READ Playing NOTIFY changed)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed) // off while a sheet loads
public:
    struct SoundInfo {
        Enums::SoundType SoundType;
        bool IsLocalAsset;
        QString AssetName;
    };
    explicit SoundTestController(QQuickItem *parent = nullptr) : GameItem(parent) {}

    Q_INVOKABLE void ShowCueSheet(const QString &name);
    Q_INVOKABLE void PlayCue(const QString &cue);
    Q_INVOKABLE void Close();
    QString Playing() const { return playingSound ? playingSound->second : QString(); }

signals:
    void changed();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void StopCue();

    std::vector<SoundInfo> assets;
    QStringList cueSheets, cues;
    QString shownSheet;
    std::optional<std::pair<QString, QString>> playingSound;
    bool ready = true;
};
} // namespace Drov
