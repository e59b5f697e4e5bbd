#pragma once
// One panel of the memories screen: a list of keepsakes, an album, the theater. Its template has this class, or one derived
// from it, as its root, and draws itself with `MemoryPage`. The screen makes it when she opens it, keeps it hidden while
// another one lies over it, and lets it go on the way back to the top.
#include "records/endpoints/Memories.h"
#include "shell/Destinations.h"

namespace Drov {
class TwoMemoryScreenMain;

class MemoryPanel : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool entered MEMBER entered NOTIFY enteredChanged) // it can be seen
public:
    using GameItem::GameItem;

    // Runs behind the cover before she sees the panel, and must end. `subject` is what its opener means: a trophy, a set of words.
    // False: there is nothing to show, and nothing opens.
    virtual TaskOf<bool> Load(int subject);
    // The panel that lay over it is gone. Nothing was fetched anew.
    virtual void OnReturn() {}
    // The back button or key. True: that ended something inside (a film, a large picture), and the panel stays.
    virtual bool GoBack() { return false; }

    Q_INVOKABLE void Back(); // one step back from here

signals:
    void enteredChanged();

protected:
    // The screen that it belongs to, with what the server said last. What she does here may be noted there.
    TwoMemoryScreenMain *Screen() const;
    Api::MemoriesListResponseDataMemories &Memories() const;

private:
    friend class TwoMemoryScreenMain;
    bool entered = false;
    MemoryPanelType type = MemoryPanelType::Memory;
    TwoMemoryScreenMain *screen = nullptr;
};
} // namespace Drov
