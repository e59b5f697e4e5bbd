/*
 * Measures the chat list on made-up rows in a real window. It first opens a small list and throws
 * it away, so that one-time loading stays out of the figures, then times opening 500 rows by the
 * wall clock, and last flings a list of 10,000 rows and takes the CPU time of each frame. Each
 * list item shows a model owned by the caller, so the item is deleted before its model goes.
 */
#include "chat/ChatMessageListLoad.h"
#include "engine/core/FrameLoop.h"
#include "tests/support/Harness.h"

#include <QElapsedTimer>
#include <QQmlComponent>
#include <cstdio>
#include <ctime>

using namespace Drov;
using namespace Qt::StringLiterals;

namespace {
double Cpu()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// Every 17th row is a stamp and every 41st a sound, the rest are texts of varied length. Rows lie
// half an hour apart, so 48 of them fill a day; the LL keeps the product from overflowing an int,
// which it would from row 1194 on.
ChatRows Made(int count)
{
    static const QStringList texts{u"おはよ〜！ 起きてる？"_s, u"うん"_s,
                                   u"見て見て、うちの子がまた変なところで寝てる笑 帰ったら写真を送るね。"_s, u"帰りに会えるかな？☀️"_s,
                                   u"今日は少し遅くなるかも。先に寝ててね、おやすみ。"_s};
    ChatRows rows;
    rows.resize(size_t(count));
    for (int i = 0; i < count; ++i) {
        ChatMsg &row = rows[size_t(i)];
        row.mPersonId = i % 5 < 2 ? ChatMsg::Player : ChatMsg::Boyfriend;
        row.mMsgType = i % 17 == 16 ? Stamp : i % 41 == 40 ? Sound : Str;
        row.mSrtMsg = texts[i % texts.size()];
        if (row.mMsgType == Stamp) row.mPicMsgSpriteName = u"stamp_01_01_01"_s;
        row.mMsgTime = 1'700'000'000'000 + i * 1'800'000LL;
        row.mid = row.guid = QString::number(i);
        row.mMsgNo = i + 1;
    }
    return rows;
}

class Bench : public Harness {
public:
    void TestBody() override {}
    // The caller owns the returned item and must keep `rows` alive until it is deleted, since the
    // model is handed over as a pointer.
    QQuickItem *OpenList(ChatMessageListLoad &rows)
    {
        QQmlComponent component(&engine);
        component.setData("import QtQuick\nimport Velmina\nChatMessageList { width: 750; height: 1334 }", {});
        auto *list = qobject_cast<QQuickItem *>(component.createWithInitialProperties({{u"model"_s, QVariant::fromValue(&rows)}}));
        if (!list) qFatal("%s", qPrintable(component.errorString()));
        list->setParentItem(window.contentItem());
        return list;
    }
};
} // namespace

void ChatBench()
{
    Bench bench;
    {
        ChatMessageListLoad first; // types and letters load once in a run, long before the first chat
        first.ReloadData(Made(20));
        delete bench.OpenList(first);
    }
    {
        QElapsedTimer clock;
        // Started before the rows are made, so making and loading them counts as well as opening
        // and the first frame.
        clock.start();
        ChatMessageListLoad rows;
        rows.ReloadData(Made(500));
        auto *list = bench.OpenList(rows);
        bench.Frame();
        std::printf("chat: 500 kept rows readable after %.1f ms (at most 100)\n", double(clock.nsecsElapsed()) * 1e-6);
        delete list;
    }
    ChatMessageListLoad rows;
    rows.ReloadData(Made(10'000));
    auto *list = bench.OpenList(rows);
    bench.Frame();
    double slowest = 0, all = 0;
    int frames = 0;
    for (int fling = 0; fling < 20; ++fling) {
        // Three flings go one way and the fourth goes back; each is followed for 45 frames of a
        // thirtieth, which is 1.5 seconds.
        QMetaObject::invokeMethod(list, "flick", Q_ARG(qreal, 0), Q_ARG(qreal, fling % 4 == 3 ? -9000 : 9000));
        for (int i = 0; i < 45; ++i) {
            const double before = Cpu();
            bench.Frame(1 / 30.);
            const double took = Cpu() - before;
            slowest = std::max(slowest, took);
            all += took;
            ++frames;
        }
    }
    std::printf("chat: flinging 10,000 rows takes %.1f ms of CPU a frame, %.1f at worst (at most 16)\n", all / frames, slowest);
    delete list;
}
