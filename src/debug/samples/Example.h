#pragma once
// A thousand random rows in the list that chats use, and the game's spare parts to look at.
#include "debug/DebugScreen.h"
#include "engine/canvas/RowModel.h"

#include <array>

namespace Drov {
struct CharaData {
    int Id = -1;
    QString IconSpriteName;
};

struct ListItemData {
    CharaData Chara;
    QString Message, ImageSpriteName;
    bool IsMessage() const { return !Message.isEmpty(); }
};

class Example : public Drov::DebugScreen {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *list MEMBER list CONSTANT)
public:
    static constexpr int Count = 1000;
    explicit Example(QQuickItem *parent = nullptr);

    static ListItemData Draw();
    // What a row shows; that of the next one decides whether it has a face.
    static QVariantMap SetDisp(const ListItemData &row, const ListItemData *next);
    Q_INVOKABLE void OpenARTest();

private:
    RowModel *list = new RowModel(this);
};

// Closes to nothing in two seconds, once in a run.
class ShutterTest : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    using GameItem::GameItem;

protected:
    void OnStart() override { SetUpdating(true); }
    void OnUpdate() override;

private:
    static inline double progress = 0;
};

// Asks for one picture and does not look at the answer.
class TestTimeScript : public GameItem {
    Q_OBJECT
    QML_ELEMENT
public:
    static inline QString Address; // a setting; empty: nothing is asked for
    using GameItem::GameItem;

protected:
    void OnStart() override;
};
} // namespace Drov
