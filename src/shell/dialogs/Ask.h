#pragma once
// Tells or asks her something, and waits until it is answered:
//
//     co_await Tell(this, text);
//     if (!co_await Ask(this, {.Text = question, .Title = title})) co_return;
//
// The dialog belongs to the screen; without one it lies above all of them.
#include "shell/dialogs/CommonDialogUIType1.h"
#ifndef Q_MOC_RUN

namespace Drov {
struct Words {
    QString Text;
    QString Title;   // what this is about; none: the usual word
    QString Yes, No; // on the buttons; none: the usual words. A message has the second one alone
    QString Remark;  // small, below
    std::vector<CommonDialogUIType1::IconSprite> Pictures;
    bool Low = false; // at the foot of the screen, where he stands behind it
};

using Answer = Enums::CommonDialogButtonEnums;

// False for cancel, the back key, and a dialog that was wiped away. `shown`, if given, gets the dialog.
TaskOf<bool> Ask(const ScreenBase *screen, Words words, Ref<UIBase> *shown = nullptr);
Task Tell(const ScreenBase *screen, Words words, Ref<UIBase> *shown = nullptr);
inline TaskOf<bool> Ask(const ScreenBase *screen, QString text) { return Ask(screen, Words{std::move(text)}); }
inline Task Tell(const ScreenBase *screen, QString text) { return Tell(screen, Words{std::move(text)}); }

// The same without waiting.
CommonDialogUIType1 *ShowMessage(const ScreenBase *screen, Words words);
inline CommonDialogUIType1 *ShowMessage(const ScreenBase *screen, QString text) { return ShowMessage(screen, Words{std::move(text)}); }

// For a dialog that needs more of its option: the button that closed it.
TaskOf<Answer> Open(const ScreenBase *screen, std::shared_ptr<CommonDialogUIType1::CommonDialogUIDisplayOptionBase> option,
                    Ref<UIBase> *shown = nullptr);
} // namespace Drov
#endif
