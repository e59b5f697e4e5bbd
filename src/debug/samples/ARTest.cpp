/*
 * Reaches the camera screen by class and method names through Qt's meta-objects, so a renamed
 * class or method shows up only at run time.
 */
#include "debug/samples/ARTest.h"

#include "shell/screens/ScreenManager.h"

namespace Drov {
bool ARTest::IsCamera(const QObject *screen) { return screen && screen->inherits("Drov::ARCameraScreen"); }

void ARTest::OnUpdate()
{
    // Null counts as no camera, so the buttons also go when no screen is left.
    if (!IsCamera(ScreenManager::Instance()->ShowingLastScreen())) Destroy();
}

void ARTest::ChangeCamera() { QMetaObject::invokeMethod(ScreenManager::Instance()->ShowingLastScreen(), "ChangeCamera"); }

void ARTest::Shoot()
{
    for (QObject *part : ScreenManager::Instance()->ShowingLastScreen()->findChildren<QObject *>())
        if (part->inherits("Drov::ARScreenshotController")) QMetaObject::invokeMethod(part, "OnButtonShot");
}

} // namespace Drov

#include "moc_ARTest.cpp"
