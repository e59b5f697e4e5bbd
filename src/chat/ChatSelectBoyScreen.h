#pragma once
// The messenger's rooms, one per boyfriend.
#include "common/TextByKey.h"
#include "engine/canvas/RowModel.h"
#include "records/definitions/Boyfriend.h"
#include "records/definitions/Chat.h"
#include "shell/Destinations.h"

namespace Drov {
class ChatSelectBoyScreen : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rooms READ Rooms CONSTANT) // boyId, icon, figure, isIll, name, message, time, unread, unreadText
public:
    static inline const TextByKey TitleText{u"5-1-1ChatListTitle-text"};
    using ScreenBase::ScreenBase;

    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void onPressBackButton();
    Q_INVOKABLE void onClickListItem(int boyId);
    RowModel *Rooms() { return &rooms; }

#ifndef Q_MOC_RUN
    // By the number of each boyfriend in the list; who is not in it comes last.
    static void Order(Array<Api::DefinitionTimelineInfo> &rooms, const Array<Api::DefinitionBoyfriendList> &boyfriends);
    static QString LastMessageLine(const Api::DefinitionTimelineInfo &room, const QString &name);
#endif

private:
    static RowModel::Row RowOf(const Api::DefinitionTimelineInfo &room);
    void Go(const QString &address, DisplayOption option);

    RowModel rooms;
    bool leaving = false;
};
} // namespace Drov
