#pragma once
// A few pages of good advice, each with a picture.
#include "common/Enums.h"
#include "shell/screens/UIBase.h"

#include <QVariantMap>

namespace Drov {
class TutorialTipsDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantMap page READ CurrentPage NOTIFY pageChanged) // title, image, text
    Q_PROPERTY(QString pageText READ PageText NOTIFY pageChanged)    // 1/3
    Q_PROPERTY(bool first READ IsFirst NOTIFY pageChanged)
    Q_PROPERTY(bool last READ IsLast NOTIFY pageChanged)
public:
    struct DisplayOption : ScreenBase::DisplayOptionBase {
        struct Page {
            QString Title, Image, Text;
        };
        std::vector<Page> Pages;

        explicit DisplayOption(const QStringList &imageNames); // each is a whole page
        explicit DisplayOption(Enums::TutorialStep step);      // from the tables; a step may have none
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(Drov::DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Prev();
    Q_INVOKABLE void Next(); // after the last page it closes

    // Shows them and waits until she has closed them.
    static Task ShowAndWait(const ScreenBase *screen, Enums::TutorialStep step);

    QVariantMap CurrentPage() const;
    QString PageText() const;
    bool IsFirst() const { return currentPage <= 0; }
    bool IsLast() const { return currentPage + 1 >= int(pages.size()); }

signals:
    void pageChanged();

private:
    std::vector<DisplayOption::Page> pages;
    int currentPage = 0;
};
} // namespace Drov
