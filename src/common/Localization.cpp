/*
 * Reads JSON text tables and answers lookups by key. AssignFullAsset swaps the whole shared table,
 * while the built-in texts are also kept in a table of their own that no swap touches. An unknown
 * key gives the placeholder sentence in the current table but an empty text in the built-in one.
 * LocalizedText reads the current table when its label is completed, so a table has to be loaded
 * before that.
 */
#include "common/Localization.h"

#include "common/GlobalVariables.h"

#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

namespace Localization {
static QByteArray BuiltIn()
{
    QFile file(QStringLiteral(":/Localized/localized.json"));
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

// Takes the same way as downloaded tables, so it also replaces whatever was loaded before.
void LocalizationManager::LoadInitAsset() { AssignFullAsset({BuiltIn()}); }

QString LocalizationManager::GetBuiltInValue(const QString &key)
{
    // Parsed once, at the first key that needs it, and kept from then on.
    static const auto texts = [] {
        QHash<QString, QString> all;
        for (const LocalizationItem &item : Parse(BuiltIn()).items) all.insert(item.Key, item.Value);
        return all;
    }();
    return texts.value(key);
}

void LocalizationManager::AssignFullAsset(const QVector<QByteArray> &assets)
{
    // Counts up even if no asset can be read, since the old table is dropped in any case.
    ++revision;
    localizedText.clear();
    duplicates.clear();
    for (const QByteArray &asset : assets)
        for (const LocalizationItem &item : Parse(asset).items) {
            // The order of the assets decides: a later one adds keys but cannot override, and its
            // value is only noted in duplicates.
            if (localizedText.contains(item.Key))
                duplicates << qMakePair(item.Key, item.Value);
            else
                localizedText.insert(item.Key, item);
        }
}

LocalizationData LocalizationManager::Parse(const QByteArray &asset)
{
    LocalizationData data;
    QJsonParseError error;
    const QJsonDocument document = QJsonDocument::fromJson(asset, &error);
    // Covers broken JSON too, because a document that failed to parse yields an empty object
    // without "items". An empty array is valid and gives an empty table.
    if (!document.object().value(QLatin1String("items")).isArray()) {
        qWarning("A text table cannot be read and is left out (%s).", qPrintable(error.errorString()));
        return data;
    }
    for (const QJsonValue &row : document.object().value(QLatin1String("items")).toArray()) {
        const QJsonValue key = row[QLatin1String("Key")], value = row[QLatin1String("Value")];
        // A row that lacks either string is skipped without a warning; the rest of the table still
        // counts.
        if (key.isString() && value.isString()) data.items << LocalizationItem{key.toString(), value.toString()};
    }
    return data;
}

QString LocalizationManager::GetInitializeValue(const QString &key)
{
    const auto found = localizedText.constFind(key);
    return found == localizedText.constEnd() ? GlobalVariables::TextNotFoundPlacementText : found->Value;
}

void LocalizedText::componentComplete()
{
    // QML calls this after the properties are set, so key and value are known here. A fixed value
    // wins over the key.
    if (UI()) UI()->setProperty("text", value.isEmpty() ? LocalizationManager::GetInitializeValue(key) : value);
}
} // namespace Localization

#include "moc_Localization.cpp"
