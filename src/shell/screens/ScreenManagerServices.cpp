// The manager's loading indicators, dialogs and back key.
#include "engine/core/Templates.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::LoadingScreenType;

// A template without this property gives an invalid variant, which toInt turns into 0, so the
// indicator counts as the kind whose value is 0.
static LoadingScreenType KindOf(const ScreenBase *indicator) { return LoadingScreenType(indicator->property("loadingScreenType").toInt()); }

// Returns null for a type that has no template name and for a template that cannot be made;
// nothing joins the list then.
ScreenBase *ScreenManager::AddLoadingIndicator(LoadingScreenType type)
{
    static const QHash<LoadingScreenType, QString> names{{LoadingScreenType::FullScreen, u"LoadingFullScreen"_s},
                                                         {LoadingScreenType::Icon, u"LoadingIcon"_s},
                                                         {LoadingScreenType::Tips, u"LoadingTips"_s}};
    ScreenBase *indicator = nullptr;
    if (names.contains(type)) {
        // Later lookups go by the object's own loadingScreenType and not by the type asked for
        // here, so the replacement template must carry the full-screen kind as well to be found,
        // sorted and dropped with it.
        const bool ill = type == LoadingScreenType::FullScreen && IsOnIllBoy();
        indicator = templates.Create<ScreenBase>(ill ? u"LoadingIllBoy"_s : names[type], canvas.Stage());
        if (indicator) ShowingLoadingScreenList.push_back(indicator);
    }
    SortLoadingScreens();
    return indicator;
}

std::vector<ScreenBase *> ScreenManager::GetLoadingScreenByType(LoadingScreenType type) const
{
    std::vector<ScreenBase *> found;
    for (ScreenBase *indicator : ShowingLoadingScreenList)
        if (KindOf(indicator) == type) found.push_back(indicator);
    return found;
}

void ScreenManager::DestroyLoadingScreensByType(LoadingScreenType type)
{
    // The loop runs over the copy that the lookup returned, because DropIndicators erases from
    // ShowingLoadingScreenList as it goes.
    for (ScreenBase *indicator : GetLoadingScreenByType(type)) DropIndicators({indicator});
}

void ScreenManager::DropIndicators(const std::vector<Ref<ScreenBase>> &indicators)
{
    for (const auto &indicator : indicators) {
        // A reference may be empty: AfterConnect passes connectIcon even if no icon was put up.
        if (!indicator) continue;
        // Leaves the list before it is dismissed, so whatever the dismissal sets off no longer
        // finds it there.
        std::erase(ShowingLoadingScreenList, indicator.Get());
        indicator->Dismiss();
    }
}

void ScreenManager::DestroyAllLoadingScreen()
{
    for (ScreenBase *indicator : std::exchange(ShowingLoadingScreenList, {})) indicator->Dismiss();
}

void ScreenManager::SortLoadingScreens()
{
    // The numbers run on across the kinds: two full screens, one with tips and one icon get 90,
    // 91, 92 and 93, so the icon lies on top.
    int order = LOADING_SCREEN_FIRST_ORDER;
    for (const auto type : {LoadingScreenType::FullScreen, LoadingScreenType::Tips, LoadingScreenType::Icon})
        for (ScreenBase *indicator : GetLoadingScreenByType(type)) indicator->setZ(order++);
}

void ScreenManager::BeforeConnect()
{
    if (!ShowLoadingScreenIfNoneWhenConnects) return;
    // An indicator with tips does not count here, so the icon is still added above it.
    if (!GetLoadingScreenByType(LoadingScreenType::FullScreen).empty() || !GetLoadingScreenByType(LoadingScreenType::Icon).empty()) return;
    connectIcon = AddLoadingIndicator(LoadingScreenType::Icon);
}

void ScreenManager::AfterConnect()
{
    if (ShowLoadingScreenIfNoneWhenConnects)
        DestroyLoadingScreensByType(LoadingScreenType::Icon);
    else // switched off during the call
        DropIndicators({std::exchange(connectIcon, {})});
}

UIBase *ScreenManager::CreateCommonDialog(const QString &objectName, DisplayOption option, QQuickItem *parent)
{
    return CreateDialogFromPrefabObj(objectName, std::move(option), parent);
}

UIBase *ScreenManager::CreateDialogFromPrefabObj(const QString &templateName, DisplayOption option, QQuickItem *parent)
{
    std::erase_if(showingDialogList, [](const auto &dialog) { return !dialog; });
    // Tested before a layer is shown or uncovered, so an unknown name leaves the canvas as it was.
    if (!templates.Has(templateName)) return nullptr;
    const bool global = !parent;
    if (global) {
        canvas.Dialogs()->setVisible(true);
        parent = canvas.Dialogs();
    } else {
        canvas.Uncover(); // it is part of a screen
    }
    // Looks for children after a short wait instead of at once, so a dialog created in the
    // meantime keeps the layer visible.
    const auto hideEmptyLayer = [this] {
        Start([this]() -> Task {
            co_await RealSeconds(.01);
            if (canvas.Dialogs()->childItems().isEmpty()) canvas.Dialogs()->setVisible(false);
        });
    };
    // True for onGround needs a screen directly above the given parent, and that screen must keep
    // its ground.
    const auto *screen = dynamic_cast<ScreenBase *>(parent->parentItem());
    auto *dialog = templates.Create<UIBase>(templateName, parent, {{u"onGround"_s, screen && screen->KeepsGround}});
    if (!dialog) {
        if (global) hideEmptyLayer();
        return nullptr;
    }
    dialog->Show(std::move(option));
    if (global) dialog->CallOnDestroy = hideEmptyLayer;
    // The newest dialog stands last, which is the order RouteBackKey relies on when it searches
    // from the end.
    showingDialogList.push_back(dialog);
    return dialog;
}

void ScreenManager::OnUpdate()
{
    UIBlocking.Set(canvas.Locks()->Locked());
    LiftVeil();
    // The flag is cleared as it is read, so one press is routed once; a press that RouteBackKey
    // turns down is not kept for a later frame.
    if (std::exchange(backKeyDown, false)) RouteBackKey();
}

void ScreenManager::RouteBackKey()
{
    const double now = FrameLoop::Get().RealTime();
    const bool tutorial = !SearchForScreenInList(ScreenTypes::Tutorial).empty();
    // The half second counts from the last accepted press: after one at 10.0, a press at 10.3 is
    // dropped without moving the time, and one at 10.5 passes.
    if (now - lastTimeBackButtonPressed < .5 || (tutorial && !AllowBackKeyForTutorial) || canvas.Locks()->Locked()) return;
    lastTimeBackButtonPressed = now;
    OnAndroidBackButtonPressed();
    if (!ShowingLoadingScreenList.empty()) return;
    // Dialogs that are hidden but kept must not swallow the key of the screen below.
    std::erase_if(showingDialogList, [](const auto &dialog) { return !dialog; });
    const auto *deal = Deal::Instance();
    for (auto dialog = showingDialogList.rbegin(); dialog != showingDialogList.rend(); ++dialog) {
        if (!(*dialog)->Active()) continue;
        // The topmost active dialog ends the search even when it is still animating or held by the
        // deal, so nothing beneath it reacts to the key.
        if ((*dialog)->Interactable() && !(deal && deal->Holds(dialog->Get()))) (*dialog)->OnAndroidBackButtonPressed();
        return;
    }
    if (deal && deal->IsBusy()) return;
    if (auto *screen = ShowingLastScreen(); screen && screen->AllowBackButton) screen->OnAndroidBackButtonPressed();
}
} // namespace Drov
