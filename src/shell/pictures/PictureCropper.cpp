#include "shell/pictures/PictureCropper.h"

#include "engine/core/FrameLoop.h"
#include "shell/assets/MemoryPictures.h"
#include "shell/screens/ScreenManager.h"

#include <QBuffer>

using namespace Qt::StringLiterals;

namespace Drov {
static constexpr double Least = .12; // of a side

TaskOf<QImage> PictureCropper::Crop(const ScreenBase *screen, QImage picture, Wish wish)
{
    if (picture.isNull() || Instance()) co_return QImage();
    const auto result = std::make_shared<QImage>();
    const Ref dialog(ScreenManager::Instance()->CreateDialog<PictureCropper>(u"PictureCropper"_s, NewOption(screen),
                                                                             screen ? screen->CommonDialogParent : nullptr));
    if (!dialog) co_return QImage();
    dialog->Init(std::move(picture), wish, result);
    co_await Until([&] { return !dialog; });
    co_return *result;
}

void PictureCropper::Init(QImage p, const Wish &wish, std::shared_ptr<QImage> r)
{
    picture = std::move(p);
    result = std::move(r);
    hint = wish.Hint;
    aspect = wish.Aspect;
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    picture.save(&file, "PNG", 100); // as it is: nobody keeps this one
    source = MemoryPictures::Url(qmlEngine(this), file.data());
    part = {0, 0, 1, 1};
    if (aspect > 0) { // as much of the middle as there is
        const double width = std::min(1., Ratio()), height = width / Ratio();
        part = {(1 - width) / 2, (1 - height) / 2, width, height};
    }
    emit pictureChanged();
    emit partChanged();
}

void PictureCropper::Move(double dx, double dy)
{
    part.moveTo(std::clamp(part.x() + dx, 0., 1 - part.width()), std::clamp(part.y() + dy, 0., 1 - part.height()));
    emit partChanged();
}

void PictureCropper::Drag(bool right, bool bottom, double dx, double dy)
{
    const double roomX = right ? 1 - part.x() : part.right(), roomY = bottom ? 1 - part.y() : part.bottom();
    double width = std::clamp(part.width() + (right ? dx : -dx), std::min(Least, roomX), roomX);
    double height = std::clamp(part.height() + (bottom ? dy : -dy), std::min(Least, roomY), roomY);
    if (aspect > 0) {
        width = std::min(width, roomY * Ratio());
        height = width / Ratio();
    }
    part = {right ? part.x() : part.right() - width, bottom ? part.y() : part.bottom() - height, width, height};
    emit partChanged();
}

void PictureCropper::Save()
{
    const QSizeF size = picture.size();
    const QRectF pixels(part.x() * size.width(), part.y() * size.height(), part.width() * size.width(), part.height() * size.height());
    *result = picture.copy(pixels.toRect().intersected(picture.rect()));
    Hide();
}

void PictureCropper::OnAndroidBackButtonPressed()
{
    PlaySystemSe(u"04_se_cancel"_s);
    Cancel();
}
} // namespace Drov

#include "moc_PictureCropper.cpp"
