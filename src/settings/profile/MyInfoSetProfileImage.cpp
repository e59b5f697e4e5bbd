#include "settings/profile/MyInfoSetProfileImage.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/canvas/ScreenCapture.h"
#include "engine/net/Http.h"
#include "net/Endpoint.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Memories.h"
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
    Api::Endpoint<Api::UserProfileimageRequest> call;
    co_await call.Connect();
    if (call.Ok() && co_await UploadPhoto(call.Response.data->profile_url_put, png)) co_await CheckTrophyAfterUploadFoto();
    Hide();
}

TaskOf<bool> MyInfoSetProfileImage::UploadPhoto(QString address, QByteArray png)
{
    const auto upload = HttpCall::Send({.Method = "PUT", .Url = address, .Body = png, .StallLimit = 10});
    co_await Until([upload] { return upload->IsDone(); });
    co_return upload->State() == HttpCall::Done;
}

Task MyInfoSetProfileImage::CheckTrophyAfterUploadFoto()
{
    Api::Endpoint<Api::TrophyCheckRequest> call;
    call.Quiet = true;
    call.Request.unlock_type = u"first_setting_profile_photo"_s;
    co_await call.Connect();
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
