#pragma once
// Breaks what somebody says where one takes a breath: after a sentence first, then into lines as even as can be, never
// in the middle of a word.
#include <QObject>
#include <QString>
#include <QtQml/qqmlregistration.h>

class Breaths : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    // `room`: how many letters a line holds. A text with a longer word is left to its label. In the game's own texts, a break that
    // somebody set by hand inside a sentence gives way when its line is too long.
    static QString Lay(const QString &text, double room, bool own = false);
    // Where the first sentence ends; an empty line ends one too.
    static qsizetype FirstSentence(QStringView text);
    Q_INVOKABLE QString lay(const QString &text, double room, bool own = false) const { return Lay(text, room, own); }
};
