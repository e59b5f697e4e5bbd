#pragma once
#include "chat/ChatScreenMain.h"
#include "shell/GameTest.h"

class ChatTest : public GameTest {
public:
    void SetUp() override
    {
        GameTest::SetUp();
        Meet();
        PlayerDataManager::DefinitionTutorial = {Enums::TutorialStep::Vuro}; // she has had the good advice
    }
    ChatScreenMain *Open() { return GameTest::Open<ChatScreenMain>(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>()); }
    QStringList Shown()
    {
        QStringList texts;
        for (const ChatMsg &row : ChatMessageDataSourceMgr::Get()->Messages()) texts << row.mSrtMsg;
        return texts;
    }
    QString TextOf(const QString &name) // nothing when it does not show
    {
        const QQuickItem *item = Find(name);
        return item ? item->property("text").toString() : QString();
    }
    bool IsConnected() { return WebSocketChat::SocketInstance()->State() == WebSocketChat::WsCode::open; }
    // The room with all that was said before she came: what he writes now comes over the line.
    ChatScreenMain *Connected()
    {
        auto *screen = Open();
        EXPECT_TRUE(screen && StepUntil([&] { return IsConnected(); }));
        Step(.3);
        return screen;
    }
    void CloseMessage()
    {
        Step(.4); // it has to arrive first
        Tap("leftButton");
        ASSERT_TRUE(StepUntil([&] { return !Find(u"dialogPanel"_s); }));
    }
    void Type(const QString &text)
    {
        QQuickItem *field = Find(u"chatField"_s);
        ASSERT_TRUE(field);
        field->setProperty("text", text);
    }
};
