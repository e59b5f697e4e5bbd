#include "engine/core/Templates.h"

#include "engine/core/FrameLoop.h"

#include <QDirIterator>
#include <QPointer>

Templates::Templates(QQmlEngine *e) : engine(e)
{
    for (QDirIterator it(QStringLiteral(":/qml/Velmina"), {QStringLiteral("*.qml")}, QDir::Files, QDirIterator::Subdirectories);
         it.hasNext();) {
        it.next();
        files.insert(it.fileInfo().completeBaseName(), QUrl(QStringLiteral("qrc") + it.filePath()));
    }
}

void Templates::Alias(const QString &name, const QString &file) { files.insert(name, files.value(file)); }

QQmlComponent *Templates::Find(const QString &name)
{
    auto &component = components[name];
    if (!component && files.contains(name)) component = new QQmlComponent(engine, files.value(name), engine);
    if (!component)
        qWarning("No template is named %s", qPrintable(name));
    else if (component->isError())
        qWarning("Template %s: %s", qPrintable(name), qPrintable(component->errorString()));
    return component && component->isReady() ? component : nullptr;
}

GameItem *Templates::Create(const QString &name, QQuickItem *parent, const QVariantMap &properties)
{
    QQmlComponent *component = Find(name);
    if (!component) return nullptr;
    QObject *object = component->beginCreate(engine->rootContext());
    auto *item = dynamic_cast<GameItem *>(object);
    if (!item) {
        qWarning("Template %s has no live object at its root: %s", qPrintable(name), qPrintable(component->errorString()));
        if (object) component->completeCreate();
        delete object;
        return nullptr;
    }
    QQmlEngine::setObjectOwnership(item, QQmlEngine::CppOwnership);
    item->setObjectName(name + QStringLiteral("(Clone)"));
    item->setParent(parent);
    item->setParentItem(parent);
    component->setInitialProperties(item, properties);
    component->completeCreate();
    return item;
}

void Templates::CreateLater(Live *owner, const QString &name, QQuickItem *parent, std::function<void(GameItem *)> done)
{
    owner->Start([this, name, parent = QPointer<QQuickItem>(parent), done = std::move(done)]() -> Task {
        co_await NextFrame();
        co_await NextFrame();
        done(parent ? Create(name, parent) : nullptr);
    });
}
