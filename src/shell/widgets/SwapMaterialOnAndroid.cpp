/*
 * Once QML has set the properties, exchanges the materials of all models below a node for
 * fallbacks matched by object name.
 */
#include "shell/widgets/SwapMaterialOnAndroid.h"

#include "net/VersionManager.h"

#include <QQmlListReference>

void SwapMaterialOnAndroid::componentComplete()
{
    const int version = Drov::VersionManager::GetAndroidVersion(); // -1: no Android, or one newer than this game
    if (!models || version < 0 || version >= swapIfVersionBelowThis) return;
    QHash<QString, QObject *> partners;
    for (QObject *material : std::as_const(fallbackMaterials))
        partners[material->objectName().remove(QStringLiteral("_Fallback"))] = material;
    for (QObject *model : models->findChildren<QObject *>()) {
        // Objects without such a list count 0 materials and are passed over below.
        const QQmlListReference list(model, "materials");
        QList<QObject *> now;
        // "Skin (Instance)" is trimmed to "Skin", the key of "Skin_Fallback"; without a partner
        // the material itself goes back in its place.
        for (qsizetype i = 0; i < list.count(); ++i)
            now << partners.value(list.at(i)->objectName().remove(QStringLiteral("(Instance)")).trimmed(), list.at(i));
        if (now.isEmpty()) continue;
        list.clear();
        for (QObject *material : now) list.append(material);
    }
}

#include "moc_SwapMaterialOnAndroid.cpp"
