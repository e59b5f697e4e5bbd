#include "shell/loading/LoadingScreenMain.h"

#include "engine/core/FrameLoop.h"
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
    co_await RealSeconds(Moment);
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

void LoadingScreenMain::OnDestroy()
{
    // The tips lie on the full screen and make no sense without it.
    if (loadingScreenType == int(LoadingScreenType::FullScreen))
        if (auto *manager = Drov::ScreenManager::Instance()) manager->DestroyLoadingScreensByType(LoadingScreenType::Tips);
    ScreenBase::OnDestroy();
}

#include "moc_LoadingScreenMain.cpp"
