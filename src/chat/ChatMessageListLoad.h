#pragma once
// The rows of the open room as the list view takes them, the newest first. Only what changed is announced, so that the
// place of the reader is kept whatever comes in above or below.
#include "chat/ChatMsg.h"
#include "common/TextByKey.h"

#include <QAbstractListModel>
#include <QQmlEngine>

namespace Drov {
class ChatMessageListLoad : public QAbstractListModel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool loadingOlder READ LoadingOlder NOTIFY loadingOlderChanged)
    Q_PROPERTY(QString playing MEMBER playing NOTIFY playingChanged) // the voice that is heard now, by its key
public:
    enum Role { Kind = Qt::UserRole + 1, Key, Mine, Text, Time, Delay, Opened, Picture, Title, First, Leaving };

    struct TextHolder {
        static inline const TextByKey CallText{u"5-1-1ChatVideoCall-text"};
        static inline const TextByKey PlayedText{u"5-1-1ChatVoicePlayed-text"};
        static inline const TextByKey GiftText{u"5-1-1ChatGiftCard-text"};
        static inline const TextByKey CancelText{u"5-1-1ChatCancelMessage-text"};
        static inline const TextByKey ReadText{u"5-1-1ChatRead-text"};
    };

    using QAbstractListModel::QAbstractListModel;
    int rowCount(const QModelIndex &parent = {}) const override { return parent.isValid() ? 0 : int(items.size()); }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

#ifndef Q_MOC_RUN
    void ReloadData(const ChatRows &messages, const std::function<bool(const ChatMsg &)> &isOnTheWay = {});
#endif
    QString BoyfriendName; // for messages that he took back
    bool LoadingOlder() const { return loadingOlder; }
    void SetLoadingOlder(bool on);
    void SetPlaying(const QString &key);
    const QString &Playing() const { return playing; }

signals:
    void changing();
    void changed(int below);          // so many rows came in below what was the newest
    void newestWanted(bool animated); // the view goes to the newest row
    void wantToSeeOldMsg();           // pulled past one of the ends
    void wantToSeeNewMsg();
    void delayShown(const QString &key);
    void loadingOlderChanged();
    void playingChanged();
    void voiceTapped(const QString &key);
    void callTapped(const QString &key);
    void giftTapped(const QString &key);
    void faceTapped(); // his

private:
    struct Item {
        ChatMsg row;
        bool first = false;   // of several by the same person
        bool seen = false;    // he has written since
        bool leaving = false; // hers, and the server has not answered yet
        bool operator==(const Item &) const = default;
    };
    void Update(std::vector<Item> now);

    std::vector<Item> items;
    bool loadingOlder = false;
    QString playing;
};
} // namespace Drov
