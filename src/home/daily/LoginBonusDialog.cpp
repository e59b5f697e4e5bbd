#include "home/daily/LoginBonusDialog.h"

#include "masterdata/MasterDataDeserializer.h"
#include "net/ShownToday.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
using SoundUtil::SeType;

static QString Mark(const Array<Api::LoginbonusResponseDataBonusHistory> &history)
{
    return u"bonus "_s + QString::number(history.empty() ? 0 : history.front().mst_login_bonus_id);
}

bool LoginBonusDialog::IsNew(const Array<Api::LoginbonusResponseDataBonusHistory> &history) { return !ShownToday::Has(Mark(history)); }

Task LoginBonusDialog::ShowAll(const ScreenBase *screen, Array<Array<Api::LoginbonusResponseDataBonusHistory>> bonuses)
{
    for (const auto &history : bonuses) {
        if (!IsNew(history)) continue;
        auto bonus = HomeRules::ShownBonus(MasterDataDeserializer::Instance(), history);
        if (!bonus) continue;
        auto option = NewOption<CommonDialogUIDisplayOptionBase>(screen);
        option->Bonus = *std::move(bonus);
        const Ref<LoginBonusDialog> dialog(
            ScreenManager::Instance()->CreateDialog<LoginBonusDialog>(u"LoginBonusDialog"_s, option, screen->CommonDialogParent));
        co_await Until([dialog] { return !dialog || dialog->IsLeaving(); });
        if (dialog) ShownToday::Add(Mark(history));
    }
}

void LoginBonusDialog::Show(DisplayOption option)
{
    if (const auto *own = ExactOption<CommonDialogUIDisplayOptionBase>(option)) Read(own->Bonus);
    Start([this, option] { return Receive(option); });
}

void LoginBonusDialog::Read(const HomeRules::LoginBonus &bonus)
{
    event = bonus.IsEvent();
    banner = event ? u"2DBannerImages/"_s + bonus.Banner() : QString();
    getLog = bonus.GotText();
    period = bonus.period;
    todayNum = bonus.today;
    int number = 0;
    for (const auto &day : bonus.days) {
        ++number;
        days << QVariantMap{{u"day"_s, QString(TextHolder::DayText).replace(u"{0}"_s, QString::number(number))},
                            {u"icon"_s, day.icon.isEmpty() ? QString() : u"2DStoreMerchandiseIcons/"_s + day.icon},
                            {u"count"_s, day.number},
                            {u"status"_s, number < todayNum    ? Done
                                          : number == todayNum ? Today
                                                               : Yet},
                            {u"received"_s, day.isReceived},
                            {u"completed"_s, bonus.IsCompletedBy(number)}};
    }
    emit optionChanged();
}

Task LoginBonusDialog::Receive(DisplayOption option)
{
    co_await Seconds(dialogWaitTime);
    SoundUtil::PlaySe(SeType::Popup);
    UIBase::Show(option, true);
    co_await Until([this] { return dialogUiView->Visibility() == 1; });
    skippable = true;
    emit stampChanged();
    co_await Seconds(ReceiveWaitTime);
    Stamp();
    co_await Seconds(StampTime);
    Stand();
}

void LoginBonusDialog::Stamp()
{
    if (std::exchange(stamped, true)) return;
    SoundUtil::PlaySe(SeType::LoginBonus);
    emit stampChanged();
}

void LoginBonusDialog::Stand()
{
    if (std::exchange(stands, true)) return;
    emit stampChanged();
}

void LoginBonusDialog::Skip()
{
    if (!skippable) return;
    Stamp();
    Stand();
}

void LoginBonusDialog::Close()
{
    if (stands) Hide();
}

void LoginBonusDialog::OnAndroidBackButtonPressed()
{
    if (!stands) return;
    SoundUtil::PlaySe(SeType::Ok);
    Hide();
}
} // namespace Drov

#include "moc_LoginBonusDialog.cpp"
