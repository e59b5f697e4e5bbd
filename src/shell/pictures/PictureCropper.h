#pragma once
// She chooses the part of a picture that she wants to keep:
//
//     const QImage part = co_await PictureCropper::Crop(screen, picture, {.Hint = text, .Aspect = 1});
#include "shell/screens/UIBase.h"

#include <QImage>

namespace Drov {
class PictureCropper : public Drov::UIBase, public Instanced<PictureCropper> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString source MEMBER source NOTIFY pictureChanged)
    Q_PROPERTY(QSizeF pictureSize READ PictureSize NOTIFY pictureChanged)
    Q_PROPERTY(QString hint MEMBER hint NOTIFY pictureChanged)
    Q_PROPERTY(QRectF part MEMBER part NOTIFY partChanged) // of the picture, each side 0 .. 1
public:
    struct Wish {
        QString Hint;
        double Aspect = 0; // width to height; 0: any
    };

    explicit PictureCropper(QQuickItem *parent = nullptr) : UIBase(parent), Instanced(this) {}

#ifndef Q_MOC_RUN
    // Without a screen it lies above all of them. An empty picture: she wants none after all, or another one is being cut.
    static TaskOf<QImage> Crop(const ScreenBase *screen, QImage picture, Wish wish);
#endif
    using UIBase::Show;
    void Show(DisplayOption option) override { UIBase::Show(std::move(option), true); }
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void Move(double dx, double dy);
    // A corner follows the finger: `right` and `bottom` say which.
    Q_INVOKABLE void Drag(bool right, bool bottom, double dx, double dy);
    Q_INVOKABLE void Save();
    Q_INVOKABLE void Cancel() { Hide(); }

    QSizeF PictureSize() const { return picture.size(); }

signals:
    void pictureChanged();
    void partChanged();

private:
    void Init(QImage picture, const Wish &wish, std::shared_ptr<QImage> result);
    double Ratio() const { return aspect * picture.height() / picture.width(); } // of the part's sides

    QImage picture;
    std::shared_ptr<QImage> result;
    QString source, hint;
    QRectF part{0, 0, 1, 1};
    double aspect = 0;
};
} // namespace Drov
