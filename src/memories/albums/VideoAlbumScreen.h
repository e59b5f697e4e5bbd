#pragma once
// Each time he called her, to be seen again.
#include "common/TextByKey.h"
#include "memories/albums/AlbumPanel.h"
#include "shell/movie/PlayMoviePanel.h"

namespace Drov {
struct VideoAlbumModel {
    int mstId;
    QString assetName, description;
    bool isUnlock, isNew;
    int priority;
};

class VideoAlbumScreen : public Drov::AlbumPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // id, title, unlocked, fresh, nth
    Q_PROPERTY(Drov::PlayMoviePanel *playMoviePanel MEMBER playMoviePanel)
public:
    struct TextHolder {
        static inline const TextByKey BrokenText{u"10-1-1VideoBroken-text"};
    };

    using AlbumPanel::AlbumPanel;
    TaskOf<bool> Load(int) override;
    Q_INVOKABLE void Play(int id);
    bool GoBack() override; // a film ends first

    RowModel *Rows() { return &messageList; }

private:
    Task Show(VideoAlbumModel &model);

    std::vector<VideoAlbumModel> videoModels;
    RowModel messageList;
    PlayMoviePanel *playMoviePanel = nullptr;
    TaskHandle showing;
};
} // namespace Drov
