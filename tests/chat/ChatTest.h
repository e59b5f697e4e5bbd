#pragma once
// The chat as the player has it: screens on the canvas, the whole client, and the local server behind it.
#include "chat/ChatScreenMain.h"
#include "net/Game.h"
#include "records/endpoints/Account.h"
#include "shell/screens/ScreenManager.h"

class ChatTest : public Game {
public:
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    ScreenManager manager{*canvas, templates};

    void SetUp() override
    {
        Game::SetUp();
        ASSERT_TRUE(Play());
        Meet(u"oru"_s);
    }
    void TearDown() override
    {
        manager.DestroyAllScreenAndFooterObjectsFromParents();
        Frame();
        Game::TearDown();
    }
    void Meet(const QString &who)
    {
        Api::Endpoint<Api::UserSetupRequest> setup;
        setup.Request.first_name = u"山田"_s;
        setup.Request.last_name = u"花"_s;
        setup.Request.birthday = u"03-07"_s;
        setup.Request.cap_name = who;
        ASSERT_TRUE(Call(setup));
        ASSERT_TRUE(setup.Ok());
        player->SessionSetBoyFriendIdAndSave(who == u"ibe"_s ? 2 : 1);
        player->SessionSetChatRoomIdAndSave(setup.Response.data->room_id);
    }
    void Do(const QString &command)
    {
        QString answer;
        ASSERT_TRUE(server.Command(command, &answer)) << qPrintable(command + u": "_s + answer);
    }
    ChatScreenMain *Open()
    {
        ChatScreenMain *screen = nullptr;
        manager.ShowScreen(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>(),
                           [&](ScreenBase *shown) { screen = dynamic_cast<ChatScreenMain *>(shown); });
        StepUntil([&] { return screen; }, 60);
        return screen;
    }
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
