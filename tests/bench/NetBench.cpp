/*
 * Measures the network client against a small HTTP server in the same process. One bench compares
 * the CPU time of a call through the API classes with that of a plain curl call; the other loads a
 * 5 MB master document twice and looks for the longest frame. The server runs on its own thread,
 * whose CPU time is subtracted from the cost of the calls. Both benches share one ApiManager and
 * point its BaseUrl at their own server before they call.
 */
#include "engine/net/Http.h"
#include "engine/storage/SaveStore.h"
#include "net/Endpoints.h"
#include "net/ErrorManager.h"
#include "net/MasterDataManager.h"
#include "net/VersionManager.h"
#include "records/Codec.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QThread>
#include <cstdio>
#include <ctime>
#include <curl/curl.h>

using namespace Drov;

// Answers every post with the same body, on a thread of its own.
class AnsweringThread : public QThread {
public:
    // The reply is complete before the thread starts and is not changed afterwards, so the thread
    // can read it without a lock. The constructor returns only once the port is known, so Url()
    // and Clock() can be used at once.
    explicit AnsweringThread(const QByteArray &body)
        : reply("HTTP/1.1 200 OK\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\nConnection: close\r\n\r\n" + body)
    {
        start();
        while (!port) msleep(1);
    }
    // Waits for the thread to end, as it uses the members that are destroyed next.
    ~AnsweringThread() override
    {
        quit();
        wait();
    }
    // What it has cost so far is not the client's.
    clockid_t Clock() const { return clock; }
    QString Url() const { return QStringLiteral("http://127.0.0.1:%1").arg(port); }

private:
    // The server and its sockets live on this thread, so their handlers run in its event loop. The
    // clock is stored before the port, because the constructor waits for the port alone.
    void run() override
    {
        pthread_getcpuclockid(pthread_self(), &clock);
        QTcpServer server;
        server.listen(QHostAddress::LocalHost);
        connect(&server, &QTcpServer::newConnection, &server, [&] {
            QTcpSocket *socket = server.nextPendingConnection();
            connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
            connect(socket, &QTcpSocket::readyRead, socket, [this, socket] {
                if (!socket->readAll().contains('}')) return; // the end of the small request
                socket->write(reply);
                // Closes only after the bytes waiting to be written have gone out; the socket then
                // deletes itself on disconnected.
                socket->disconnectFromHost();
            });
        });
        port = server.serverPort();
        exec();
    }
    const QByteArray reply;
    clockid_t clock = 0;
    std::atomic<int> port = 0;
};

static double CpuMs(clockid_t clock)
{
    timespec t;
    clock_gettime(clock, &t);
    return double(t.tv_sec) * 1e3 + double(t.tv_nsec) / 1e6;
}

// One post on a new curl handle, the least a call can cost here. Curl does not copy the post body,
// so `body` has to live until the call is over.
static void BareCall(const QByteArray &url, const QByteArray &body)
{
    QByteArray answer;
    CURL *curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_URL, url.constData());
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, body.constData());
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &answer);
    // The plus turns the lambda into a function pointer, which a variadic C function needs.
    // Returning fewer bytes than were given would make curl abort the transfer.
    curl_easy_setopt(
        curl, CURLOPT_WRITEFUNCTION, +[](char *bytes, size_t size, size_t count, void *to) {
            static_cast<QByteArray *>(to)->append(bytes, qsizetype(size * count));
            return size * count;
        });
    if (curl_easy_perform(curl) != CURLE_OK) qFatal("the bare call failed");
    curl_easy_cleanup(curl);
}

// Frames at 60 a second until `done`; gives the longest one's milliseconds.
static double Frames(const std::function<bool()> &done)
{
    double longest = 0;
    while (!done()) {
        QElapsedTimer frame;
        frame.start();
        FrameLoop::Get().Tick(1 / 60.);
        longest = std::max(longest, double(frame.nsecsElapsed()) / 1e6);
        // Sleeps for what is left of the frame: after 4 ms of work it is 12.6 ms, after more than
        // 16.6 nothing. Only the tick counts towards `longest`.
        QThread::usleep(ulong(std::max(0., 16.6 - double(frame.nsecsElapsed()) / 1e6) * 1000));
    }
    return longest;
}

static void CallBench(Api::ApiManager &api)
{
    constexpr int Calls = 200;
    Api::ResponseOf<Api::UserInfoRequest> reply;
    reply.common.emplace();
    reply.data.emplace().user.emplace();
    for (int i = 0; i < 100; ++i) reply.data->items.emplace_back();
    const AnsweringThread server(ToJson(reply));
    api.BaseUrl = server.Url();

    // All threads of the process but the server's.
    const auto cost = [&](const std::function<void()> &call) {
        // The process clock covers all threads, so work the client does off the main thread is
        // counted too.
        const auto now = [&] { return CpuMs(CLOCK_PROCESS_CPUTIME_ID) - CpuMs(server.Clock()); };
        const double before = now();
        for (int i = 0; i < Calls; ++i) call();
        return (now() - before) / Calls;
    };
    Api::UserInfoRequest request;
    request.common.emplace();
    // Posts to the same address with the same kind of body as the full call, and includes writing
    // that body as JSON.
    const double bare = cost([&] { BareCall((api.BaseUrl + QLatin1String(request.Path)).toUtf8(), ToJson(request)); });
    const double whole = cost([&] {
        bool done = false;
        api.Start([&]() -> Task {
            Api::UserInfo call;
            call.Request.common.emplace();
            co_await call.Connect();
            if (!call.Ok()) qFatal("a call failed");
            done = true;
        });
        while (!done) {
            FrameLoop::Get().Tick(1 / 60.);
            // Sleeping uses next to no CPU time, so waiting for the answer hardly adds to the
            // cost.
            QThread::msleep(1);
        }
    });
    std::printf("net: a call costs %.3f ms of CPU, a bare one %.3f ms: %.3f ms are ours (limit 1)\n", whole, bare, whole - bare);
}

static void DocumentBench(Api::ApiManager &api)
{
    QByteArray items;
    // Takes the length so far as the id, which makes the ids ascend without duplicates.
    while (items.size() < 5'000'000)
        items += (items.isEmpty() ? "" : ",") + QByteArray("{\"id\":") + QByteArray::number(items.size()) +
                 ",\"name\":\"チョコレート\",\"type\":\"boyfriend_present\",\"description\":\"甘いものが好きな彼へ\"}";
    const AnsweringThread server("{\"common\":{\"server\":1},\"data\":{\"version\":\"9\",\"master\":{\"mst_items\":[" + items + "]}}}");
    api.BaseUrl = server.Url();

    MasterDataManager master;
    int loads = 0;
    master.OnMasterDataLoaded.Add(nullptr, [&](bool) { ++loads; });
    // The same version as in the document served above.
    VersionManager::VersionFromServer.masterDataVersion = QStringLiteral("9");
    QElapsedTimer timer;
    timer.start();
    master.Init();
    const double download = Frames([&] { return loads == 1; });
    const double whole = double(timer.elapsed());
    QElapsedTimer start;
    start.start();
    master.Init();
    // The call to Init is timed as a frame of its own, since it may do work before the first tick.
    // The longer of this and the frames after it is reported.
    const double first = double(start.nsecsElapsed()) / 1e6;
    const double fromDevice = std::max(first, Frames([&] { return loads == 2; }));
    std::printf("net: a 5 MB master document, longest frame (limit 33): %.1f ms while it is downloaded, %.1f ms from the device; ready "
                "after %.0f ms\n",
                download, fromDevice, whole);
}

void NetBench()
{
    const QTemporaryDir folder;
    // Saves go to a temporary folder. The managers live in the inner block, so they are gone
    // before the store closes, and the folder is removed last.
    SaveStore::Get().Open(folder.path());
    {
        Api::ApiManager api;
        ErrorManager errors;
        CallBench(api);
        DocumentBench(api);
    }
    SaveStore::Get().Close();
}
