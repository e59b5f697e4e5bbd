/*
 * Cuts pictures in two separate ways and gives QML an address for each result, kept in memory as a
 * PNG. A picture's name loads the texture, which the frame cuts by redrawing it with the move,
 * turn and scale of the item on display. A sample's name prepares a scaled picture and a mask of
 * equal size, from which the face is cut pixel by pixel. Both ways end in the same signal, and
 * each needs its name set first.
 */
#include "settings/debug/TakeMyPhotoCrop.h"

#include "engine/assets/Pictures.h"
#include "engine/core/AppEvents.h"
#include "shell/assets/MemoryPictures.h"

#include <QBuffer>
#include <QPainter>

namespace Drov {
void TakeMyPhotoCrop::SetPicture(const QString &name)
{
    picture = name;
    texture = Pictures::Read(name);
}

void TakeMyPhotoCrop::SetSample(const QString &name)
{
    static constexpr QSize Size(331, 331);
    sample = name;
    wct = sampleTexture331x331 = Pictures::Read(name).scaled(Size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    maskTexture = FaceMask(Size);
}

QImage TakeMyPhotoCrop::FaceMask(QSize size)
{
    QImage mask(size, QImage::Format_ARGB32);
    mask.fill(Qt::white);
    // Antialiasing stays off, so the ellipse gets no grey rim. CutOutFace compares colours exactly
    // and would keep grey pixels as part of the face.
    QPainter painter(&mask);
    painter.setPen(Qt::NoPen);
    painter.setBrush(Qt::black);
    painter.drawEllipse(QRectF(size.width() * .14, size.height() * .1, size.width() * .72, size.height() * .82));
    return mask;
}

void TakeMyPhotoCrop::OnAndroidBackButtonPressed() { AppEvents::Get().Quit(); }

QString TakeMyPhotoCrop::Url(const QImage &image) const
{
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    image.save(&file, "PNG");
    return MemoryPictures::Url(qmlEngine(this), file.data());
}

void TakeMyPhotoCrop::MyCrop()
{
    crop = Url(CropSelection());
    emit cutOut();
}

QImage TakeMyPhotoCrop::CropSelection() const
{
    if (!m_selection) return {};
    // The upper bound is at least 1, since std::clamp needs a low that is not above its high. A
    // frame 500 wide over a picture shown 300 wide gives 300.
    const auto side = [](double wished, double most) { return std::clamp(int(wished), 1, std::max(1, int(most))); };
    return CropSelection(side(SelectionSize().width(), m_orientedImageSize.width()),
                         side(SelectionSize().height(), m_orientedImageSize.height()));
}

QImage TakeMyPhotoCrop::CropSelection(int width, int height) const
{
    if (!isVisible() || !m_selection || !m_orientedImage || texture.isNull()) return {};
    QSize size = QSize(width, height).expandedTo({1, 1});
    // Both sides shrink by one factor: 8192 x 2048 becomes 4096 x 1024.
    if (size.width() > MaxTextureSize || size.height() > MaxTextureSize)
        size = size.scaled(MaxTextureSize, MaxTextureSize, Qt::KeepAspectRatio).expandedTo({1, 1});
    QImage result(size, ImageBackground.alpha() < 255 ? QImage::Format_ARGB32 : QImage::Format_RGB888);
    if (result.isNull()) return {};
    result.fill(ImageBackground);
    QPainter painter(&result);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    // QPainter applies the last transform first, so read upwards: the picture is centred on the
    // origin, scaled, turned, put in its place, shifted by the frame's corner and stretched to the
    // result's size.
    painter.scale(size.width() / SelectionSize().width(), size.height() / SelectionSize().height());
    painter.translate(-m_selection->position());
    painter.translate(m_orientedImageSize.width() / 2, m_orientedImageSize.height() / 2); // it turns about its middle
    painter.rotate(m_orientedImage->rotation());
    painter.scale(m_orientedImage->scale(), m_orientedImage->scale());
    painter.drawImage(QRectF(QPointF(-m_originalImageSize.width() / 2, -m_originalImageSize.height() / 2), m_originalImageSize), texture);
    return result;
}

void TakeMyPhotoCrop::CutOutFace()
{
    QImage cut = wct.convertToFormat(QImage::Format_ARGB32);
    const QImage mask = maskTexture.convertToFormat(QImage::Format_ARGB32);
    if (cut.isNull() || mask.isNull()) return;
    const QRgb background = mask.pixel(0, 0);
    const QSize common = cut.size().boundedTo(mask.size());
    for (int y = 0; y < common.height(); ++y) {
        // scanLine detaches the copy from wct, so a second cut starts again from the whole sample.
        auto *to = reinterpret_cast<QRgb *>(cut.scanLine(y));
        const auto *from = reinterpret_cast<const QRgb *>(mask.constScanLine(y));
        for (int x = 0; x < common.width(); ++x)
            if (from[x] == background) to[x] = 0;
    }
    sampleTexture331x331 = cut;
    face = Url(cut);
    emit cutOut();
}
} // namespace Drov

#include "moc_TakeMyPhotoCrop.cpp"
