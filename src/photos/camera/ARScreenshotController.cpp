/*
 * Takes the picture, saves it and tells the server, one shot at a time. OnButtonShot locks
 * waitShot and hands CaptureBoth to the ScreenManager; a saved picture is then reported by
 * CallShootAPI and shown through capturedImage. The lock opens again when the capture or the
 * saving fails, or when HideCapturedImage is called.
 */
#include "photos/camera/ARScreenshotController.h"

#include "engine/canvas/ScreenCapture.h"
#include "net/Endpoint.h"
#include "photos/camera/ARCameraScreen.h"
#include "records/endpoints/Photos.h"
#include "shell/dialogs/Ask.h"
#include "shell/pictures/Screenshots.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

#include <QQuickItemGrabResult>

using namespace Qt::StringLiterals;

namespace Drov {
void ARScreenshotController::OnButtonShot()
{
    if (std::exchange(waitShot, true)) return;
    emit changed();
    SoundUtil::PlaySe(SoundUtil::SeType::Shutter);
    // The picture is kept although she leaves at once.
    ScreenManager::Instance()->Start([self = Ref(this)] { return CaptureBoth(self); });
}

Task ARScreenshotController::CaptureBoth(Ref<ARScreenshotController> self)
{
    // Both this and self can be gone after any wait, so each is tested again before use.
    const Ref feed(PermissionAuthorization::Instance());
    if (feed) feed->PauseCamera();
    const auto shot = co_await ScreenCapture::TakeItem(self->stage);
    // The camera stands still only while the item is grabbed; saving goes on with the picture live
    // again.
    if (feed) feed->PlayCamera();
    bool saved = false;
    if (shot)
        saved = co_await Screenshots::Save(shot->image());
    else if (self)
        co_await Tell(nullptr, ARCameraScreen::TextHolder::NotTakenText);
    // Started on its own, so the shrinking picture doesn't wait for the server, and before the
    // test of self, so a saved shot is reported even if she has left.
    if (saved) ScreenManager::Instance()->Start([] { return CallShootAPI(); });
    if (!self) co_return;
    if (saved) {
        // The url of a grab result is good only as long as the result lives, so renderTex holds on
        // to it while QML shows the picture.
        self->renderTex = shot;
        self->capturedImage = shot->url().toString();
    }
    self->waitShot = saved; // until it has shrunk away
    emit self->changed();
}

Task ARScreenshotController::CallShootAPI()
{
    Api::Endpoint<Api::PictureArShootRequest> call;
    call.Quiet = true;
    co_await call.Connect();
    // Looked up after the answer, as the screen may have closed in the meantime.
    if (auto *screen = ARCameraScreen::Instance(); screen && call.Ok()) screen->OnShotReported();
}

void ARScreenshotController::HideCapturedImage()
{
    capturedImage.clear();
    renderTex.reset();
    waitShot = false;
    emit changed();
}
} // namespace Drov

#include "moc_ARScreenshotController.cpp"
