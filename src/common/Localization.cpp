#include "common/Localization.h"

#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"

#include <QDir>
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

namespace Localization {
void LocalizationManager::LoadInitAsset()
{
    QVector<QByteArray> assets;
    const QDir folder(Packaged::Path(QStringLiteral("Localized")));
    for (const QString &name : folder.entryList(QDir::Files, QDir::Name)) {
        QFile file(folder.filePath(name));
        if (file.open(QFile::ReadOnly)) assets << file.readAll();
    }
    AssignFullAsset(assets);
}

void LocalizationManager::AssignFullAsset(const QVector<QByteArray> &assets)
{
    ++revision;
    localizedText.clear();
    duplicates.clear();
    for (const QByteArray &asset : assets)
        for (const LocalizationItem &item : Parse(asset).items) {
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
    if (!document.object().value(QLatin1String("items")).isArray()) {
        qWarning("A text table cannot be read and is left out (%s).", qPrintable(error.errorString()));
        return data;
    }
    for (const QJsonValue &row : document.object().value(QLatin1String("items")).toArray()) {
        const QJsonValue key = row[QLatin1String("Key")], value = row[QLatin1String("Value")];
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
    if (UI()) UI()->setProperty("text", value.isEmpty() ? LocalizationManager::GetInitializeValue(key) : value);
}
} // namespace Localization

#include "moc_Localization.cpp"
