#pragma once
// A text of the screens, by its key. It always says what the current table has; there is nothing to load.
//
//     struct TextHolder {
//         static inline const TextByKey CloseText{u"Common-CLOSE-text", u"閉じる"};
//     };
#include <QString>

class TextByKey {
public:
    explicit TextByKey(QStringView k, QStringView byDefault = {}) : key(k.toString()), text(byDefault.toString()) {}

    // What a table lacks keeps its last words, at first the default ones.
    operator const QString &() const;

private:
    QString key;
    mutable QString text;
    mutable int table = -1;
};
