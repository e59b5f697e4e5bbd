// The messages of a room against a server that is played here, so that replies, frames and losses can cross in every way.
#include "chat/ChatMessageDataSourceMgr.h"
#include "chat/ChatMessageListLoad.h"
#include "engine/core/FrameLoop.h"
#include "engine/storage/SaveStore.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"

#include <QAbstractItemModelTester>
#include <QJsonDocument>
#include <QJsonObject>
#include <QTemporaryDir>
#include <gtest/gtest.h>
#include <random>

using namespace Drov;
using namespace Qt::StringLiterals;
using Store = ChatMessageDataSourceMgr;

class Room {
public:
    explicit Room(unsigned seed) : dice(seed)
    {
        SaveStore::Get().Open(folder.path());
        PlayerDataManager::CurrentSessionInfo.userCode = u"u1"_s;
        Enter();
    }
    ~Room()
    {
        Leave(true);
        SaveStore::Get().Close();
    }

    std::vector<Api::DefinitionTimeline> history;
    QStringList handedOver;
    Store *store = nullptr;
    std::unique_ptr<ChatMessageListLoad> list;
    bool connected = false;
    bool failing = false;
    int calls = 0;

    int Dice(int sides) { return int(dice() % unsigned(sides)); }
    void Frames(int count)
    {
        while (count-- > 0) {
            FrameLoop::Get().Tick(1 / 60.);
            if (!connected) continue;
            // Each way keeps its order.
            if (!toServer.empty() && Dice(3)) {
                const auto frame = toServer.takeFirst();
                Keep(frame.data, frame.guid, true);
            }
            if (!toPhone.empty() && Dice(3)) store->GetAmorelMsg(toPhone.takeFirst());
        }
    }
    bool Quiet() const { return connected && !calls && toServer.empty() && toPhone.empty() && waiting.empty(); }
    void Settle()
    {
        failing = false;
        if (!connected) Connect();
        for (int i = 0, quiet = 0; i < 3000 && quiet < 4; ++i) { // a call may wait for the one before it
            Frames(1);
            quiet = Quiet() ? quiet + 1 : 0;
        }
        ASSERT_TRUE(Quiet()) << connected << " calls " << calls << " out " << toServer.size() << " in " << toPhone.size() << " waiting "
                             << waiting.size();
    }

    Api::DefinitionTimeline Keep(const QString &text, const QString &guid, bool hers)
    {
        for (const auto &known : history)
            if (known.guid == guid) return known;
        Api::DefinitionTimeline row;
        row.message_no = int(history.size()) + 1;
        row.message_id = u"m%1"_s.arg(row.message_no);
        // The server's clock knows milliseconds, the phone's only seconds.
        row.created_at =
            std::max<int64_t>(TimeManager::UnixTimeMilliSeconds() + Dice(1000), history.empty() ? 0 : history.back().created_at + 1);
        row.type = u"text"_s;
        row.contents = text;
        row.guid = guid;
        row.is_from_user = hers;
        history.push_back(row);
        return row;
    }
    void HeWrites()
    {
        const QString text = u"he %1"_s.arg(++written);
        const auto row = Keep(text, text, false);
        if (!connected) return;
        toPhone << QString::fromUtf8(QJsonDocument(QJsonObject{{u"messages"_s, QJsonObject{{u"type"_s, row.type}, {u"data"_s, text}}},
                                                               {u"messageId"_s, row.message_id},
                                                               {u"createdAt"_s, qint64(row.created_at)},
                                                               {u"current"_s, row.message_no}})
                                         .toJson());
    }
    void SheWrites()
    {
        const QString text = u"she %1"_s.arg(++written);
        store->SendTextMsg(text, [this, text] { handedOver << text; });
    }
    void Connect()
    {
        connected = true;
        for (auto &[frame, callback, completed] : std::exchange(waiting, {})) HandOver(frame, callback, completed);
        store->SocketOpened();
    }
    void Drop() // what is on its way arrives in part, or not at all
    {
        connected = false;
        toPhone.clear();
        while (!toServer.empty() && Dice(2)) {
            const auto frame = toServer.takeFirst();
            Keep(frame.data, frame.guid, true);
        }
        toServer.clear();
    }
    void Enter(bool refresh = false)
    {
        store = new Store(ChatMessageCache(1, u"u1"_s));
        store->SendMsg = [this](ChatMsgData frame, std::function<void()> callback, std::function<void()> completed) {
            if (connected)
                HandOver(frame, callback, completed);
            else
                waiting.push_back({frame, callback, completed});
        };
        store->SendAgain = [this](ChatMsgData frame) {
            if (connected) toServer << frame;
        };
        store->AskHistory = [this](Store::HistoryCall call) -> TaskOf<Store::History> {
            const int number = ++calls;
            for (int n = Dice(4); n > 0; --n) co_await NextFrame();
            auto rows = history;
            std::erase_if(
                rows, [&](const auto &row) { return call.Past ? call.Time && row.created_at >= call.Time : row.created_at <= call.Time; });
            const size_t most = call.Past ? 100 : call.Time ? rows.size() : 500;
            if (rows.size() > most) rows.erase(rows.begin(), rows.end() - long(most));
            const bool ok = !failing || number % 3;
            for (int n = Dice(4); n > 0; --n) co_await NextFrame();
            --calls;
            if (ok) co_return rows;
            co_return std::nullopt;
        };
        list = std::make_unique<ChatMessageListLoad>();
        tester = std::make_unique<QAbstractItemModelTester>(list.get(), QAbstractItemModelTester::FailureReportingMode::Fatal);
        store->OnChanged.Add(store, [this] { list->ReloadData(store->Messages()); });
        calls = 0;
        if (refresh) store->ForgetCache();
        if (Dice(2)) Connect();
        store->Start([this] { return store->CreateChat(); });
    }
    void Leave(bool killed)
    {
        Drop();
        waiting.clear();
        if (!killed) store->SaveMessagesOnExit();
        store->Destroy();
        FrameLoop::Get().Tick(0);
        tester.reset();
    }
    void Refresh()
    {
        store->Start([this]() -> Task { co_await store->CreateChatWithNoBuffer(); });
    }

    QStringList Shown() const
    {
        QStringList texts;
        for (const ChatMsg &row : store->Messages()) texts << row.mSrtMsg;
        return texts;
    }
    QStringList Listed() const // what the view gets, turned round and without its date rows
    {
        QStringList texts;
        for (int i = list->rowCount(); i-- > 0;)
            if (list->index(i).data(ChatMessageListLoad::Kind) != u"date"_s)
                texts << list->index(i).data(ChatMessageListLoad::Text).toString();
        return texts;
    }
    QStringList Kept(qsizetype newest) const
    {
        QStringList texts;
        for (const auto &row : history) texts << row.contents;
        return texts.last(std::min(newest, texts.size()));
    }

private:
    struct Waiting {
        ChatMsgData frame;
        std::function<void()> callback, completed;
    };
    void HandOver(const ChatMsgData &frame, const std::function<void()> &callback, const std::function<void()> &completed)
    {
        toServer << frame;
        if (callback) callback();
        if (completed) completed();
    }

    QTemporaryDir folder;
    std::mt19937 dice;
    QList<ChatMsgData> toServer;
    QStringList toPhone;
    std::vector<Waiting> waiting;
    std::unique_ptr<QAbstractItemModelTester> tester;
    int written = 0;
};

static QStringList Sorted(QStringList texts)
{
    texts.sort();
    return texts;
}

TEST(ChatHistory, NothingIsLostOrDoubledInAThousandSteps)
{
    Room room(20261224);
    for (int step = 0; step < 1000 && !testing::Test::HasFailure(); ++step) {
        QStringList done;
        for (int n = 1 + room.Dice(5); n > 0; --n) {
            const int what = room.Dice(14);
            done << QString::number(what);
            switch (what) {
            case 0:
            case 1:
            case 2:
                room.HeWrites();
                break;
            case 3:
            case 4:
                room.SheWrites();
                break;
            case 5:
                room.SheWrites();
                room.SheWrites();
                break; // within a second
            case 6:
                room.Drop();
                break;
            case 7:
                if (!room.connected) room.Connect();
                break;
            case 8:
                room.Leave(false);
                room.Enter(room.Dice(8) == 0);
                break;
            case 9:
                room.Leave(true);
                room.Enter();
                break; // killed in the middle of whatever it did
            case 10:
                room.store->Start([&] { return room.store->ReNewChat(); });
                break; // focus away and back
            case 11:
                room.Refresh();
                break;
            case 12:
                room.store->Start([&] { return room.store->WantToSeeOldMsg(); });
                break;
            case 13:
                room.store->Start([&] { return room.store->WantToSeeNewMsg(); });
                break;
            }
            if (room.Dice(10) == 0) room.failing = true;
            room.Frames(room.Dice(6));
        }
        const auto about = [&] { return u"step %1: %2"_s.arg(step).arg(done.join(u' ')).toStdString(); };
        SCOPED_TRACE(about());
        room.Settle();
        if (room.store->ReachesNewest()) {
            const QStringList shown = room.Shown();
            EXPECT_EQ(Sorted(shown), Sorted(room.Kept(shown.size()))) << about();
        }
        // What was lost on its way out goes again once the history shows it missing.
        for (int i = 0; i < 2; ++i) {
            room.store->Start([&] { return room.store->ReNewChat(); });
            room.Settle();
        }
        const QStringList shown = room.Shown();
        EXPECT_EQ(shown, room.Kept(shown.size())) << about();
        EXPECT_TRUE(shown.size() >= std::min<qsizetype>(100, qsizetype(room.history.size()))) << about() << " shows " << shown.size();
        EXPECT_EQ(room.Listed(), shown) << about();
        for (const QString &text : std::exchange(room.handedOver, {}))
            EXPECT_EQ(room.Kept(room.history.size()).count(text), 1) << text.toStdString() << " of " << about();
    }
}
