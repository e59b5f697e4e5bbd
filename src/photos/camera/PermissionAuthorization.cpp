/*
 * Gets leave to use the camera, opens it and passes its pictures to the video sink of target.
 * Begin asks for the permission and then either calls findWebCams or explains the refusal and goes
 * to the main screen. findWebCams opens the selected camera and starts ResizeQuad, which waits for
 * the first usable picture. The flag open says that the camera is wanted, also while the game is
 * paused; live says that a picture has come.
 */
#include "photos/camera/PermissionAuthorization.h"

#include "engine/core/AppEvents.h"
#include "engine/storage/SaveStore.h"
#include "net/VersionManager.h"
#include "photos/camera/ARCameraScreen.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Doors.h"

#include <QVideoFrame>
#include <QVideoSink>

using namespace Qt::StringLiterals;

namespace Drov {
using Texts = ARCameraScreen::TextHolder;

void PermissionAuthorization::Begin()
{
    // Nobody films while the game is put away.
    AppEvents::Get().Paused.Add(this, [this] {
        // Closed without clearing open, which is how the resume below knows that it must open the
        // camera again.
        if (open) Device::Get().Camera->Close();
    });
    AppEvents::Get().Resumed.Add(this, [this] {
        if (open) findWebCams();
    });
    Start([this]() -> Task {
        const auto &permissions = *Device::Get().Permissions;
        if (!permissions.Has(Permission::Camera)) co_await RequestUserPermission(Permission::Camera);
        // Read again from the system instead of from the answer, since the question may have ended
        // without one. Until here allowed is empty, which means not decided yet.
        allowed = permissions.Has(Permission::Camera);
        if (*allowed) {
            findWebCams();
            co_return;
        }
        static const QString Refusals = u"ARCameraUnauthorizedCount"_s;
        auto &store = SaveStore::Get();
        // Nothing stored counts as 1. On Android 11 the first refusal shows the first text and
        // stores 2, so the next one shows the second text; on other versions this code leaves the
        // value alone.
        const bool first = store.Load<int>(Refusals, 1) == 1;
        if (first && VersionManager::GetAndroidVersion() == 11) store.Save(Refusals, 2); // it asks only once
        co_await UnauthorizedUseCamera(first ? Texts::PermissionCameraText : Texts::PermissionCamera2Text);
    });
}

// Only the time counts in which she has the game before her, not the system's question.
Task PermissionAuthorization::RequestUserPermission(Permission what)
{
    // Shared, because the answer may come after the wait below has given up and its task has
    // ended.
    const auto answered = std::make_shared<bool>(false);
    Device::Get().Permissions->Ask(what, [answered](Outcome) { *answered = true; });
    co_await Until([answered, elapsed = 0., before = FrameLoop::Get().RealTime()]() mutable {
        const double now = FrameLoop::Get().RealTime();
        // Time under the system's question adds nothing: 20 seconds there and .5 back in the game
        // still end the wait only after that last half second. This covers a system that never
        // answers.
        if (AppEvents::Get().HasFocus() && !AppEvents::Get().IsPaused()) elapsed += now - before;
        before = now;
        return *answered || elapsed > .5;
    });
}

Task PermissionAuthorization::UnauthorizedUseCamera(QString text)
{
    auto *screen = ARCameraScreen::Instance();
    // The refusal can be known before the screen is up. The message waits for it, or for the
    // screen to be gone.
    co_await Until([screen = Ref(screen)] { return !screen || screen->IsShowingScreen(); });
    co_await Tell(screen, {.Text = text, .Figure = u"him"_s});
    ScreenManager::Instance()->UnloadScreensByType(ScreenTypes::Tutorial);
    Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(screen));
}

void PermissionAuthorization::findWebCams()
{
    auto &camera = *Device::Get().Camera;
    const QStringList names = camera.Names();
    if (selectCamera >= names.size()) selectCamera = 0; // unplugged while the game was put away
    open = selectCamera < names.size();
    // A new camera has to prove itself again, even if the one before had a picture.
    live = false;
    trouble = open ? QString() : Texts::NoCameraText;
    emit changed();
    if (!open) return;
    camera.OnPicture.Add(this, [this](const QVideoFrame &picture) {
        static constexpr int LeastWidth = 17; // before its first picture a camera may send a small empty one
        if (picture.width() < LeastWidth) return;
        // Each picture goes on to the sink, but only the first usable one gets past the test of
        // live and tells QML. It also clears the dark-camera text if it comes late.
        if (target)
            if (auto *sink = target->property("videoSink").value<QVideoSink *>()) sink->setVideoFrame(picture);
        if (live) return;
        live = true;
        trouble.clear();
        emit changed();
    });
    camera.Open(names[selectCamera], {1920, 1080}, 30);
    // An older wait would go by its own earlier deadline and could call the new camera dark too
    // soon.
    opening.Stop();
    opening = Start([this] { return ResizeQuad(); });
}

// The picture covers the place by itself; what is waited for is the first one.
Task PermissionAuthorization::ResizeQuad()
{
    static constexpr double Patience = 4;
    // Ends with the first picture or after 4 seconds. The camera stays open in either case.
    co_await Until([this, end = FrameLoop::Get().RealTime() + Patience] { return live || FrameLoop::Get().RealTime() > end; });
    if (live) co_return;
    trouble = Texts::DarkCameraText;
    emit changed();
}

Task PermissionAuthorization::ChangeCamera()
{
    if (Device::Get().Camera->Names().size() < 2) co_return;
    ReleaseCamera();
    // Goes back and forth between the first two names, 0 and 1. findWebCams falls back to 0 if
    // that one has vanished.
    selectCamera = 1 - selectCamera;
    findWebCams();
    // Waits for a picture or the end of patience, at most about 4 seconds; a camera that works is
    // then shown for one more.
    co_await Ended(opening);
    if (live) co_await RealSeconds(1);
}

void PermissionAuthorization::ReleaseCamera()
{
    // A second call does nothing. With open cleared, a later resume doesn't open the camera again
    // either.
    if (!std::exchange(open, false)) return;
    Device::Get().Camera->OnPicture.Remove(this);
    Device::Get().Camera->Close();
}

void PermissionAuthorization::OnDisable()
{
    ReleaseCamera();
    GameItem::OnDisable();
}
} // namespace Drov

#include "moc_PermissionAuthorization.cpp"
