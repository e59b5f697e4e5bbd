#pragma once
// The stories that a gift can open, each as a small film poster.
#include "records/definitions/Story.h"
#include "shell/screens/UIBase.h"

#include <QVariantList>

namespace Drov {
class StoreSynopsisDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList stories READ Stories NOTIFY shown) // thumbnail, title, icon, synopsis
public:
    static inline const QString Template = QStringLiteral("StoreSynopsisDialog");

    struct DisplayOption : ScreenBase::DisplayOptionBase {
        Array<Api::DefinitionMstSubStories> SubStories;
    };
    // The server's stories, or those kept on the device when it has nothing newer; none when it did not answer.
    static TaskOf<std::shared_ptr<DisplayOption>> Fetch();

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(Drov::DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Close() { Hide(); }

    QVariantList Stories() const { return stories; }

signals:
    void shown();

private:
    QVariantList stories;
};
} // namespace Drov
