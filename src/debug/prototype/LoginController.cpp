/*
 * Compares today's day number with the last one stored, so a bonus is due at most once a day. The
 * two checks keep their day under different keys, so one does not use up the other.
 */
#include "debug/prototype/LoginController.h"

#include "debug/prototype/SettingData.h"
#include "engine/storage/SaveStore.h"

using namespace Qt::StringLiterals;

namespace Drov {
bool LoginController::LoginCheck()
{
    const int last = SettingData::Number(u"Date"_s), today = SettingData::Today();
    // Stored 100 and today 100 or 99: no bonus, and 100 stays. Today 101: 101 is stored and the
    // answer is yes.
    if (last && today <= last) return false;
    SettingData::SetNumber(u"Date"_s, today);
    if (!last) return false;
    InitData();
    return true;
}

void LoginController::HideLoginBonusUIView()
{
    if (backdrop) backdrop->setVisible(false);
    if (dialog) dialog->setVisible(false);
}

void LoginBonusDialogUI::OnShow()
{
    if (backdrop) backdrop->setVisible(true);
    if (dialog) dialog->setVisible(true);
}

bool LoginBonusDialogUI::LoginCheckAndInit()
{
    auto &store = SaveStore::Get();
    const int today = SettingData::Today();
    if (today <= store.Load<int>(SaveInfoManager::TODAY_DATE)) return false;
    InitData();
    store.Save<int>(SaveInfoManager::TODAY_DATE, today);
    return true;
}
} // namespace Drov

#include "moc_LoginController.cpp"
