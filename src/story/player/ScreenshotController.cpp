#include "story/player/ScreenshotController.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/core/FrameLoop.h"
#include "shell/pictures/Screenshots.h"
#include "shell/sound/SoundUtil.h"

#include <QQuickItemGrabResult>

using namespace Drov;

void ScreenshotController::OnTapScreenshot(QQuickItem *stage)
{
    if (!stage || capture.Running() || !capturedImage.isEmpty()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Shutter);
    capture = Start([this, stage] { return TakeScreenshotAndSave3(stage); });
}

Task ScreenshotController::TakeScreenshotAndSave3(QQuickItem *stage)
{
    static constexpr double Deadline = 3; // a window that shows nothing has no picture
    const auto done = std::make_shared<bool>(false);
    const QSize pixels = GameCanvas::Instance()->PixelSize().toSize();
    picture = stage->grabToImage(pixels);
    if (!picture) co_return;
    connect(picture.get(), &QQuickItemGrabResult::ready, this, [done] { *done = true; });
    co_await Until([done, end = FrameLoop::Get().RealTime() + Deadline] { return *done || FrameLoop::Get().RealTime() > end; });
    if (!*done || !co_await Screenshots::Save(picture->image())) co_return;
    capturedImage = picture->url().toString();
    emit capturedImageChanged();
}

void ScreenshotController::HideCapturedImage()
{
    capturedImage.clear();
    picture.reset();
    emit capturedImageChanged();
}

#include "moc_ScreenshotController.cpp"
