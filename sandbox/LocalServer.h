#pragma once
// The server that comes with the game, in a thread of its own. Everything here may be called from any thread.
//
//     Sandbox::LocalServer server;
//     if (server.Start({.Folder = data, .Content = content})) GlobalVariables::SetServerUrl(server.Url());
//     server.Command("set love=500");
#include "sandbox/Server.h"

#include <QThread>

namespace Sandbox {

struct Options {
    QString Folder;   // its memory
    QString Content;  // the built content; empty = found beside the program
    quint16 Port = 0; // 0 = any free one
    // Everybody on this computer can reach the port. True: the server answers only who brings its key, and takes no commands
    // but those of this program.
    bool IsPrivate = false;
    // Seconds of a game that is not played in real time: its delays are measured by them.
    std::function<double()> Passed;
};

class LocalServer {
public:
    LocalServer();
    ~LocalServer() { Stop(); }

    bool Start(const Options &options);
    void Stop();
    QString Url() const { return url; }
    QByteArray Key() const { return key; }   // of a private one
    bool IsSpoilt() const { return spoilt; } // it did not start: its memory is damaged beyond help

    // True when it was followed; `answer` gets what it has to say, or why not.
    bool Command(const QString &line, QString *answer = nullptr);
    // The calls so far, of one path or all.
    QVector<Seen> Requests(const QString &path = {});

private:
    void Run(const std::function<void()> &work);
    void Begin(const Options &options);

    QThread thread;
    QObject *root = nullptr; // everything of the server hangs below it and ends with it
    Server *server = nullptr;
    QString url;
    QByteArray key;
    bool spoilt = false;
};

} // namespace Sandbox
