#include "shell/pictures/Screenshots.h"

#include "common/GlobalVariables.h"
#include "common/TextByKey.h"
#include "engine/canvas/ScreenCapture.h"
#include "engine/core/FrameLoop.h"
#include "engine/net/Background.h"
#include "engine/services/Device.h"
#include "shell/dialogs/Ask.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"
#include "shell/sound/SoundUtil.h"

#include <QDir>
#include <cmath>

using namespace Qt::StringLiterals;

namespace Drov::Screenshots {
// Rounded up to the next hundredth.
static double Megabytes(qint64 bytes) { return std::ceil(double(bytes) / (1024 * 1024) * 100) / 100; }

// A window on a desk is small already; smaller than its place in the album it would be a blur.
static QSize ThumbnailSize(QSize whole, int part)
{
    static constexpr int Least = 108; // what a phone's smallest ones have
    if (whole.width() / part >= Least) return {whole.width() / part, whole.height() / part};
    return whole.scaled(std::min(whole.width(), Least), whole.height(), Qt::KeepAspectRatio).expandedTo({1, 1});
}

static const TextByKey NoSpaceText{u"Common-PictureNoSpace-text"};
static const TextByKey LittleSpaceText{u"Common-PictureLittleSpace-text"};
static const TextByKey NotSavedText{u"Common-PictureNotSaved-text"};

static bool FitsOnDisk(Kind kind, qint64 full, qint64 thumbnail)
{
    const double free = std::floor(Device::Get().System->FreeMegabytes()), kept = GlobalVariables::AdditionalSizeForDLSpaceInMb;
    if (kind == Kind::Shot) return Megabytes(full) + Megabytes(thumbnail) + kept <= free;
    return std::ceil(Megabytes(full)) + std::ceil(Megabytes(thumbnail)) + kept < free;
}

TaskOf<bool> Save(QImage picture, Kind kind)
{
    struct Files {
        QByteArray full, thumbnail;
        bool saved = false;
    };
    const auto files = std::make_shared<Files>();
    const int part = kind == Kind::PetCameraShot ? 10 : 5;
    co_await InBackground([files, part, picture = std::move(picture)] {
        const QImage whole = picture.convertToFormat(QImage::Format_RGB888);
        files->full = ScreenCapture::Png(whole);
        files->thumbnail =
            ScreenCapture::Png(whole.scaled(ThumbnailSize(whole.size(), part), Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    });
    if (!FitsOnDisk(kind, files->full.size(), files->thumbnail.size())) {
        if (kind == Kind::Shot) SoundUtil::PlaySe(SoundUtil::SeType::Select);
        co_await Tell(nullptr, kind == Kind::Shot ? NoSpaceText : LittleSpaceText);
        co_return false;
    }
    const int him = GlobalVariables::SelectedBoyfriendId();
    const auto now = FrameLoop::Get().WallClock().toTimeZone(FrameLoop::Get().Zone());
    // Two in the same thousandth of a second are two pictures.
    const QDir folder(GlobalVariables::GetSavedImagesEachBoyfriendPath(him));
    QDateTime at = now;
    const auto name = [&] {
        return (kind == Kind::ChatShot ? u"image-%1.png"_s : u"screenshoot-%1.png"_s).arg(at.toString(u"yyyyMMddHHmmsszzz"_s));
    };
    while (folder.exists(name())) at = at.addMSecs(1);
    co_await InBackground([files, him, file = name()] {
        files->saved = SavePngFilesFromAssetBundle::AddPair(him, file, files->full, u"thumb_"_s + file, files->thumbnail);
    });
    if (!files->saved) co_await Tell(nullptr, NotSavedText);
    co_return files->saved;
}
} // namespace Drov::Screenshots
