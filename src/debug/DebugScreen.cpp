/*
 * Closes a developer page: one that lies over a dialog just goes, any other hands over to a
 * transition, home after a successful login and else to the title.
 */
#include "debug/DebugScreen.h"

#include "net/PlayerDataManager.h"
#include "shell/screens/Doors.h"
#include "shell/screens/UIBase.h"
#include "shell/transitions/Transitions.h"

namespace Drov {
void DebugScreen::Leave()
{
    if (qobject_cast<UIBase *>(parentItem())) return Destroy(); // it lies above a dialog
    if (PlayerDataManager::Instance()->LoginStatus == Enums::LoginStatus::Success)
        Transitions::Instance()->FinalizeAllBeforeGoHome();
    else
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
}
} // namespace Drov

#include "moc_DebugScreen.cpp"
