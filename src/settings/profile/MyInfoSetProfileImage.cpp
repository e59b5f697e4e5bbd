#include "settings/profile/MyInfoSetProfileImage.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/canvas/ScreenCapture.h"
#include "settings/profile/MyInfoScreenMain.h"
#include "shell/assets/MemoryPictures.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"
#include "shell/status/HerPicture.h"

#include <QPainter>

using namespace Qt::StringLiterals;

namespace Drov {
static constexpr double StartWidth = 600, Largest = 4; // times the first size

void MyInfoSetProfileImage::Show(DisplayOption option)
{
    if (const auto *own = ExactOption<CropOption>(option)) picture = own->Picture;
    if (!picture.isNull()) {
        source = MemoryPictures::Url(qmlEngine(this), ScreenCapture::Png(picture));
        const double scale = std::max(StartWidth / picture.width(), Frame / picture.height());
        const QSizeF size(picture.width() * scale, picture.height() * scale);
        Place({{(Frame - size.width()) / 2, Frame / 2 - size.height() * .46}, size}); // faces are a little above the middle
        start = place;
        emit pictureChanged();
    }
    UIBase::Show(std::move(option), true);
}

void MyInfoSetProfileImage::Place(QRectF now)
{
    now.moveTo(std::clamp(now.x(), Frame - now.width(), 0.), std::clamp(now.y(), Frame - now.height(), 0.));
    place = now;
    emit placeChanged();
}

void MyInfoSetProfileImage::Move(double dx, double dy)
{
    if (!saving) Place(place.translated(dx, dy));
}

void MyInfoSetProfileImage::Zoom(double factor, double x, double y)
{
    if (saving || place.isEmpty()) return;
    const double least = Frame / std::min(place.width(), place.height()), most = std::max(least, start.width() * Largest / place.width());
    factor = std::clamp(factor, least, most);
    Place({x + (place.x() - x) * factor, y + (place.y() - y) * factor, place.width() * factor, place.height() * factor});
}

void MyInfoSetProfileImage::ResetImage()
{
    if (!saving) Place(start);
}

QImage MyInfoSetProfileImage::Cut() const
{
    const auto *canvas = GameCanvas::Instance();
    const double unit = canvas ? canvas->PixelSize().width() / canvas->width() : 1;
    const int side = std::max(1, int(Frame * unit));
    const double grain = picture.width() / place.width();
    const QRectF part(-place.x() * grain, -place.y() * grain, Frame * grain, Frame * grain);
    QImage cut(side, side, QImage::Format_ARGB32);
    cut.fill(Qt::white); // below pictures that let something through
    QPainter(&cut).drawImage(
        0, 0, picture.copy(part.toRect().intersected(picture.rect())).scaled(side, side, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    return cut;
}

void MyInfoSetProfileImage::SetSaving(bool on)
{
    saving = on;
    emit savingChanged();
}

void MyInfoSetProfileImage::TakeCropOnly()
{
    if (saving || picture.isNull()) return;
    SetSaving(true);
    Start([this] { return TakeSnapshot(); });
}

// On this device it is hers at once; other devices get it from the server, as soon as that has it.
Task MyInfoSetProfileImage::TakeSnapshot()
{
    const QByteArray png = ScreenCapture::Png(Cut());
    if (!HerPicture::Save(png)) {
        SetSaving(false);
        ShowMessage(nullptr, TextHolder::NotKeptText);
        co_return;
    }
    co_await NextFrame();
    co_await Ended(HerPicture::Upload());
    Hide();
}

void MyInfoSetProfileImage::BackToMyInfo()
{
    if (!saving) Hide();
}

void MyInfoSetProfileImage::OnAndroidBackButtonPressed()
{
    if (saving) return;
    PlaySystemSe(u"04_se_cancel"_s);
    BackToMyInfo();
}
} // namespace Drov

#include "moc_MyInfoSetProfileImage.cpp"
