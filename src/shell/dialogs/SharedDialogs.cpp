#include "shell/dialogs/SharedDialogs.h"

#include "common/Etc.h"
#include "shell/Destinations.h"
#include "shell/dialogs/Ask.h"
#include "shell/dialogs/PickerDialogUI.h"
#include "shell/screens/Doors.h"

using namespace Qt::StringLiterals;

namespace Drov {
static UIBase *TellIllBoyEnd(ScreenBase *teller, QQuickItem *dialogParent)
{
    const QString text = Etc::FillTextByKey(u"5-1-1IllBoyEffectEnd-text"_s);
    const auto option = QuestionOption(teller, {.Text = text,
                                                .Yes = Etc::FillTextByKey(u"Common-GoToStore-text"_s),
                                                .No = Etc::FillTextByKey(u"Common-CLOSE-text"_s),
                                                .Figure = u"him"_s});
    // The dialog lies above all screens and may outlive that one.
    option->OnCloseAction = [screen = Ref(teller), from = ScreenType::Of(teller)](Answer button, bool) {
        if (button == Answer::CancelButton) {
            if (screen && screen->onClosedTransitionDialog) screen->onClosedTransitionDialog();
        } else if (button == Answer::OKButton) {
            auto store = NewOption<StoreDisplayOptions>();
            store->CalledFromScreenType = from;
            store->ForceMenuSelection = StoreMenuSelection::IllBoy;
            Doors::Go(ScreenAddress::StoreBoxScreenAddress, store);
        }
    };
    return ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option, dialogParent);
}

void PlugInDialogs()
{
    PickerDialogUI::PlugIn();
    ScreenManager::Instance()->TellIllBoyEnd = TellIllBoyEnd;
}
} // namespace Drov
