#pragma once
// Handlers of buttons from C++. Between tap and click the button locks the input by itself.
#include "engine/canvas/AnimatedButton.h"
#ifndef Q_MOC_RUN

namespace Drov::DrovUIButtonEx {
inline void AddOnClickListenerWithLockInput(AnimatedButton *button, std::function<void()> onClickTrigger,
                                            std::function<void()> onClick = {})
{
    button->LocksInput = true;
    if (onClick) button->OnTap.Add(nullptr, std::move(onClick));
    button->OnClick.Add(nullptr, std::move(onClickTrigger));
}

inline void RemoveAllOnClickListeners(AnimatedButton *button)
{
    button->OnTap.Clear();
    button->OnClick.Clear();
}

inline void SetEnabled(AnimatedButton *button, bool on) { button->setEnabled(on); }
} // namespace Drov::DrovUIButtonEx
#endif
