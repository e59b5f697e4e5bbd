/*
 * Puts a ripple at each touch on the canvas and keeps a Ref to it, so that DestroyEffects can
 * remove those still running.
 */
#include "shell/widgets/TouchEffectCreator.h"

#include "common/GlobalVariables.h"
#include "engine/core/Templates.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {
void TouchEffectCreator::OnStart()
{
    GameCanvas::Instance()->TouchBegan.Add(this, [this](const QPointF &place) { Touch(place); });
}

void TouchEffectCreator::Touch(const QPointF &place)
{
    // Ripples that ended by themselves leave empty Refs behind.
    std::erase_if(touchEffectObjects, [](const auto &effect) { return !effect; });
    const Ref effect = ScreenManager::Instance()->AllTemplates().Create(QStringLiteral("TouchEffectController"), this);
    if (!effect) return;
    effect->setPosition(place);
    effect->setScale(effect->scale() * GlobalVariables::TouchEffectScale);
    touchEffectObjects.push_back(effect);
    // At ten frames a second the 26 frames would take 2.6 seconds; this ends the ripple after 1.5.
    Start([effect]() -> Task { // where frames come slowly
        co_await RealSeconds(touchEffectLifeTime);
        if (effect) effect->Destroy();
    });
}

void TouchEffectCreator::DestroyEffects()
{
    for (const auto &effect : touchEffectObjects)
        if (effect) effect->Destroy();
    touchEffectObjects.clear();
}
} // namespace Drov

#include "moc_TouchEffectCreator.cpp"
