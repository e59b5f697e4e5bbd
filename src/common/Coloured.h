#pragma once
// The colour tags in the game's own texts: 現在地、<color=#F02B5C>渋谷</color>を… . Only what the game wrote itself has
// any: its tags become marks before anything is put into the text, and no text from outside can hold such a mark. So a
// name that looks like a tag is drawn as it was typed. RichLabel.qml draws the colours.
#include <QObject>
#include <QString>
#include <QtQml/qqmlregistration.h>

class Coloured : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    // Texts by key come marked already.
    static QString Marked(QString text);
    static bool Has(QStringView text);
    // For a label of styled text, with everything but the colours escaped.
    static QString Styled(const QString &text);

    Q_INVOKABLE bool has(const QString &text) const { return Has(text); }
    Q_INVOKABLE QString styled(const QString &text) const { return Styled(text); }
};
