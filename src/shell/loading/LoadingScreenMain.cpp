#include "shell/loading/LoadingScreenMain.h"

#include "shell/screens/ScreenManager.h"

using Drov::Enums::LoadingScreenType;

void LoadingScreenMain::OnStart()
{
    if (loadingScreenRunningAnimalAnimtion) loadingScreenRunningAnimalAnimtion->Init(barShown);
    if (loadingScreenNowLoadingAnimation) loadingScreenNowLoadingAnimation->Init(barShown);
}

void LoadingScreenMain::ShowLoadingProgress(float currentKb, float totalKb)
{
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
