#pragma once
// She moves her picture under a window until it sits right. What the window shows is her picture from then on.
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

#include <QImage>

namespace Drov {
class MyInfoSetProfileImage : public Drov::UIBase, public Instanced<MyInfoSetProfileImage> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString source MEMBER source NOTIFY pictureChanged)
    Q_PROPERTY(QRectF place MEMBER place NOTIFY placeChanged) // of the picture, from the window's upper left corner
    Q_PROPERTY(double frame READ FrameSize CONSTANT)
    Q_PROPERTY(bool saving MEMBER saving NOTIFY savingChanged)
public:
    static inline const QString Template = QStringLiteral("MyInfoSetProfileImage");
    static constexpr double Frame = 357; // canvas units, both ways

    struct CropOption : ScreenBase::DisplayOptionBase {
        QImage Picture;
    };
    struct TextHolder {
        static inline const TextByKey NotKeptText{u"3-1-2PictureNotKept-text"};
    };

    explicit MyInfoSetProfileImage(QQuickItem *parent = nullptr) : UIBase(parent), Instanced(this) {}
    using UIBase::Show;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void Move(double dx, double dy);
    Q_INVOKABLE void Zoom(double factor, double x, double y); // this point of the window stays where it is
    Q_INVOKABLE void ResetImage();
    Q_INVOKABLE void TakeCropOnly();
    Q_INVOKABLE void BackToMyInfo();

    // The part under the window, as sharp as this screen shows it.
    QImage Cut() const;
    static double FrameSize() { return Frame; }

signals:
    void pictureChanged();
    void placeChanged();
    void savingChanged();

private:
    Task TakeSnapshot();
    void Place(QRectF now); // as near as possible: the window is always full
    void SetSaving(bool on);

    QImage picture;
    QString source;
    QRectF place, start;
    bool saving = false;
};
} // namespace Drov
