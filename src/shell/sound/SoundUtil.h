#pragma once
// The sounds of the interface. All are cues of one sheet that is packaged with the app. A button plays its own at the tap
// (`se: Se.Popup` in the template, Select by default), so whoever handles it plays none.
#include <QObject>
#include <QtQml/qqmlregistration.h>
#ifndef Q_MOC_RUN
#include <functional>
#endif

namespace Drov::SoundUtil {
Q_NAMESPACE
QML_NAMED_ELEMENT(Se)

enum class SeType {
    None = -1,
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
Q_ENUM_NS(SeType)

// Silent as long as the sheet is not loaded, and without a sound manager.
void PlaySe(SeType type);
#ifndef Q_MOC_RUN
// Sounds until `stopCondition`, asked once a frame from the next one on, is true; without one, until it is stopped by hand.
void PlayLoopSe(SeType type, std::function<bool()> stopCondition = {});
#endif
// Empty for a type outside the list.
QString CueNameOf(SeType type);
} // namespace Drov::SoundUtil
