/*
 * Holds the option with the texts, two parallel lists for QML and an optional result that tells an
 * accepted choice from a cancelled one.
 */
#pragma once
// A list of texts to tick, any number of them.
#include "shell/screens/UIBase.h"

#include <QStringList>
#include <optional>

namespace Drov {
class CheckBoxDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList texts READ Texts NOTIFY textsChanged)
    Q_PROPERTY(QVariantList ticks READ Ticks NOTIFY ticksChanged)
public:
    using CheckedTexts = std::optional<QStringList>;
    struct CheckBoxDialogIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        QStringList ElementText;
        std::function<void(const CheckedTexts &)> OnFinish; // none: cancelled
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;

    // Expects an index from 0 to the number of texts minus 1.
    Q_INVOKABLE void Tick(int index);
    Q_INVOKABLE void PressOk();
    Q_INVOKABLE void PressCancel() { Hide(); }

    QStringList Texts() const { return texts; }
    QVariantList Ticks() const { return ticks; }

signals:
    void textsChanged();
    void ticksChanged();

private:
    QStringList texts;
    // Runs parallel to texts: with A, B, C and false, true, true, OK yields B and C.
    QVariantList ticks;
    // Stays without a value until PressOk; the hide callback passes it on.
    CheckedTexts checkedTexts;
};
} // namespace Drov
