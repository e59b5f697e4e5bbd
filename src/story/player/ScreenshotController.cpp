/*
 * Grabs the stage as an image, saves it, and only then shows it through capturedImage. Until
 * HideCapturedImage clears that, further taps are ignored.
 */
#include "story/player/ScreenshotController.h"

#include "engine/canvas/ScreenCapture.h"
#include "shell/pictures/Screenshots.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

#include <QQuickItemGrabResult>

using namespace Drov;

void ScreenshotController::OnTapScreenshot(QQuickItem *stage)
{
    if (!stage || capture.Running() || !capturedImage.isEmpty()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Shutter);
    // Started on the screen manager with a mere Ref to this item, so that saving does not depend
    // on the item's life.
    capture = ScreenManager::Instance()->Start([self = Ref(this), stage] { return TakeScreenshotAndSave3(self, stage); });
}

// The picture is kept although she leaves at once.
Task ScreenshotController::TakeScreenshotAndSave3(Ref<ScreenshotController> self, QQuickItem *stage)
{
    const auto shot = co_await ScreenCapture::TakeItem(stage);
    if (!shot || !co_await Screenshots::Save(shot->image()) || !self) co_return;
    // Held because the address of the image is valid only while the grab result lives.
    self->picture = shot;
    self->capturedImage = shot->url().toString();
    emit self->capturedImageChanged();
}

void ScreenshotController::HideCapturedImage()
{
    capturedImage.clear();
    picture.reset();
    emit capturedImageChanged();
}

#include "moc_ScreenshotController.cpp"
