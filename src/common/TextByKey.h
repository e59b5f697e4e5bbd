#pragma once
// A text of the screens, by its key. It always says what the current table has; there is nothing to load.
//
//     struct TextHolder {
//         static inline const TextByKey CloseText{u"Common-CLOSE-text"};
//     };
//
// A template asks by the key itself: `text: Texts.get("Common-CLOSE-text")`. The words stand in content/texts/localized.json.
#include <QObject>
#include <QtQml/qqmlregistration.h>

class TextByKey {
public:
    explicit TextByKey(QStringView k) : key(k.toString()) {}

    // What a table lacks keeps its last words, at first those that the game was built with.
    operator const QString &() const;

private:
    QString key;
    mutable QString text;
    mutable int table = -1;
};

class TextsInTemplates : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(Texts)
    QML_SINGLETON
public:
    using QObject::QObject;
    Q_INVOKABLE static QString get(const QString &key);
};
