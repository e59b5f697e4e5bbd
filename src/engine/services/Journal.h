#pragma once
// What a service outside would have been told, for developers to read: a line each, in a file beside the game's data. No
// network.
#include <QString>
#include <QStringList>
#ifndef Q_MOC_RUN

class Journal {
public:
    static constexpr qint64 MostBytes = 1 << 20; // a fuller one is put aside, in place of the one before
    explicit Journal(const QString &name) : name(name) {}

    bool Write(const QString &line) const; // gets the time in front
    QStringList Last(int lines) const;     // the newest first
    QString Path() const;

private:
    QString name;
};
#endif
