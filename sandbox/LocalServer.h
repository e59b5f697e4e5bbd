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
};

class LocalServer {
public:
    LocalServer();
    ~LocalServer() { Stop(); }

    bool Start(const Options &options);
    void Stop();
    QString Url() const { return url; }

    // True when it was followed; `answer` gets what it has to say, or why not.
    bool Command(const QString &line, QString *answer = nullptr);
    // The calls so far, of one path or all.
    QVector<Seen> Requests(const QString &path = {});

private:
    void Run(const std::function<void()> &work);

    QThread thread;
    QObject *root = nullptr; // everything of the server hangs below it and ends with it
    Server *server = nullptr;
    QString url;
};

} // namespace Sandbox
