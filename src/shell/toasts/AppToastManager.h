#pragma once
// The banner over every screen that tells what she has achieved, one thing at a time.
#include "engine/canvas/AnimatedView.h"
#include "shell/toasts/ToastContext.h"

#include <deque>
#include <optional>

namespace Drov {
class AppToastManager : public GameItem, public Instanced<AppToastManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(AnimatedView *uiView MEMBER uiView)
    Q_PROPERTY(double startDelayTime MEMBER startDelayTime) // seconds before each toast
    Q_PROPERTY(QString iconImage READ IconImage NOTIFY changed)
    Q_PROPERTY(QString titleText READ TitleText NOTIFY changed)
    Q_PROPERTY(QString mainText READ MainText NOTIFY changed)
    Q_PROPERTY(bool mission READ IsMission NOTIFY changed) // which of the two title pictures shows
public:
    explicit AppToastManager(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    // Puts up a new banner in place of the one of an earlier start. If it cannot be made, the game goes on without toasts.
    static Task InitializeAsync();
    // Sorted by category and priority, behind those that wait already.
    void Show(std::vector<ToastContext> toasts);
    // They keep away from what the banner would cover. The one that shows goes.
    void Hold(bool on);

    void OnUpdate() override;
    // It goes at once when she touches it.
    void Touch(const QPointF &place);
    QString IconImage() const { return now ? now->IconSprite.Id() : QString(); }
    QString TitleText() const { return now ? now->TitleText : QString(); }
    QString MainText() const { return now ? QString(now->MainText).remove(u'\n') : QString(); }
    bool IsMission() const { return now && now->Category == ToastCategory::Mission; }

signals:
    void changed();

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override { isPlayingAnim = false; }

private:
    Task Play();
    bool Waits() const; // also for the end of a story, which is a film to her

    std::deque<ToastContext> contextQueues;
    std::optional<ToastContext> now;
    AnimatedView *uiView = nullptr;
    double startDelayTime = 0;
    double displayTime = 3;
    double end = 0; // of the one that shows
    bool isPlayingAnim = false;
    bool held = false;
};
} // namespace Drov
