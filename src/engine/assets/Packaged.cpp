#include "engine/assets/Packaged.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>

// Beside the program, or, for a program that lies in a build folder, in the content built next to it.
static QString Folder()
{
#ifdef Q_OS_ANDROID
    return QStringLiteral("assets:/packaged");
#else
    QDir dir(QCoreApplication::applicationDirPath());
    const QString own = dir.filePath(QStringLiteral("packaged"));
    if (QFile::exists(own)) return own;
    do {
        const QString built = dir.filePath(QStringLiteral("content/packaged"));
        if (QFile::exists(built)) return built;
    } while (dir.cdUp());
    return own;
#endif
}

QString Packaged::Path(const QString &name)
{
    static const QString folder = Folder();
    return name.isEmpty() ? folder : folder + '/' + name;
}

QByteArray Packaged::Read(const QString &name)
{
    QFile file(Path(name));
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}
