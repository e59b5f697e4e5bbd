#pragma once
// A trial of two ways to cut pictures: a frame over one that may be turned and scaled, and a face by a mask. No screen of the
// game uses it.
#include "shell/screens/ScreenBase.h"

#include <QColor>
#include <QImage>

namespace Drov {
class TakeMyPhotoCrop : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *selection MEMBER m_selection)
    Q_PROPERTY(QQuickItem *orientedImage MEMBER m_orientedImage)
    Q_PROPERTY(QQuickItem *selectionGraphics MEMBER m_selectionGraphics)
    Q_PROPERTY(QSizeF originalImageSize MEMBER m_originalImageSize)
    Q_PROPERTY(QSizeF orientedImageSize MEMBER m_orientedImageSize)
    Q_PROPERTY(QString picture WRITE SetPicture MEMBER picture) // by name: what is displayed
    Q_PROPERTY(QString sample WRITE SetSample MEMBER sample)
    Q_PROPERTY(QString face MEMBER face NOTIFY cutOut) // what the panel shows
    Q_PROPERTY(QString crop MEMBER crop NOTIFY cutOut)
public:
    using ScreenBase::ScreenBase;

    Task OnConnect(DisplayOption) override { co_return; } // no server
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void MyCrop();
    // What lies in the frame, as large as the frame or as asked for. Null when there is nothing to cut.
    QImage CropSelection() const;
    QImage CropSelection(int width, int height) const;
    // Makes transparent what the mask counts as background: all that looks like its first pixel.
    Q_INVOKABLE void CutOutFace();

    QSizeF SelectionSize() const { return QSizeF(m_selection->width(), m_selection->height()).expandedTo({1, 1}); }
    static QImage FaceMask(QSize size);

    QQuickItem *m_selection = nullptr, *m_orientedImage = nullptr, *m_selectionGraphics = nullptr;
    QSizeF m_originalImageSize, m_orientedImageSize;
    QColor ImageBackground = Qt::transparent;
    QImage texture, wct, maskTexture, sampleTexture331x331;
    int MaxTextureSize = 4096; // what every phone can hold

signals:
    void cutOut();

private:
    void SetPicture(const QString &name);
    void SetSample(const QString &name);
    QString Url(const QImage &image) const;

    QString picture, sample, face, crop;
};
} // namespace Drov
