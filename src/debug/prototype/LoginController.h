#pragma once
// The first attempts at a login bonus: once on each day of the calendar.
#include "engine/core/Objects.h"

namespace Drov {
class LoginController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *backdrop MEMBER backdrop)
    Q_PROPERTY(QQuickItem *dialog MEMBER dialog)
public:
    using GameItem::GameItem;

    Q_INVOKABLE bool LoginCheck(); // false on the first day
    void InitData() {}             // the panels of the items have nothing to show
    Q_INVOKABLE void HideLoginBonusUIView();
    bool CloseDialogCheck() const { return dialog && dialog->isVisible(); }

protected:
    QQuickItem *backdrop = nullptr, *dialog = nullptr;
};

class LoginBonusDialogUI : public LoginController {
    Q_OBJECT
    QML_ELEMENT
public:
    using LoginController::LoginController;

    Q_INVOKABLE void OnShow();
    Q_INVOKABLE void Hide() { HideLoginBonusUIView(); }
    Q_INVOKABLE bool LoginCheckAndInit(); // true on the first day
};
} // namespace Drov
