#pragma once
// What a text field takes. Goes into its `validator`: typed or pasted characters that are not allowed are left out, and
// the text ends at the limit. A limit counts what a reader sees as one character, also when it is several code points.
#include <QValidator>
#include <QtQml/qqmlregistration.h>
#ifndef Q_MOC_RUN
#include <functional>
#endif

class TextFilter : public QValidator {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int limit MEMBER Limit)               // in characters as seen; 0: none
    Q_PROPERTY(QString categories MEMBER Categories) // e.g. "LN": only these Unicode categories by their first letter; empty: all
    Q_PROPERTY(QString alsoAllowed MEMBER AlsoAllowed)
public:
    using QValidator::QValidator;

    Q_INVOKABLE QString Apply(const QString &text) const;
    State validate(QString &text, int &cursor) const override;

    int Limit = 0;
    QString Categories, AlsoAllowed;
    std::function<bool(char32_t)> Allows; // asked besides

private:
    bool Takes(char32_t character) const;
};
