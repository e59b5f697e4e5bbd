#pragma once
// One login bonus: today's present, and its card of days, onto which a stamp comes down. She may skip the wait for it.
#include "common/TextByKey.h"
#include "masterdata/rules/HomeRules.h"
#include "shell/screens/UIBase.h"

#include <QVariantList>

namespace Drov {
class LoginBonusDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool event MEMBER event NOTIFY optionChanged)       // it has a banner; else he hands the present over
    Q_PROPERTY(QString banner MEMBER banner NOTIFY optionChanged)  // "<group>/<name>"
    Q_PROPERTY(QVariantList days MEMBER days NOTIFY optionChanged) // day, icon, count, status, received, completed
    Q_PROPERTY(int todayNum MEMBER todayNum NOTIFY optionChanged)
    Q_PROPERTY(QString getLog MEMBER getLog NOTIFY optionChanged)
    Q_PROPERTY(QString period MEMBER period NOTIFY optionChanged)
    Q_PROPERTY(bool stamped MEMBER stamped NOTIFY stampChanged) // it comes down or stands
    Q_PROPERTY(bool stands MEMBER stands NOTIFY stampChanged)   // only then can it be closed
    Q_PROPERTY(bool skippable MEMBER skippable NOTIFY stampChanged)
public:
    enum ReceiveStatus { Done, Today, Yet };
    Q_ENUM(ReceiveStatus)

    struct TextHolder {
        static inline const TextByKey DayText{u"2-2-1LoginBonusDay-text"};
    };
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        HomeRules::LoginBonus Bonus;
    };

    // Each bonus of the reply in turn, until she has closed the last one. One that cannot be shown is passed over.
    static Task ShowAll(const ScreenBase *screen, Array<Array<Api::LoginbonusResponseDataBonusHistory>> bonuses);
    static bool IsNew(const Array<Api::LoginbonusResponseDataBonusHistory> &history); // she has not closed it today

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    bool IsLeaving() const { return stands && !dialogUiView->Showing(); }
    Q_INVOKABLE void Skip();
    Q_INVOKABLE void Close();

signals:
    void optionChanged();
    void stampChanged();

private:
    static constexpr double dialogWaitTime = .6, ReceiveWaitTime = 1.4, StampTime = .3;
    void Read(const HomeRules::LoginBonus &bonus);
    Task Receive(DisplayOption option);
    void Stamp();
    void Stand();

    bool event = false;
    QString banner, getLog, period;
    QVariantList days;
    int todayNum = 1;
    bool stamped = false, stands = false, skippable = false;
};
} // namespace Drov
