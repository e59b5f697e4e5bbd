#pragma once
// A text, a sound sheet, a movie, a model: any asset as bytes. Copies share them, and so do loads of the same file
// while one copy is in use. False when there is none.
#include <QByteArray>
#include <QString>
#ifndef Q_MOC_RUN
#include <memory>

class TextAsset {
public:
    TextAsset() = default;
    // Any thread. `id` is what the asset was asked for by, `path` its file.
    static TextAsset Read(const QString &id, const QString &path);

    // The file that bytes in use come from; empty if they come from elsewhere. Any thread.
    static QString PathOf(const QByteArray &bytes);
    // The next load reads the file again.
    static void Forget(const QString &path);

    explicit operator bool() const { return data != nullptr; }
    const QString &Id() const { return id; }
    QString Path() const { return data ? data->path : QString(); } // for readers that want a file
    QByteArray Bytes() const { return data ? data->bytes : QByteArray(); }
    QString Text() const { return QString::fromUtf8(Bytes()); }

private:
    struct Data {
        QString path;
        QByteArray bytes;
    };
    struct InUse;
    QString id;
    std::shared_ptr<const Data> data;
};
#endif
