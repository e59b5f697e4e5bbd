#include "shell/loading/LoadingScreenMain.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Templates.h"
#include "shell/screens/ScreenManager.h"

using Drov::Enums::LoadingScreenType;

// The title and the first choice lead to long loads. Below nothing, over a cover and with tips to read it has to be there.
bool LoadingScreenMain::MayBeQuick() const
{
    const auto *manager = Drov::ScreenManager::Instance();
    const auto *below = manager->ShowingLastScreen();
    const auto covers = [](const ScreenBase *other) {
        return other->opacity() > 0 && other->property("loadingScreenType").toInt() != int(LoadingScreenType::Icon);
    };
    return loadingScreenType == int(LoadingScreenType::FullScreen) && below && !below->IsLocalScreen &&
           std::ranges::none_of(manager->ShowingLoadingScreenList, covers);
}

Task LoadingScreenMain::Appear()
{
    setOpacity(0);
    bool covered = false, uncovered = false; // the next screen may show before it is ready: then the small sign will do
    co_await Until([&, end = FrameLoop::Get().RealTime() + Moment] {
        const auto *canvas = GameCanvas::Instance();
        covered |= canvas && canvas->IsCovered();
        uncovered = covered && !canvas->IsCovered();
        return FrameLoop::Get().RealTime() >= end;
    });
    if (uncovered) { // she sees where she is, and would lose it again
        sign = Drov::ScreenManager::Instance()->AllTemplates().Create<ScreenBase>(QStringLiteral("LoadingIcon"), parentItem());
        if (sign) sign->setZ(z());
        co_return;
    }
    for (; opacity() < 1; setOpacity(std::min(1., opacity() + FrameLoop::Get().DeltaTime() / .2))) co_await NextFrame();
}

void LoadingScreenMain::OnEnable()
{
    ScreenBase::OnEnable();
    if (MayBeQuick()) appear = Start([this] { return Appear(); });
}

void LoadingScreenMain::OnStart()
{
    if (loadingScreenRunningAnimalAnimtion) loadingScreenRunningAnimalAnimtion->Init(barShown);
    if (loadingScreenNowLoadingAnimation) loadingScreenNowLoadingAnimation->Init(barShown);
}

void LoadingScreenMain::ShowLoadingProgress(float currentKb, float totalKb)
{
    appear.Stop();
    setOpacity(1);
    barShown = true;
    fill = totalKb > 0 ? std::clamp(double(currentKb) / totalKb, 0., 1.) : 0;
    emit progressChanged();
    if (loadingScreenRunningAnimalAnimtion) loadingScreenRunningAnimalAnimtion->SetLoadingBarShownStatus(true);
    if (loadingScreenNowLoadingAnimation) loadingScreenNowLoadingAnimation->SetLoadingBarShownStatus(true);
}

QString LoadingScreenMain::LoadingPercent() const { return QString::number(fill * 100, 'f', 1) + '%'; }

Task LoadingScreenMain::Fade()
{
    for (; opacity() > 0; setOpacity(std::max(0., opacity() - FrameLoop::Get().DeltaTime() / .18))) co_await NextFrame();
    Destroy();
}

void LoadingScreenMain::Dismiss()
{
    appear.Stop();
    if (opacity() == 0 || !Active() || loadingScreenType == int(LoadingScreenType::Icon)) return Destroy();
    setEnabled(false);
    if (!Drov::ScreenManager::Instance()->GetLoadingScreenByType(LoadingScreenType::Tips).empty())
        setProperty("logo", false); // it has lain below them
    appear = Start([this] { return Fade(); });
    DropTips();
}

void LoadingScreenMain::OnDestroy()
{
    if (sign) sign->Destroy();
    DropTips();
    ScreenBase::OnDestroy();
}

void LoadingScreenMain::DropTips()
{
    // The tips lie on the full screen and make no sense without it.
    if (loadingScreenType == int(LoadingScreenType::FullScreen))
        if (auto *manager = Drov::ScreenManager::Instance()) manager->DestroyLoadingScreensByType(LoadingScreenType::Tips);
}

#include "moc_LoadingScreenMain.cpp"
