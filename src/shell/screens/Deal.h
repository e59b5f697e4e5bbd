#pragma once
// One purchase, claim, exchange or send at a time in the whole game, from the tap to its end:
//
//     Deal::Begin([=, self = Ref(this)]() -> Task { ... co_await call.Connect(); ... });
//
// A second one is refused, and back and cancel wait. It goes on when its dialog or screen is gone, so hold both by Ref and
// take the row's data along. Only the return to the title ends it early.
#include "engine/core/Objects.h"

#include <QQmlEngine>
#ifndef Q_MOC_RUN
#include <functional>
#endif

namespace Drov {
class UIBase;

class Deal : public Manager, public Instanced<Deal> {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool busy READ IsBusy NOTIFY busyChanged)
public:
    Deal() : Instanced(this) {}
    static Deal *create(QQmlEngine *, QJSEngine *);

    static bool Begin(std::function<Task()> task); // false: another is still under way
    // For what must not be refused: waits its turn, and until it has ended. Never from within another one.
    static Task InTurn(std::function<Task()> task);
    static void End(); // for the return to the title
    bool IsBusy() const { return busy; }
    // Whether the back key has to wait for it: a question or message of its own may be answered.
    bool Holds(const UIBase *topDialog) const;

    void OnUpdate() override;

signals:
    void busyChanged();

private:
    void SetBusy(bool on);
    TaskHandle task;
    std::vector<Ref<UIBase>> dialogsBefore;
    bool busy = false;
};
} // namespace Drov
