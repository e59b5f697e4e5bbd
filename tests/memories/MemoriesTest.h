/*
 * Base fixture for tests of the memory box: it opens the screen at a chosen panel, moves between
 * panels, and reads badges, status texts and row ids back. OpenBox comes first, because the other
 * helpers that drive or read the screen use box without a null check.
 */
#pragma once
#include "shell/GameTest.h"

#include "engine/canvas/RowModel.h"
#include "memories/TwoMemoryScreenMain.h"

class MemoriesTest : public GameTest {
public:
    TwoMemoryScreenMain *box = nullptr;

    void OpenBox(MemoryPanelType panel = MemoryPanelType::Memory)
    {
        const auto option = NewOption<TwoMemoryDisplayOption>();
        option->TransitionPanel = panel;
        box = Open<TwoMemoryScreenMain>(ScreenAddress::TwoMemoryScreenAddress, option);
        ASSERT_TRUE(box);
    }
    // None when it did not open.
    template<class T> T *OpenPanel(MemoryPanelType type)
    {
        box->Open(type);
        Settle();
        return box->Panel<T>();
    }
    void Settle()
    {
        // Running out of time marks the test as failed but lets it go on, so whatever follows may
        // then meet a panel that is still busy.
        EXPECT_TRUE(StepUntil([&] { return !box->property("protectPanel").toBool() && !deals.IsBusy(); }));
    }
    void Back()
    {
        box->Back();
        Settle();
    }
    int Badge(const char *keepsake) { return box->property("badges").toMap().value(QString::fromLatin1(keepsake)).toInt(); }
    QString Status(const char *what) { return box->property("status").toMap().value(QString::fromLatin1(what)).toString(); }
    // The rows of a panel that are so.
    static QList<int> Ids(const RowModel *rows, const char *flag = nullptr)
    {
        QList<int> ids;
        for (const auto &row : rows->Rows())
            if (!flag || row.Data.value(QString::fromLatin1(flag)).toBool()) ids << row.Data.value(u"id"_s).toInt();
        return ids;
    }
};
