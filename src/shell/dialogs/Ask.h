#pragma once
// Tells or asks her something, and waits until it is answered:
//
//     co_await Tell(this, text);
//     if (!co_await Ask(this, {.Text = question, .Title = title})) co_return;
//     co_await Tell(this, {.Text = thanks, .Pictures = {{icon, plate}}, .Figure = u"him"_s});
//
// The dialog belongs to the screen; without one it lies above all of them.
#include "shell/dialogs/CommonDialogUIType1.h"
#ifndef Q_MOC_RUN

namespace Drov {
struct Words {
    struct Balance {
        QString Icon, Label; // none: how many she has
        int Before = 0, After = 0;
    };

    QString Text;    // without a title, its first sentence is set large
    QString Title;   // what this is about
    QString Yes, No; // on the buttons; none: the usual words. A message has the second one alone
    QString Remark;  // small, below
    // What matters gets a picture on a band above: one item, large, and who looks over the edge, "him", "pet", "box" (what
    // is not there yet) or any picture. Several items stand below the text.
    std::vector<CommonDialogUIType1::IconSprite> Pictures;
    QString Figure;
    bool Low = false;     // at the foot of the screen, where he stands behind it
    bool Deletes = false; // the button says so, in a warning colour
    std::optional<Balance> Amount;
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

// For a dialog that needs more: its option to add to, and the button that closed it.
std::shared_ptr<CommonDialogUIType1::ConfirmationDialogOption> QuestionOption(const ScreenBase *screen, Words words);
std::shared_ptr<CommonDialogUIType1::MessageDialogDisplayOption> MessageOption(const ScreenBase *screen, Words words);
TaskOf<Answer> Open(const ScreenBase *screen, std::shared_ptr<CommonDialogUIType1::CommonDialogUIDisplayOptionBase> option,
                    Ref<UIBase> *shown = nullptr);
} // namespace Drov
#endif
