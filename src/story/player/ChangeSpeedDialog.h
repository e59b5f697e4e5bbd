#pragma once
// How fast the letters of a story come, in six steps. The choice belongs to her settings.
#include "shell/screens/UIBase.h"

namespace Drov {
class ChangeSpeedDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int msgSpeed MEMBER msgSpeed NOTIFY msgSpeedChanged)
public:
    static inline const QString Template = QStringLiteral("ChangeSpeedDialog");
    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void PressOk();
    Q_INVOKABLE void PressCancel() { Hide(); }

signals:
    void msgSpeedChanged();

private:
    int msgSpeed = 0;
};
} // namespace Drov
