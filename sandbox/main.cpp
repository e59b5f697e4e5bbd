// The local server as a program of its own: velmina-sandbox [--port N] [--folder DIR] [--content DIR]
// Commands (see Commands.cpp) can be typed in, or posted to /control.
#include "sandbox/LocalServer.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QSocketNotifier>
#include <QStandardPaths>
#include <iostream>
#include <unistd.h>

int main(int argc, char **argv)
{
    QCoreApplication app(argc, argv);
    QCoreApplication::setApplicationName(QStringLiteral("velmina-sandbox"));
    QCommandLineParser parser;
    parser.addHelpOption();
    parser.addOptions({{"port", "Port to listen on, 18300 if not given.", "port", "18300"},
                       {"folder", "Where it keeps its players.", "folder",
                        QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + QStringLiteral("/velmina/sandbox")},
                       {"content", "The built content, if it is not beside the program.", "content"}});
    parser.process(app);

    Sandbox::LocalServer server;
    if (!server.Start({parser.value("folder"), parser.value("content"), quint16(parser.value("port").toUInt())})) {
        qCritical("The server cannot start. Is the port in use?");
        return 1;
    }
    std::cout << "Listening on " << qPrintable(server.Url()) << std::endl;

    QByteArray input; // may hold several lines at once, or a part of one
    QSocketNotifier typed(STDIN_FILENO, QSocketNotifier::Read);
    QObject::connect(&typed, &QSocketNotifier::activated, [&] {
        char bytes[4096];
        const ssize_t count = read(STDIN_FILENO, bytes, sizeof bytes);
        if (count <= 0) return typed.setEnabled(false);
        input.append(bytes, count);
        for (qsizetype end; (end = input.indexOf('\n')) >= 0; input.remove(0, end + 1)) {
            QString answer;
            const bool ok = server.Command(QString::fromUtf8(input.left(end)), &answer);
            std::cout << (ok ? "ok " : "no ") << qPrintable(answer) << std::endl;
        }
    });
    return app.exec();
}
