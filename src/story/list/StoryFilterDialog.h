#pragma once
// Which kinds of stories she wants to see. Cancel leaves her last choice.
#include "engine/canvas/RowModel.h"
#include "shell/screens/UIBase.h"

#include <optional>

namespace Drov {
class StoryFilterDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *toggles READ Toggles CONSTANT) // kind, name, on
public:
    static inline const QString Template = QStringLiteral("StoryFilterDialog");
    using Kinds = std::optional<QStringList>;

    struct StoryFilterDialogIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        QStringList FilterTypes; // offered, in this order
        Kinds FilteredTypes;     // chosen already
        std::function<void(const Kinds &)> OnFinish;
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Toggle(const QString &kind);
    Q_INVOKABLE void Ok();
    Q_INVOKABLE void Cancel() { Hide(); }

    RowModel *Toggles() { return &toggles; }

private:
    RowModel toggles;
    Kinds filterTypes; // the result
};
} // namespace Drov
