#pragma once

#include "records/endpoints/Account.h"
#include "records/endpoints/Boyfriend.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Home.h"
#include "records/endpoints/Memories.h"
#include "records/endpoints/Mission.h"
#include "records/endpoints/PetCamera.h"
#include "records/endpoints/Photos.h"
#include "records/endpoints/PresentBox.h"
#include "records/endpoints/Session.h"
#include "records/endpoints/Settings.h"
#include "records/endpoints/Store.h"
#include "records/endpoints/Story.h"
#include "records/endpoints/TodaysWord.h"

namespace Api {

template<class... Requests> struct RequestList {
    // Calls visit.operator()<Request>() for each.
    template<class Visitor> static void ForEach(Visitor &&visit) { (visit.template operator()<Requests>(), ...); }
};

// Every call that the server answers.
using AllRequests =
    RequestList<LoginRequest, ConnectionInfoRequest, VersionsRequest, MasterListRequest, MasterStoryRequest, UserCreateRequest,
                UserDeleteRequest, UserTakeoverRequest, UserTakeoverSetpasswordRequest, UserInfoRequest, NgwordCheckRequest,
                UserSetupRequest, UserChangeactiveRequest, UserUnlockBoyfriendRequest, UserProfileimageRequest, UserUmUpdateRequest,
                UserDevicetokenRequest, UserLocationRequest, UserAddressRequest, UserAddressNameRequest, HomeRequest, HomeSetupRequest,
                LoginbonusRequest, TutorialUpdateRequest, PushUnsealedRequest, MissionListRequest, MissionProgressInfoRequest,
                MissionProgressVuroRequest, MissionToastRequest, TodayswordLoginRequest, TodayswordSetRequest, TodayswordUnlockRequest,
                TodayswordReadRequest, ChatInfoRequest, ChatListRequest, ChatPastRequest, ChatRefreshCheckRequest, ChatVoicePlayedRequest,
                ChatCallReceiveRequest, ChatRecoveryRequest, ChatGiftRequest, StampListRequest, StampBuyRequest, BoyfriendConditionRequest,
                BoyfriendScheduleRequest, BoyfriendWeatherRequest, BoyfriendPresentListRequest, BoyfriendPresentSendRequest,
                YamimodeBuyRequest, YamimodeSwitchRequest, YamimodeSyncexpireRequest, PetCameracheckRequest, PetCameraFreecheckRequest,
                PetCameraViewingStartRequest, PetCameraShootRequest, PetFoodListRequest, PetFoodUseRequest, StoryListRequest,
                StoryMainBuyRequest, StorySubBuyRequest, StoryMainReadRequest, StorySubReadRequest, MemoriesListRequest,
                MemoriesRewardedAnniversaryRequest, MemoriesRewardedSecretRequest, MemoriesRewardedTrophyRequest, MemoriesWatchVoiceRequest,
                MemoriesWatchVideoRequest, MemoriesWatchStillRequest, TrophyCheckRequest, PictureCombineListRequest, PictureArShootRequest,
                PictureSaveRequest, PictureShareRequest, FriendShareRequest, StoreListRequest, StoreHistoryRequest, StoreExchangeRequest,
                StoreGiftSendRequest, ExchangeRingRequest, ExchangeChainRequest, PresentboxListRequest, PresentboxReceiveRequest,
                SettingsUpdateRequest, SettingsResetRequest, ApilinkagCalendarRequest, ApilinkagWeatherRequest>;

} // namespace Api
