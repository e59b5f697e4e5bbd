#pragma once
// What lies over the open room and goes with it: drawers, shops, calls, gifts. A dialog is made, then told what it is about:
//
//     if (auto *shop = ChatDialog::Open<ChatStampShop>(screen)) shop->InitShop(group);
#include "shell/screens/ScreenManager.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class ChatDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
public:
    using UIBase::Show;
    using UIBase::UIBase;

#ifndef Q_MOC_RUN
    // None without a screen, or when its template cannot be made.
    template<class T> static T *Open(const ScreenBase *screen)
    {
        if (!screen || !screen->CommonDialogParent) return nullptr;
        return ScreenManager::Instance()->CreateDialog<T>(T::Template, NewOption(screen), screen->CommonDialogParent);
    }
#endif
    void Show(DisplayOption option) override { UIBase::Show(std::move(option), true); }
    void OnAndroidBackButtonPressed() override
    {
        PlaySystemSe(QStringLiteral("04_se_cancel"));
        Close();
    }
    Q_INVOKABLE virtual void Close() { Hide(true); }
};
} // namespace Drov
