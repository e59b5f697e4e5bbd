#pragma once
// What the pet camera says. "<...>" is replaced by a number or a name.
#include "common/TextByKey.h"

namespace Drov::PetCameraTexts {
inline const TextByKey PetCameraTutorialFirstText{u"7-1-1PetCametaTutorialFirst-text",
                                                  u"左右にスワイプでペットカメラを動かすことができます。"};
inline const TextByKey PetCameraTutorialSecondText{u"7-1-1PetCametaTutorialSecond-text",
                                                   u"右上のアイコンから撮影機能とエサやり機能を使用することができます。タップしましょう。"};
inline const TextByKey PetCameraTutorialThirdText{
    u"7-1-1PetCametaTutorialThird-text",
    u"このシャッターボタンから撮影をすることができます。撮影した画像はアルバムで確認することができます。"};
inline const TextByKey PetCameraTutorialFourthText{
    u"7-1-1PetCametaTutorialFourth-text", u"このボタンからペットにエサをあげることができます。またエサはストアで購入することができます。"};

inline const TextByKey PetCameraCoolDownOpenTitleText{u"7-1-1PetCametaCoolDownOpenTitle-text", u"Pet Camera Open"};
inline const TextByKey PetCameraCoolDownOpenSubTitleText{u"7-1-1PetCametaCoolDownOpenSubTitle-text", u"ペットカメラ解放中"};
inline const TextByKey PetCameraCoolDownOpenMainText{u"7-1-1PetCametaCoolDownOpenMain-text",
                                                     u"現在、ペットカメラを解放中です。\nペットカメラを使用しますか？"};
inline const TextByKey PetCameraCoolDownOpenLimitText{u"7-1-1PetCametaCoolDownOpenLimit-text", u"残り<time>秒"};
inline const TextByKey PetCameraCoolDownLimitTitleText{u"7-1-1PetCametaCoolDownLimitTitle-text", u"Pet Camera Limit"};
inline const TextByKey PetCameraCoolDownLimitSubTitleText{u"7-1-1PetCametaCoolDownLimitSubTitle-text", u"ペットカメラ制限"};
inline const TextByKey PetCameraCoolDownLimitMainText{
    u"7-1-1PetCametaCoolDownLimitMain-text",
    u"ペットカメラは1回<sec>秒、\n1日<count>回まで見ることができます。\nペットカメラを使用しますか？"};
inline const TextByKey PetCameraCoolDownLimitLimitText{u"7-1-1PetCametaCoolDownLimitLimit-text", u"本日の残り<left_count>/<all_count>回"};
inline const TextByKey PetCameraCoolDownLockTitleText{u"7-1-1PetCametaCoolDownLockTitle-text", u"Pet Camera Lock"};
inline const TextByKey PetCameraCoolDownLockSubTitleText{u"7-1-1PetCametaCoolDownLockSubTitle-text", u"ペットカメラ未開放"};
inline const TextByKey PetCameraCoolDownLockMainText{
    u"7-1-1PetCametaCoolDownLockMain-text",
    u"ペットカメラは使用できません。\nストーリーを読み進めることで、\nペットカメラを使用できるようになります。"};
inline const TextByKey PetCameraCoolDownLockLimitText{u"7-1-1PetCametaCoolDownLockLimit-text", u"視聴可能時間：<time>秒"};
inline const TextByKey PetCameraCoolDownADSLimitTitleText{u"7-1-1PetCametaCoolDownADSLimitTitle-text", u"Pet Camera Limit"};
inline const TextByKey PetCameraCoolDownADSLimitSubTitleText{u"7-1-1PetCametaCoolDownADSLimitSubTitle-text", u"ペットカメラ制限中"};
inline const TextByKey PetCameraCoolDownADSLimitMainText{
    u"7-1-1PetCametaCoolDownADSLimitMain-text", u"ラブの消費か動画広告を視聴することで、\nペットカメラを続けて見ることができます。"};
inline const TextByKey PetCameraCoolDownADSLimitOverMainText{
    u"7-1-1PetCametaCoolDownADSLimitOverMain-text",
    u"ラブを消費することでペットカメラを\n続けて見ることができます。\n今日の動画広告視聴での解放は\n上限回数に達しました。"};
inline const TextByKey PetCameraCoolDownADSLimitLimitText{u"7-1-1PetCametaCoolDownADSLimitLimit-text",
                                                          u"広告視聴　残り<left_count>/<all_count>回"};
inline const TextByKey PetCameraCoolDownPaidLoveContinueText{u"7-1-1PetCametaCoolDownPaidLoveContinue-text",
                                                             u"有償ラブを<price>個使用して \nペットカメラを<sec>秒間表示しますか？"};
inline const TextByKey PetCameraCoolDownFreeLoveContinueText{u"7-1-1PetCametaCoolDownFreeLoveContinue-text",
                                                             u"無償ラブを<price>個使用して \nペットカメラを<sec>秒間表示しますか？"};
inline const TextByKey PetCameraCoolDownNoPaidLoveText{u"7-1-1PetCametaCoolDownNoPaidLove-text",
                                                       u"有償ラブが足りません。ストアに移動しますか？"};
inline const TextByKey PetCameraCoolDownTimeOverText{u"7-1-1PetCametaCoolDownTimeOver-text", u"ペットカメラ解放終了"};
inline const TextByKey PetCameraADSLoadFailText{u"7-1-1PetCameraADSLoadFail-text",
                                                u"広告がありません。しばらくしてから再度お試しください。"};

inline const TextByKey PetCameraNoPetFoodText{u"7-1-1PetCametaNoPetFood-text", u"ペットフードがありません"};
inline const TextByKey PetCameraPetModeFirstText{u"7-1-1PetCameraPetModeFirst-text", u"喜んでいる"};
inline const TextByKey PetCameraPetModeSecondText{u"7-1-1PetCameraPetModeSecond-text", u"とても喜んでいる！"};
inline const TextByKey PetCameraPetFoodDialogText{u"7-1-1PetCameraPetFoodDialog-text", u"<food>をあげた！"};

inline const TextByKey PetCameraAwayText{u"7-1-1PetCameraAway-text", u"おでかけ中"},
    PetCameraAsleepText{u"7-1-1PetCameraAsleep-text", u"おやすみ中"};
inline const TextByKey PetCameraLookText{u"7-1-1PetCameraLook-text", u"見る"},
    PetCameraWatchFilmText{u"7-1-1PetCameraWatchFilm-text", u"動画広告を見る"};
inline const TextByKey PetCameraFreeLoveText{u"Common-FreeLove-text", u"無償ラブ"},
    PetCameraPaidLoveText{u"Common-PaidLove-text", u"有償ラブ"};
inline const TextByKey PetCameraAlbumText{u"7-1-1PetCameraAlbum-text", u"アルバム"},
    PetCameraFoodText{u"7-1-1PetCameraFood-text", u"ごはん"}, PetCameraFeedText{u"7-1-1PetCameraFeed-text", u"あげる"};
inline const TextByKey PetCameraNoRoomText{u"7-1-1PetCameraNoRoom-text",
                                           u"お部屋の映像を受け取れませんでした。\nしばらくしてからもう一度おためしください。"};
inline const TextByKey PetCameraNoLimitsText{u"7-1-1PetCameraNoLimits-text",
                                             u"ペットカメラは、いまご利用いただけません。\nしばらくしてからもう一度おためしください。"};
} // namespace Drov::PetCameraTexts
