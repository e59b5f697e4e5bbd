#pragma once
// The screen on which a story plays, so that the ways of the game, such as the back key and a call home, end it properly.
#include "engine/story/ScenarioEngine.h"
#include "shell/Destinations.h"

namespace Drov {
class InStoryScreen : public Drov::ScreenBase, public Instanced<InStoryScreen> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ScenarioEngine *engine READ Engine CONSTANT)
    Q_PROPERTY(bool picturesReady MEMBER picturesReady) // of the first page
    Q_PROPERTY(int curtainTime READ CurtainTime CONSTANT)
public:
    using CustomDisplayOption = InStoryDisplayOption;
    static constexpr double CurtainSeconds = 1; // after the last line

    explicit InStoryScreen(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}

    bool LiesOver() const override { return !Engine() || !Engine()->IsRunning(); } // led away meanwhile, she is to stay there
    bool KeepsTabBar() const override { return true; }
    Task OnConnect(DisplayOption option) override;
    void OnUpdate() override;
    void OnShow() override {} // the story takes the indicators away when it begins
    void OnAndroidBackButtonPressed() override;
    void OnConnectionTimedOut(DoneTask doneTask) override { FinishTask(doneTask); }
    void OnScreenWillChangeToChat(DoneTask doneTask) override { FinishTask(doneTask); }
    void OnScreenWillChangeToHome(DoneTask doneTask) override { FinishTask(doneTask); }

    ScenarioEngine *Engine() const { return ScenarioEngine::Instance(); }
    bool ArePicturesReady() const { return picturesReady; }
    int CurtainTime() const { return int(CurtainSeconds * 1000); }

private:
    void FinishTask(const DoneTask &doneTask);
    bool isTutorial = false, picturesReady = false;
};
} // namespace Drov
