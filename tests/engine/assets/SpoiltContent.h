#pragma once
#include "engine/assets/Content.h"
#include "engine/assets/FileServer.h"
#include "support/Harness.h"

#include <QFile>
#include <QTemporaryDir>

// Content that was downloaded and then spoilt by the disk: the size stays, one byte is another.
class SpoiltContent : public Harness {
public:
    void Download(Content &to)
    {
        server.Publish();
        to.Open(folder.path());
        to.Server = server.Url();
        ASSERT_TRUE(to.Take(server.Files["catalog.json"]));
        for (const QString &key : to.Current()->Keys()) {
            bool done = false;
            QString error;
            host.Start([&]() -> Task {
                co_await to.Fetch(key, {}, error);
                done = true;
            });
            ASSERT_TRUE(StepUntil([&] { return done; }));
            ASSERT_EQ(error, QString());
        }
        server.Requests.clear();
    }
    static void Spoil(const QString &path, qint64 at)
    {
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::ReadWrite));
        file.seek(at);
        const char byte = file.read(1)[0];
        file.seek(at);
        file.putChar(char(byte ^ 1));
    }
    static QByteArray Read(const QString &path)
    {
        QFile file(path);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
    QTemporaryDir folder;
    FileServer server;
    TaskHost host;
};
