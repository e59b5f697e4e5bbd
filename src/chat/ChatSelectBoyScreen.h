#pragma once
// The messenger's rooms, one per boyfriend.
#include "records/definitions/Boyfriend.h"
#include "records/definitions/Chat.h"
#include "shell/Destinations.h"
#include "shell/screens/ScreenBase.h"

#include <QVariantList>

namespace Drov {
class ChatSelectBoyScreen : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList rooms READ Rooms NOTIFY roomsChanged) // boyId, icon, isIll, name, message, time, unread, unreadText
public:
    using CustomDisplayOption = ChatSelectBoyDisplayOption;
    using ScreenBase::ScreenBase;

    bool IsShowMissionToast() const override { return true; }
    bool IsShowIllBoyEndDialog() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void onPressBackButton();
    Q_INVOKABLE void onClickListItem(int boyId);
    QVariantList Rooms() const { return rooms; }

#ifndef Q_MOC_RUN
    // By the number of each boyfriend in the list; who is not in it comes last.
    static void Order(Array<Api::DefinitionTimelineInfo> &rooms, const Array<Api::DefinitionBoyfriendList> &boyfriends);
    static QString LastMessageLine(const Api::DefinitionTimelineInfo &room, const QString &name);
#endif

signals:
    void roomsChanged();

private:
    static QVariantMap Row(const Api::DefinitionTimelineInfo &room);
    void showChatScreen();

    QVariantList rooms;
    Array<Api::DefinitionTimelineInfo> timelineInfos;
    bool leaving = false;
};
} // namespace Drov
