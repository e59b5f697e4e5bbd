/*
 * Names the text keys of the pet camera, so that its screens and dialogs refer to constants
 * instead of repeating strings. The constants are inline, so every source file that includes them
 * shares one object for each. Where a text holds a placeholder, the code that shows it makes the
 * replacement. Renaming a constant leaves its key alone, but changing the key changes which text
 * is looked up, and the spelling inside the keys differs from that of the constants.
 */
#pragma once
// What the pet camera says. "<...>" is replaced by a number or a name.
#include "common/TextByKey.h"

namespace Drov::PetCameraTexts {
// One line for each of the four steps of ShowPetCameraTutorial(). She ends the first by swiping
// and the second by pressing the menu button; the last two wait for the dialog's own button.
inline const TextByKey PetCameraTutorialFirstText{u"7-1-1PetCametaTutorialFirst-text"};
inline const TextByKey PetCameraTutorialSecondText{u"7-1-1PetCametaTutorialSecond-text"};
inline const TextByKey PetCameraTutorialThirdText{u"7-1-1PetCametaTutorialThird-text"};
inline const TextByKey PetCameraTutorialFourthText{u"7-1-1PetCametaTutorialFourth-text"};

// The Open, Limit, Lock and ADSLimit sets each have a title, a subtitle, a main and a limit text;
// ADSLimit has a second main text, OverMain.
inline const TextByKey PetCameraCoolDownOpenTitleText{u"7-1-1PetCametaCoolDownOpenTitle-text"};
inline const TextByKey PetCameraCoolDownOpenSubTitleText{u"7-1-1PetCametaCoolDownOpenSubTitle-text"};
inline const TextByKey PetCameraCoolDownOpenMainText{u"7-1-1PetCametaCoolDownOpenMain-text"};
inline const TextByKey PetCameraCoolDownOpenLimitText{u"7-1-1PetCametaCoolDownOpenLimit-text"};
inline const TextByKey PetCameraCoolDownLimitTitleText{u"7-1-1PetCametaCoolDownLimitTitle-text"};
inline const TextByKey PetCameraCoolDownLimitSubTitleText{u"7-1-1PetCametaCoolDownLimitSubTitle-text"};
inline const TextByKey PetCameraCoolDownLimitMainText{u"7-1-1PetCametaCoolDownLimitMain-text"};
inline const TextByKey PetCameraCoolDownLimitLimitText{u"7-1-1PetCametaCoolDownLimitLimit-text"};
inline const TextByKey PetCameraCoolDownLockTitleText{u"7-1-1PetCametaCoolDownLockTitle-text"};
inline const TextByKey PetCameraCoolDownLockSubTitleText{u"7-1-1PetCametaCoolDownLockSubTitle-text"};
inline const TextByKey PetCameraCoolDownLockMainText{u"7-1-1PetCametaCoolDownLockMain-text"};
inline const TextByKey PetCameraCoolDownLockLimitText{u"7-1-1PetCametaCoolDownLockLimit-text"};
inline const TextByKey PetCameraCoolDownADSLimitTitleText{u"7-1-1PetCametaCoolDownADSLimitTitle-text"};
inline const TextByKey PetCameraCoolDownADSLimitSubTitleText{u"7-1-1PetCametaCoolDownADSLimitSubTitle-text"};
inline const TextByKey PetCameraCoolDownADSLimitMainText{u"7-1-1PetCametaCoolDownADSLimitMain-text"};
inline const TextByKey PetCameraCoolDownADSLimitOverMainText{u"7-1-1PetCametaCoolDownADSLimitOverMain-text"};
inline const TextByKey PetCameraCoolDownADSLimitLimitText{u"7-1-1PetCametaCoolDownADSLimitLimit-text"};
inline const TextByKey PetCameraCoolDownPaidLoveContinueText{u"7-1-1PetCametaCoolDownPaidLoveContinue-text"};
inline const TextByKey PetCameraCoolDownFreeLoveContinueText{u"7-1-1PetCametaCoolDownFreeLoveContinue-text"};
inline const TextByKey PetCameraCoolDownNoPaidLoveText{u"7-1-1PetCametaCoolDownNoPaidLove-text"};
inline const TextByKey PetCameraCoolDownTimeOverText{u"7-1-1PetCametaCoolDownTimeOver-text"};
inline const TextByKey PetCameraADSLoadFailText{u"7-1-1PetCameraADSLoadFail-text"};

// The mood line after feeding: SendPetFood() picks the second for a favourite food and the first
// for any other.
inline const TextByKey PetCameraPetModeFirstText{u"7-1-1PetCameraPetModeFirst-text"};
inline const TextByKey PetCameraPetModeSecondText{u"7-1-1PetCameraPetModeSecond-text"};
// SendPetFood() puts the name of the food in place of <food>; a text without that placeholder is
// shown unchanged.
inline const TextByKey PetCameraPetFoodDialogText{u"7-1-1PetCameraPetFoodDialog-text"};

inline const TextByKey PetCameraFreeLoveText{u"Common-FreeLove-text"}, PetCameraPaidLoveText{u"Common-PaidLove-text"};
inline const TextByKey PetCameraNoRoomText{u"7-1-1PetCameraNoRoom-text"};
inline const TextByKey PetCameraNoLimitsText{u"7-1-1PetCameraNoLimits-text"};
} // namespace Drov::PetCameraTexts
