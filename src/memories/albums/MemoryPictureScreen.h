#pragma once
// Their photo book: the stills of the stories, each in the frame of its kind. One of them may lie open, with what he says to it.
#include "masterdata/rules/AlbumRules.h"
#include "memories/albums/AlbumPanel.h"

namespace Drov {
struct MemoryPictureModel {
    int mstId;
    QString thumbnailName, stillName, cueName, description;
    MemoryPictureType type;
    AlbumRules::StillLook look;
    bool isUnlock, isNew;
    int priority;
};

class MemoryPictureScreen : public Drov::AlbumPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // id, title, picture, frame, icon, voiced, unlocked, fresh, nth
    Q_PROPERTY(int tab READ Tab NOTIFY changed)
    Q_PROPERTY(QString viewing MEMBER viewing NOTIFY changed) // "<group>/<name>" of the still that lies open
public:
    using AlbumPanel::AlbumPanel;
    TaskOf<bool> Load(int) override;
    Q_INVOKABLE void ShowTab(int type);
    Q_INVOKABLE void View(int id);
    Q_INVOKABLE void CloseStill();
    bool GoBack() override; // an open still closes first

    RowModel *Rows() { return &pictureList; }
    int Tab() const { return int(tab); }

private:
    void OnDisable() override;

    std::vector<MemoryPictureModel> pictureModels;
    RowModel pictureList;
    MemoryPictureType tab = MemoryPictureType::Main;
    QString viewing;
};
} // namespace Drov
