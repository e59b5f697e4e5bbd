#include "story/player/ChangeSpeedDialog.h"

#include "common/GlobalVariables.h"
#include "net/PlayerDataManager.h"
#include "story/player/MirelForAddressableChapterLoad.h"

namespace Drov {
void ChangeSpeedDialog::Show(DisplayOption option)
{
    msgSpeed = PlayerDataManager::MsgSpeed();
    emit msgSpeedChanged();
    UIBase::Show(std::move(option), true);
}

// It closes at once; the letters follow when the server has taken it.
void ChangeSpeedDialog::PressOk()
{
    if (!Interactable()) return;
    if (msgSpeed != PlayerDataManager::MsgSpeed()) {
        PlayerDataManager::SetMsgSpeed(msgSpeed);
        const auto follow = [](bool saved) {
            auto *starter = Mirel::MirelForAddressableAdvEngineStarter::Instace();
            if (saved && starter) starter->SetMessegeSpeed();
        };
        PlayerDataManager::Instance()->SendSettingToServer(follow, true); // a lost line must not lead her out of the story
    }
    Hide();
}

void ChangeSpeedDialog::OnAndroidBackButtonPressed()
{
    PlaySystemSe(GlobalVariables::SeRef04SeCancel);
    Hide();
}
} // namespace Drov

#include "moc_ChangeSpeedDialog.cpp"
