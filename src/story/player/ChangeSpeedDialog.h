#pragma once
// How fast the letters of a story come, in six steps. The choice belongs to her settings.
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class ChangeSpeedDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int msgSpeed MEMBER msgSpeed NOTIFY msgSpeedChanged)
public:
    static inline const QString Template = QStringLiteral("ChangeSpeedDialog");
    struct TextHolder {
        static inline const TextByKey MessageSpeedText{u"11-5-1MessageSpeed-text", u"メッセージ速度"};
        static inline const TextByKey SlowText{u"11-5-1MessageSpeedSlow-text", u"ゆっくり"},
            FastText{u"11-5-1MessageSpeedFast-text", u"はやい"};
        static inline const TextByKey OkText{u"Common-OK-text", u"OK"};
        static inline const TextByKey CancelText{u"Common-CANCEL-text", u"キャンセル"};
    };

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
