#pragma once
// What the albums share: his voice, and the music that makes room for it.
#include "engine/canvas/RowModel.h"
#include "memories/MemoryPanel.h"
#include "memories/albums/AlbumVoice.h"

namespace Drov {
class AlbumPanel : public Drov::MemoryPanel {
    Q_OBJECT
    QML_ANONYMOUS
public:
    using MemoryPanel::MemoryPanel;

signals:
    void changed();

protected:
    // Ends in any case; what could not be loaded stays silent.
    Task LoadVoices(QStringList cueSheets);
    void OnEnable() override;
    void OnDisable() override;

    AlbumVoice voice{this, [this] { OnVoiceEnd(); }};
    bool hushesMusic = false; // while it shows

private:
    virtual void OnVoiceEnd() {}
    void SetMusic(bool on);

    bool silenced = false;
};
} // namespace Drov
