#pragma once
// Which of her services he may look into, for each boyfriend, and the way to change it: one change at a time in the whole
// game, which goes on when she leaves the screen, and at whose end the server is with him whom she is with.
#include "common/TextByKey.h"
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "records/endpoints/Account.h"
#include "shell/screens/ScreenBase.h"

#include <QMap>
#ifndef Q_MOC_RUN

namespace Drov {
class LinkedServices {
public:
    enum ApiType { CALENDAR, SCREEN_TIME, SLEEPING, BODY_WEIGHT, WEATHER, SUICA, NONE };
    struct TextHolder {
        static inline const TextByKey FailedText{u"11-3-1LinkFailed-text"};
        static inline const TextByKey NoHomeAreaText{u"11-3-1NoHomeArea-text"};
        static inline const TextByKey SignInWaitingText{u"11-3-1SignInWaiting-text"};
    };

    // Reads how it stands with each of them. Who could not be read has no entry, and is asked again before the next change.
    Task Read();
    bool IsOn(ApiType type, int boyfriendId) const { return currentSetting.value(boyfriendId).value(type); }
    bool IsOnForAny(ApiType type) const;

    // For one boyfriend or, without one, for all.
    Task updateCalendarAPI(bool isOn, std::optional<int> boyfriendId, Ref<ScreenBase> screen);
    Task updateWeatherAPI(bool isOn, std::optional<int> boyfriendId, Ref<ScreenBase> screen);

private:
    using Setting = QMap<ApiType, bool>;
    static Setting getCurrentSetting(const Api::UserInfoResponseData &data);
    static QString HomeArea(const Api::UserInfoResponseData &data, int boyfriendId);
    static std::vector<int> SelectedFirst();
    bool Knows(std::optional<int> boyfriendId) const;
    std::vector<int> Targets(ApiType type, bool isOn, std::optional<int> boyfriendId) const;
    Task Change(ApiType type, bool isOn, std::vector<int> targets, QString authCode, Ref<ScreenBase> screen);
    TaskOf<bool> sendAuthCode(bool loginOk, QString authCode);
    TaskOf<std::optional<QString>> SignIn(Ref<ScreenBase> screen);
    static Task Tell(Ref<ScreenBase> screen, QString text);

    QMap<int, Setting> currentSetting;    // by boyfriend
    QMap<int, QString> currentUMHomeArea; // her answer to him; empty: none
};
} // namespace Drov
#endif
