#pragma once
// The words of one set. He stands on the stage; the list is the programme.
#include "memories/albums/AlbumPanel.h"
#include "memories/albums/TheaterPlayAnimationDialog.h"

namespace Drov {
class TheaterScreen : public Drov::AlbumPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // no, index, text, picture, voiced, fresh
    Q_PROPERTY(QString category MEMBER category NOTIFY changed)
    Q_PROPERTY(QString unlockNum MEMBER unlockNum NOTIFY changed)
    Q_PROPERTY(bool complete MEMBER complete NOTIFY changed)
    Q_PROPERTY(bool containsVoice MEMBER isContainVoice NOTIFY changed)
public:
    using AlbumPanel::AlbumPanel;
    TaskOf<bool> Load(int setId) override;
    Q_INVOKABLE void Play(int no); // the word that he says already is only stopped
    Q_INVOKABLE void PlayAll(bool isRandom);

    RowModel *Rows() { return &theaterList; }

private:
    void ReportRead(int setId);

    std::vector<TheaterListDataModel> dataList;
    RowModel theaterList;
    QString category, unlockNum;
    bool complete = false, isContainVoice = false;
};
} // namespace Drov
