#include "shell/screens/Doors.h"

#include "engine/core/Templates.h"

namespace Drov::Doors {
bool IsOpen(const QString &address) { return ScreenManager::Instance()->AllTemplates().Has(ScreenAddress::TemplateName(address)); }

bool Go(const QString &address, DisplayOption option, ScreenManager::CallBack shown, ScreenManager::OnFailed failed)
{
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    return screens->ShowScreen(address, std::move(option), std::move(shown), std::move(failed));
}
} // namespace Drov::Doors
