#include "engine/services/AdStandIn.h"

#include "engine/core/AppEvents.h"
#include "engine/services/AdFilm.h"

#include <QLocale>

using namespace Qt::StringLiterals;

void AdStandIn::SetModes(bool test, bool debug)
{
    Test = test;
    Debug = debug;
}

void AdStandIn::AskEUAccess(std::function<void(bool)> done)
{
    Start([=, this]() -> Task {
        co_await NextFrame();
        done(InEurope);
    });
}

void AdStandIn::FindCountry(std::function<void(QString)> done)
{
    Start([=]() -> Task {
        co_await NextFrame();
        done(QLocale::system().name().section(u'_', 1));
    });
}

void AdStandIn::Create(const QString &placement, std::function<void(const Report &)> teller)
{
    running.Stop();
    Placement = placement;
    tell = std::move(teller);
    there = -1;
    ready = false;
}

void AdStandIn::Tell(Step what, bool good, const QString &reason)
{
    const auto now = tell; // it may ask for the next film
    if (now) now({what, u"stand-in"_s, good, reason});
}

void AdStandIn::Preload(const Warning &) { there = FrameLoop::Get().RealTime() + LoadTime; }

void AdStandIn::Load(const Warning &words)
{
    warning = words;
    running.Stop();
    running = Start([this]() -> Task {
        Tell(Step::LoadStarted);
        if (there < 0) there = FrameLoop::Get().RealTime() + LoadTime;
        co_await Until([this] { return !Silent && FrameLoop::Get().RealTime() >= there; });
        there = -1;
        const bool has = Next != End::NotLoaded;
        Tell(Step::LoadResult, has, has ? QString() : u"NO_STOCK"_s);
        if (!has) {
            Tell(Step::FailedToLoad, false, u"NO_STOCK"_s);
        } else if (Next == End::Expired) {
            Tell(Step::Expired);
        } else {
            ready = true;
            Tell(Step::Received);
        }
    });
}

void AdStandIn::Show()
{
    const bool shows = std::exchange(ready, false) && Next != End::NotShown;
    running = Start([this, shows]() -> Task {
        co_await NextFrame();
        if (shows)
            co_await Film();
        else
            Tell(Step::FailedToShow, false, u"NOT_READY"_s);
    });
}

Task AdStandIn::Film()
{
    closed = false;
    bool whole = false;
    {
        const Ref<AdFilm> film(AdFilm::Open(warning)); // none where nothing can be shown
        AppEvents::Get().SetPaused(true);
        const auto back = qScopeGuard([film] { // however the film ends, the game goes on
            if (film) film->Destroy();
            AppEvents::Get().SetPaused(false);
        });
        Tell(Step::Opened);
        double left = Length, before = FrameLoop::Get().RealTime();
        while (left > 0 && !closed && !(film && film->Ended())) {
            if (film) film->SetSeconds(int(std::ceil(left)));
            co_await NextFrame();
            const double now = FrameLoop::Get().RealTime();
            if (!film || !film->IsAsking()) left -= now - before;
            before = now;
            if (Next == End::ClosedEarly && left < Length / 2) closed = true;
        }
        whole = left <= 0 && !closed;
        if (whole) Tell(Step::Completed);
    }
    co_await NextFrame();
    Tell(Step::Closed);
}
