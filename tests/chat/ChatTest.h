#pragma once
#include "chat/ChatScreenMain.h"
#include "shell/GameTest.h"

class ChatTest : public GameTest {
public:
    void SetUp() override
    {
        GameTest::SetUp();
        Meet();
    }
    ChatScreenMain *Open() { return GameTest::Open<ChatScreenMain>(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>()); }
    QStringList Shown()
    {
        QStringList texts;
        for (const ChatMsg &row : ChatMessageDataSourceMgr::Get()->Messages()) texts << row.mSrtMsg;
        return texts;
    }
    bool IsConnected() { return WebSocketChat::SocketInstance()->State() == WebSocketChat::WsCode::open; }
    void Type(const QString &text)
    {
        QQuickItem *field = Find(u"chatField"_s);
        ASSERT_TRUE(field);
        field->setProperty("text", text);
    }
};
