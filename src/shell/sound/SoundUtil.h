#pragma once
// The sounds of the interface. All are cues of one sheet that is packaged with the app.
#include <QString>
#ifndef Q_MOC_RUN
#include <functional>

namespace Drov::SoundUtil {
enum class SeType {
    Oksoft,
    Ok,
    Okstrong,
    Cancel,
    Select,
    Swipe,
    Caution,
    Shutter,
    Popup,
    LoginBonus,
    Trophy,
    Exchange,
    Present,
    Purchase,
    Send,
    Return,
    Call,
    Vuro
};

// Silent as long as the sheet is not loaded, and without a sound manager.
void PlaySe(SeType type);
// Sounds until `stopCondition`, asked once a frame from the next one on, is true; without one, until it is stopped by hand.
void PlayLoopSe(SeType type, std::function<bool()> stopCondition = {});
// Empty for a type outside the list.
QString CueNameOf(SeType type);
} // namespace Drov::SoundUtil
#endif
