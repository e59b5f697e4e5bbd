#pragma once
// The pictures on their way, into her phone or out of the book. It takes a second and closes itself.
#include "shell/screens/UIBase.h"

#include <QUrl>

namespace Drov {
class AlbumProgressDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString messageText MEMBER messageText NOTIFY changed)
    Q_PROPERTY(QList<QUrl> pictures MEMBER pictures NOTIFY changed)
    Q_PROPERTY(qreal value MEMBER value NOTIFY progressed) // 0 to 1
    Q_PROPERTY(QString percentText READ PercentText NOTIFY progressed)
public:
    static inline const QString Template = QStringLiteral("AlbumProgressDialog");
    static constexpr double sliderMaxSec = 1, offsetPercentage = 100;

    struct AlbumProgressDialogIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        QString MessageText;
        QList<QUrl> Pictures;
        std::function<void()> OnFinish; // it is closed
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnUpdate() override;
    QString PercentText() const { return QString::number(int(value * offsetPercentage)) + u'%'; }

signals:
    void changed();
    void progressed();

private:
    QString messageText;
    QList<QUrl> pictures;
    qreal value = 0;
};
} // namespace Drov
