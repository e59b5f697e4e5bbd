#pragma once
// What the albums share: his voice, the music that makes room for it, and the word to the server about what she has seen.
#include "engine/canvas/RowModel.h"
#include "memories/MemoryPanel.h"
#include "memories/albums/AlbumVoice.h"
#include "net/Endpoint.h"

namespace Drov {
class AlbumPanel : public Drov::MemoryPanel {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(int playing MEMBER playingVoice NOTIFY changed) // the row that he speaks for; 0: none
public:
    using MemoryPanel::MemoryPanel;

signals:
    void changed();

protected:
    // Ends in any case; what could not be loaded stays silent.
    Task LoadVoices(QStringList cueSheets);
    // Whether he speaks now. The row that he speaks for already is only stopped.
    bool PlayVoice(int row, const QString &cueSheet, const QString &cueName);
    void StopPlayingVoice();
    // What each album shows of an entry.
    template<class Model> static RowModel::Row RowOf(const Model &model, qsizetype nth)
    {
        return {QString::number(model.mstId),
                {{QStringLiteral("id"), model.mstId},
                 {QStringLiteral("title"), model.description},
                 {QStringLiteral("unlocked"), model.isUnlock},
                 {QStringLiteral("fresh"), model.isNew},
                 {QStringLiteral("nth"), nth}}};
    }
    // Goes on when she leaves the album at once: what she has seen must not be new again there.
    template<class Request> static void Report(int32_t Request::*field, int id)
    {
        Api::ApiManager::Instance()->Start([=]() -> Task {
            Api::Endpoint<Request> call;
            call.Request.*field = id;
            call.Quiet = true;
            co_await call.Connect();
        });
    }
    void OnEnable() override;
    void OnDisable() override;

    bool hushesMusic = false; // while it shows

private:
    void OnVoiceEnd();
    void SetMusic(bool on);

    AlbumVoice voice{this, [this] { OnVoiceEnd(); }};
    int playingVoice = 0;
    bool silenced = false;
};
} // namespace Drov
