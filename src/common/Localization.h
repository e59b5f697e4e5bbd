#pragma once
// All texts of the screens by their keys. Those that the game was built with serve until the downloaded ones replace them.
#include <QHash>
#include <QPointer>
#include <QQmlParserStatus>
#include <QVector>
#include <QtQml/qqmlregistration.h>

namespace Localization {
struct LocalizationItem {
    QString Key;
    QString Value;
};

struct LocalizationData {
    QVector<LocalizationItem> items;
};

class LocalizationManager {
public:
    static void LoadInitAsset();
    // What the game was built with, for keys that the current table lacks; empty for others.
    static QString GetBuiltInValue(const QString &key);
    // Each asset is a file's bytes: {"items":[{"Key","Value"}]}. The first of equal keys wins; what cannot be read is left out.
    static void AssignFullAsset(const QVector<QByteArray> &assets);
    static QString GetInitializeValue(const QString &key);
    static QString GetLocalizedValue(const QString &key) { return GetInitializeValue(key); }

    // Another number for each table.
    static int Revision() { return revision; }
    static const QVector<QPair<QString, QString>> &duplicateKeyList() { return duplicates; }

private:
    static LocalizationData Parse(const QByteArray &asset);
    static inline QHash<QString, LocalizationItem> localizedText;
    static inline QVector<QPair<QString, QString>> duplicates;
    static inline int revision = 0;
};

// Inside a label of a template: fills it once with the text of the key, or with the fixed value.
class LocalizedText : public QObject, public QQmlParserStatus {
    Q_OBJECT
    Q_INTERFACES(QQmlParserStatus)
    QML_ELEMENT
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString value MEMBER value)
    Q_PROPERTY(QObject *ui MEMBER ui)
public:
    using QObject::QObject;
    QString GetKey() const { return key; }
    QObject *UI() const { return ui ? ui.data() : parent(); }
    // Takes the key only; the label keeps what it shows.
    void TextWithKey(const QString &newKey, const QVariantList &arguments = {}) { key = newKey; }

    void classBegin() override {}
    void componentComplete() override;

private:
    QString key, value;
    QPointer<QObject> ui;
};
} // namespace Localization
