#pragma once
// Tapes with his voice: what he has said to her, and what he gave her.
#include "common/TextByKey.h"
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
    Q_PROPERTY(int playing MEMBER playingVoice NOTIFY changed) // the one that sounds; 0: none
    Q_PROPERTY(QVariant texts READ Texts CONSTANT)
public:
    struct TextHolder {
        static inline const TextByKey TitleText{u"10-1-1Voice-text", u"ボイス"};
        static inline const TextByKey GiftText{u"10-1-1TabGift-text", u"ギフト"};
        static inline const TextByKey BlankText{u"10-1-1Blank-text", u"まだ思い出がありません"};
    };

    using AlbumPanel::AlbumPanel;
    TaskOf<bool> Load(int) override;
    Q_INVOKABLE void ShowTab(int type);
    Q_INVOKABLE void Play(int id); // the one that sounds is only stopped

    RowModel *Rows() { return &messageList; }
    int Tab() const { return int(tab); }
    static QVariantMap Texts();

private:
    void StopPlayingVoice();
    void OnVoiceEnd() override;
    void OnDisable() override;
    static Task ReportPlayed(int id);

    std::vector<MessageAlbumModel> messageModels;
    RowModel messageList;
    MessageAlbumType tab = MessageAlbumType::Voice;
    int playingVoice = 0;
};
} // namespace Drov
