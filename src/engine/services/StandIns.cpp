/*
 * Answers on the desktop what the game asks of a phone's services. Many requests go through
 * StandIn::Answer, which gives the outcome held in Next a frame later, or Done if none was set.
 * Picking, sharing and signing in look at Next first: when it is empty, they can turn to the
 * person through DesktopWindows or a browser page.
 */
#include "engine/services/StandIns.h"

#include "engine/core/AppEvents.h"
#include "engine/services/BrowserSignIn.h"
#include "engine/services/DesktopWindows.h"

#include <QDir>
#include <QFileInfo>
#include <QStandardPaths>

using namespace Qt::StringLiterals;

Device::Device()
    : System(std::make_unique<DesktopSystem>()), Pickers(std::make_unique<PickerStandIn>()),
      Permissions(std::make_unique<PermissionStandIn>()), Location(std::make_unique<LocationStandIn>()),
      Gallery(std::make_unique<GalleryStandIn>()), Camera(std::make_unique<CameraStandIn>()), Sharing(std::make_unique<SharingStandIn>()),
      Ads(std::make_unique<AdStandIn>()), SignIn(std::make_unique<SignInStandIn>()), Review(std::make_unique<ReviewStandIn>()),
      Attribution(std::make_unique<AttributionStandIn>()), Crashes(std::make_unique<CrashStandIn>()), Push(std::make_unique<PushStandIn>()),
      Notifications(std::make_unique<NotificationStandIn>()),
      DataFolder(QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + u"/velmina/data"_s)
{
}

Device &Device::Get()
{
    FrameLoop::Get(); // made first, it ends last: a request may still be waiting when the app quits
    static Device device;
    return device;
}

// Next is read now, not in the later frame, so changing it afterwards does not touch a request
// that is already waiting. Silent returns before anything starts: done is then never called.
void StandIn::Answer(std::function<void(Outcome)> done)
{
    const Outcome outcome = Next.value_or(Outcome::Done);
    if (outcome == Outcome::Silent) return;
    Start([=]() -> Task {
        co_await NextFrame();
        done(outcome);
    });
}

bool PickerStandIn::ShowDate(QDate initial, std::function<void(Outcome, QDate)> done)
{
    // Without a told outcome nothing is shown and done is never called; false sends the caller to
    // its own way of asking.
    if (!Next) return false;
    Answer([=, date = Date.isValid() ? Date : initial](Outcome outcome) { done(outcome, date); });
    return true;
}

bool PickerStandIn::ShowTime(QTime initial, std::function<void(Outcome, QTime)> done)
{
    if (!Next) return false;
    Answer([=, time = Time.isValid() ? Time : initial](Outcome outcome) { done(outcome, time); });
    return true;
}

void PermissionStandIn::Ask(Permission what, std::function<void(Outcome)> done)
{
    Answer([=, this](Outcome outcome) {
        // Only a Done is turned into a refusal; another told outcome passes unchanged. Given is
        // filled before done runs, so Has is already true inside the callback.
        if (outcome == Outcome::Done && Refused.contains(what)) outcome = Outcome::Refused;
        if (outcome == Outcome::Done) Given << what;
        done(outcome);
    });
}

void LocationStandIn::Find(float, double seconds, std::function<void(Outcome, Place)> done)
{
    const bool finds = On && Next.value_or(Outcome::Done) == Outcome::Done;
    const bool waits = On && Next == Outcome::Silent; // for a place that never comes
    Start([=, this]() -> Task {
        // Unlike in Answer, Silent still ends here, as a failure. With seconds at 10 it comes
        // after the full 10, the other outcomes after 0.3; with seconds at 0.1 they all come after
        // 0.1.
        co_await Seconds(waits ? seconds : std::min(seconds, .3));
        done(finds ? Outcome::Done : Outcome::Failed, finds ? Here : Place());
    });
}

QString GalleryStandIn::Folder() { return HerFolder.isEmpty() ? QDir::cleanPath(Device::Get().DataFolder + u"/../Gallery"_s) : HerFolder; }

void GalleryStandIn::Pick(const QString &, std::function<void(Outcome, QString)> done)
{
    // A silent pick never reaches end, which clears busy, so it must not set it.
    busy = Next != Outcome::Silent;
    const auto end = [=, this](Outcome outcome, const QString &file) {
        busy = false;
        done(outcome, outcome == Outcome::Done ? file : QString());
    };
    if (Next) return Answer([=, file = File](Outcome outcome) { end(outcome, file); });
    Start([=]() -> Task {
        const QString file = co_await DesktopWindows::ChoosePicture();
        end(file.isEmpty() ? Outcome::Cancelled : Outcome::Done, file);
    });
}

// The name may come from outside: only its last part counts.
static bool SaveAs(const QString &folder, const QString &wished, const QByteArray &bytes)
{
    const QFileInfo name(QFileInfo(wished).fileName());
    if (name.completeBaseName().isEmpty() || name.fileName().startsWith(u'.') || !QDir().mkpath(folder)) return false;
    for (int copy = 1; copy < 10000; ++copy) {
        const QString number = copy > 1 ? u" (%1)"_s.arg(copy) : QString();
        // A second "cat.png" becomes "cat (2).png", a third "cat (3).png".
        QFile file(folder + u'/' + name.completeBaseName() + number + u'.' + name.suffix());
        // NewOnly fails on an existing file, so no earlier picture is overwritten. Only that
        // failure moves on to the next number; any other, such as a folder without write access,
        // ends the search.
        if (!file.open(QIODevice::NewOnly)) {
            if (file.exists()) continue;
            return false;
        }
        // flush brings a full disk to light while the half-written file can still be removed.
        if (file.write(bytes) == bytes.size() && file.flush()) return true;
        file.remove();
        return false;
    }
    return false;
}

void GalleryStandIn::Save(const QByteArray &picture, const QString &name, std::function<void(Outcome)> done)
{
    Answer([=](Outcome outcome) {
        if (outcome == Outcome::Done && !SaveAs(Folder(), name, picture)) outcome = Outcome::Failed;
        if (outcome == Outcome::Done && !HerFolder.isEmpty())
            DesktopWindows::ShowToast(Device::Get().Text(u"Device-PictureSaved-text"_s).replace(u"{0}"_s, QDir(HerFolder).dirName()));
        done(outcome);
    });
}

void SharingStandIn::Share(Target target, const QString &text, const QVector<Attachment> &pictures, std::function<void(Outcome)> done)
{
    Text = text;
    Pictures = pictures;
    if (Next) return Answer(done);
    Start([=]() -> Task {
        co_await NextFrame();
        done(co_await DesktopWindows::Share(target, text, pictures));
    });
}

void AttributionStandIn::Start(const QString &, const QString &appId)
{
    const bool kept = File.Write(u"start "_s + appId);
    // Called before Start returns, not in a later frame; 200 means that the journal took the line,
    // 500 that it did not.
    if (OnRequestResponse) OnRequestResponse(kept ? 200 : 500);
}

void AttributionStandIn::Send(const QString &event, const QMap<QString, QString> &values)
{
    QString line = event;
    // "level" with coins 5 and day 2 gives: level coins="5" day="2", sorted by key. Both texts go
    // into one arg call, so a %1 inside them stays as it is.
    for (auto value = values.begin(); value != values.end(); ++value) line += u" %1=\"%2\""_s.arg(value.key(), value.value());
    const bool kept = File.Write(line);
    if (OnInAppResponse) OnInAppResponse(kept ? 200 : 500);
}

void AttributionStandIn::Log(const QString &tag, const QString &message)
{
    if (Debug) File.Write(tag + message);
}

void StandIn::UseServer(const QString &url, const QUrl &signInPage)
{
    auto &device = Device::Get();
    if (auto *push = dynamic_cast<PushStandIn *>(device.Push.get())) push->Server = url;
    if (auto *signIn = dynamic_cast<SignInStandIn *>(device.SignIn.get())) signIn->Page = signInPage;
}

// Defined here, where BrowserSignIn is complete: the header only names it, and the unique_ptr must
// be able to delete it.
SignInStandIn::SignInStandIn() = default;
SignInStandIn::~SignInStandIn() = default;
void SignInStandIn::SignOut() { browser.reset(); }

void SignInStandIn::SignIn(const QString &clientId, const QStringList &scopes, std::function<void(Outcome, QString)> done)
{
    // A told outcome goes before the page. A second call replaces the sign-in that is still held.
    if (!Next && !Page.isEmpty()) {
        browser = std::make_unique<BrowserSignIn>(Page, clientId, scopes, done);
        return;
    }
    qInfo("A phone would ask for an account now.");
    Answer([=](Outcome outcome) { done(outcome, outcome == Outcome::Done ? u"stand-in-code"_s : QString()); });
}

void ReviewStandIn::Ask(std::function<void(Outcome)> done)
{
    ++Asked;
    qInfo("A phone would ask for stars now.");
    Answer(done);
}
