// What can be chosen of each stand-in. A new service adds its line to the table at the end.
#include "engine/services/StandIns.h"

#include <QFileInfo>
#include <QHash>

using namespace Qt::StringLiterals;

namespace {
using Words = QStringList;
using Choice = std::function<bool(const Words &)>;

// An unknown word leaves `value` as it was. "ask" counts as found and puts an empty optional
// there, so the result must not be judged by the value.
template<class T> bool Named(const QHash<QString, T> &names, const QString &word, T &value)
{
    const auto found = names.constFind(word);
    if (found != names.constEnd()) value = *found;
    return found != names.constEnd();
}

// A place past the last word reads as an empty string, which is no number, so too few words fail
// like wrong ones and `value` stays.
template<class T> bool Number(const Words &words, int place, T &value)
{
    bool ok = false;
    const double number = words.value(place).toDouble(&ok);
    if (ok) value = T(number);
    return ok;
}

// `tell` makes of the words what it can.
template<class S, class Service> Choice Of(std::unique_ptr<Service> Device::*service, bool (*tell)(S &, const Words &))
{
    return [=](const Words &words) {
        // Looked up at each call, so the table can be built before the services are. Null when the
        // device holds no S here; then nothing can be chosen.
        auto *standIn = dynamic_cast<S *>((Device::Get().*service).get());
        return standIn && tell(*standIn, words);
    };
}

// For requests that end: their outcome, or a value, which is "done" with that. "ask" leaves it to the person again.
template<class S, class Service> Choice Ending(std::unique_ptr<Service> Device::*service, bool (*value)(S &, const Words &))
{
    static const QHash<QString, std::optional<Outcome>> outcomes{{u"done"_s, Outcome::Done},       {u"cancelled"_s, Outcome::Cancelled},
                                                                 {u"refused"_s, Outcome::Refused}, {u"failed"_s, Outcome::Failed},
                                                                 {u"silent"_s, Outcome::Silent},   {u"ask"_s, std::nullopt}};
    return [=](const Words &words) {
        auto *standIn = dynamic_cast<S *>((Device::Get().*service).get());
        if (!standIn) return false;
        // Only a lone word is tried as an outcome: "push silent" sets one, while "push silent
        // night" goes on to `value` as a title and a text.
        if (words.size() == 1 && Named(outcomes, words[0], standIn->Next)) return true;
        if (!value(*standIn, words)) return false;
        standIn->Next = Outcome::Done;
        return true;
    };
}

template<class S> bool NoValue(S &, const Words &) { return false; }

template<class T> bool Take(T &into, const T &value, bool valid)
{
    if (valid) into = value;
    return valid;
}

bool File(GalleryStandIn &gallery, const Words &words) { return Take(gallery.File, words.value(0), QFileInfo::exists(words.value(0))); }

bool Date(PickerStandIn &pickers, const Words &words)
{
    // "2023-02-29" gives an invalid date, so the former one stays.
    const QDate date = QDate::fromString(words.value(0), Qt::ISODate);
    return Take(pickers.Date, date, date.isValid());
}

bool Time(PickerStandIn &pickers, const Words &words)
{
    const QTime time = QTime::fromString(words.value(0), u"HH:mm"_s);
    return Take(pickers.Time, time, time.isValid());
}

bool Cameras(CameraStandIn &camera, const Words &words) { return Number(words, 0, camera.Count); }
// A negative number takes the choice back: FreeMegabytes then measures the disk again.
bool Free(DesktopSystem &system, const Words &words) { return Number(words, 0, system.Free); }

bool Place(LocationStandIn &location, const Words &words)
{
    const bool off = words == Words{u"off"_s};
    // Both numbers go into a local place first, so a good latitude with a bad longitude changes
    // nothing.
    LocationService::Place here;
    if (!off && !(Number(words, 0, here.Latitude) && Number(words, 1, here.Longitude))) return false;
    location.On = !off;
    if (!off) location.Here = here;
    return true;
}

bool Battery(DesktopSystem &system, const Words &words)
{
    // The level is a share of 1: "battery 0.2 charging" is a fifth full and charging. Below 0,
    // BatteryLevel and IsCharging ask the real battery again.
    system.Charging = words.value(1) == u"charging"_s;
    return Number(words, 0, system.Battery);
}

bool Insets(DesktopSystem &system, const Words &words)
{
    double above = 0, below = 0;
    if (!Number(words, 0, above) || !Number(words, 1, below)) return false;
    // "insets 44 34" sets {0, 44, 0, 34}.
    system.Insets.Set({0, above, 0, below});
    return true;
}

bool Apps(SharingStandIn &sharing, const Words &words)
{
    using Target = SharingService::Target;
    // The table holds what is missing, so "all" maps to an empty list.
    static const QHash<QString, QVector<Target>> missing{{u"all"_s, {}}, {u"none"_s, {Target::Twitter, Target::Facebook, Target::Mail}}};
    return Named(missing, words.value(0), sharing.Missing);
}

bool Allow(PermissionStandIn &permissions, const Words &words)
{
    static const QHash<QString, Permission> names{{u"camera"_s, Permission::Camera},
                                                  {u"location"_s, Permission::Location},
                                                  {u"photos"_s, Permission::Photos},
                                                  {u"notifications"_s, Permission::Notifications}};
    static const QHash<QString, bool> answers{{u"given"_s, true}, {u"refused"_s, false}};
    Permission what{};
    bool given = false;
    // Both words are checked before either set changes. The permission then enters one set and
    // leaves the other: "camera refused" after "camera given" leaves it only in Refused.
    if (!Named(names, words.value(0), what) || !Named(answers, words.value(1), given)) return false;
    (given ? permissions.Given : permissions.Refused) << what;
    (given ? permissions.Refused : permissions.Given).remove(what);
    return true;
}

bool Film(AdStandIn &ads, const Words &words)
{
    using End = AdStandIn::End;
    static const QHash<QString, End> ends{{u"done"_s, End::Rewarded},
                                          {u"closed"_s, End::ClosedEarly},
                                          {u"not-loaded"_s, End::NotLoaded},
                                          {u"not-shown"_s, End::NotShown},
                                          {u"expired"_s, End::Expired}};
    // Naming an end also clears Silent: "ad silent" and then "ad closed" leaves Silent off and
    // Next at ClosedEarly.
    ads.Silent = words == Words{u"silent"_s};
    return ads.Silent || Named(ends, words.value(0), ads.Next);
}

bool Message(PushStandIn &push, const Words &words)
{
    if (words.size() < 2) return false;
    PushService::Message message{true, words[0], words[1], {}, {}, words.contains(u"opened"_s)};
    // Split at the first "=": "link=a=b" gives the key "link" the value "a=b". A word without "="
    // or without a key is no data, which keeps "opened" out.
    for (const QString &word : words.mid(2))
        if (const qsizetype sign = word.indexOf(u'='); sign > 0) message.Data[word.left(sign)] = word.mid(sign + 1);
    push.Receive(message);
    return true;
}

bool Note(NotificationStandIn &notifications, const Words &words)
{
    // Notes whose time is still to come are left out, and the last is the one sent last, not the
    // one due last.
    const auto shown = notifications.Shown();
    return words == Words{u"open"_s} && !shown.isEmpty() && notifications.Open(shown.last().Id);
}

const QHash<QString, Choice> &Choices()
{
    // Of is for states that hold until changed, Ending for those where the outcome of the next
    // request can be set too.
    static const QHash<QString, Choice> all{
        {u"gallery"_s, Ending(&Device::Gallery, File)},
        {u"share"_s, Ending(&Device::Sharing, NoValue<SharingStandIn>)},
        {u"apps"_s, Of(&Device::Sharing, Apps)},
        {u"date"_s, Ending(&Device::Pickers, Date)},
        {u"time"_s, Ending(&Device::Pickers, Time)},
        {u"battery"_s, Of(&Device::System, Battery)},
        {u"free"_s, Of(&Device::System, Free)},
        {u"insets"_s, Of(&Device::System, Insets)},
        {u"camera"_s, Ending(&Device::Camera, Cameras)},
        {u"permission"_s, Of(&Device::Permissions, Allow)},
        {u"location"_s, Ending(&Device::Location, Place)},
        {u"ad"_s, Of(&Device::Ads, Film)},
        {u"sign-in"_s, Ending(&Device::SignIn, NoValue<SignInStandIn>)},
        {u"review"_s, Ending(&Device::Review, NoValue<ReviewStandIn>)},
        {u"push"_s, Ending(&Device::Push, Message)},
        {u"note"_s, Of(&Device::Notifications, Note)},
    };
    return all;
}
} // namespace

// An empty result means that the choice was taken, otherwise it is the reason why not. The first
// word picks the entry and the rest goes to it: "insets 44 34" calls Insets with "44" and "34".
QString StandIn::Choose(const QStringList &words)
{
    // An unknown word gives an empty function, and calling that would throw.
    const Choice choice = Choices().value(words.value(0));
    if (!choice) return u"the device has no "_s + words.value(0);
    return choice(words.mid(1)) ? QString() : u"that cannot be chosen"_s;
}
