#pragma once
// Tapes with his voice: what he has said to her, and what he gave her.
#include "masterdata/rules/AlbumRules.h"
#include "memories/albums/AlbumPanel.h"

namespace Drov {
struct MessageAlbumModel {
    int mstId;
    QString cueSheet, cueName, description;
    MessageAlbumType type;
    bool isUnlock, isNew;
    int priority;
};

class MessageAlbumScreen : public Drov::AlbumPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // id, title, unlocked, fresh, nth
    Q_PROPERTY(int tab READ Tab NOTIFY changed)
public:
    using AlbumPanel::AlbumPanel;
    TaskOf<bool> Load(int) override;
    Q_INVOKABLE void ShowTab(int type);
    Q_INVOKABLE void Play(int id); // the one that sounds is only stopped

    RowModel *Rows() { return &messageList; }
    int Tab() const { return int(tab); }

private:
    std::vector<MessageAlbumModel> messageModels;
    RowModel messageList;
    MessageAlbumType tab = MessageAlbumType::Voice;
};
} // namespace Drov
