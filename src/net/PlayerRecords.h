#pragma once
// What the game knows of the player: first what it remembers between two starts.
#include "common/Enums.h"
#include "engine/core/Event.h"
#include "records/definitions/Item.h"
#ifndef Q_MOC_RUN

namespace Drov {
struct SessionRecord {
    QString titleScreenId = QStringLiteral("");
    QString userCode = QStringLiteral("");
    int32_t loginTimestamp = -1;
    QString token = QStringLiteral(""); // in memory only: every run logs in anew
    QString chatRoomId = QStringLiteral("");
    int32_t selectedBoyfriendId = -1; // -1 = none chosen
    bool dontShowGiveToBfInstructionDialogAgain = false;
    bool dontShowGiveToPetInstructionDialogAgain = false;
    bool dontShowGiftCompleteInstructionDialogAgain = false;
    QString takeOverId = QStringLiteral("");
    RECORD_FIELDS(titleScreenId, userCode, loginTimestamp, token, chatRoomId, selectedBoyfriendId, dontShowGiveToBfInstructionDialogAgain,
                  dontShowGiveToPetInstructionDialogAgain, dontShowGiftCompleteInstructionDialogAgain, takeOverId)
    RECORD_SECRETS(userCode, token, takeOverId)
};

struct SettingRecord {
    bool bgmOn = true;
    int32_t bgmVol = 100;
    int32_t seVol = 100;
    int32_t voiceVol = 100;
    int32_t msgSpeed = 4;
    bool pushNotificationOn = true;
    bool settingRequireApiUpdate = false;                  // changed since the server last confirmed them
    QString passwordForDeviceChanges = QStringLiteral(""); // in protected storage, never in the saved record
    RECORD_FIELDS(bgmOn, bgmVol, seVol, voiceVol, msgSpeed, pushNotificationOn, settingRequireApiUpdate, passwordForDeviceChanges)
    RECORD_SECRETS(passwordForDeviceChanges)
};

// Then what the server tells anew in each run.
struct Balances {
    int PaidLove = -1, FreeLove = -1, Ring = -1, Chain = -1; // -1 = not received yet
    Event<Enums::InGameMoney> OnCurrencyUpdated;
};

struct IllBoyState {
    int EffectId = 0; // 0 = none
    int ExpireAt = 0;
    bool IsModeOn = false;
    bool IsInEffect() const { return EffectId != 0; }
    bool IsInEffectModeOn() const { return IsInEffect() && IsModeOn; }
    bool IsExpired() const; // by the game's clock
};

struct HomeBadges {
    Array<Api::DefinitionCampaign> campaigns;
    bool new_store = false;
    bool new_info = false;
    int new_chat = 0;
    int new_story = 0;
};
} // namespace Drov
#endif
