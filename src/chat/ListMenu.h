#pragma once
// The drawer at the foot of the room: her stamps, or what she could give him. It offers; the server is asked before it
// opens, and once more for each present.
#include "chat/ChatDialog.h"
#include "chat/ChatRoom.h"
#include "common/TextByKey.h"
#include "engine/canvas/RowModel.h"
#include "records/definitions/Item.h"

#include <QStringList>

namespace Drov {
class ListMenu : public Drov::ChatDialog, public Instanced<ListMenu> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool stamps READ IsStamps NOTIFY viewChanged)
    Q_PROPERTY(QString headerText READ HeaderText NOTIFY viewChanged)
    Q_PROPERTY(Drov::ChatRoom *room READ Room CONSTANT)
    Q_PROPERTY(RowModel *groups READ Groups CONSTANT)               // id, picture, owned, selected
    Q_PROPERTY(RowModel *presents READ Presents CONSTANT)           // id, picture, number
    Q_PROPERTY(QStringList pictures MEMBER pictures NOTIFY changed) // the stamps of the selected group
    Q_PROPERTY(QString preview MEMBER preview NOTIFY changed)       // the one held up
    Q_PROPERTY(qreal cover WRITE SetCover MEMBER cover)             // how high it covers the room
public:
    enum class MenuViews { Simple, Stamp, Present, PetFood };
    static inline const QString Template = QStringLiteral("ListMenu");

    struct TextHolder {
        static inline const TextByKey StampText{u"5-1-1ChatDrawerStamp-text"};
        static inline const TextByKey ChatPresentText{u"5-1-1PresentTitle-text"};
        static inline const TextByKey SendText{u"5-1-1ChatSendButton-text"};
        static inline const TextByKey GiveText{u"5-1-1ChatGiveButton-text"};
        static inline const TextByKey ChatSendPresentConfirmDialogText{u"5-1-1ChatSendPresentConfirmDialog-text"};
        static inline const TextByKey ChatSendPresentDialogText{u"5-1-1ChatSendPresentDialog-text"};
    };

    explicit ListMenu(QQuickItem *parent = nullptr) : ChatDialog(parent), Instanced(this) {}

    // Her stamps, with one group open: 0 is the first one of his. One that is not hers leads to the shop.
    void InitStamps(const std::vector<int32_t> &owned, int group);
    void InitPresents(const Array<Api::DefinitionItem> &held);

    Q_INVOKABLE void afterClickingStampGroup(int id);
    Q_INVOKABLE void showItemPreview(const QString &picture);
    Q_INVOKABLE void ClosePreview() { showItemPreview({}); }
    Q_INVOKABLE void SendStamp();
    Q_INVOKABLE void onClickItem(int id); // asks, gives, and says so once he has it
    Q_INVOKABLE void GoToShopScreen();
    void OnAndroidBackButtonPressed() override;

    bool IsStamps() const { return view == MenuViews::Stamp; }
    QString HeaderText() const { return IsStamps() ? TextHolder::StampText : TextHolder::ChatPresentText; }
    static ChatRoom *Room();
    RowModel *Groups() { return &groups; }
    RowModel *Presents() { return &presents; }
    void SetCover(qreal height);

signals:
    void viewChanged();
    void changed();

protected:
    void OnDestroy() override;

private:
    MenuViews view = MenuViews::Simple;
    RowModel groups, presents;
    QStringList pictures;
    QString preview;
    qreal cover = 0;
};
} // namespace Drov
