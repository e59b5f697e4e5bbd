#pragma once
// Templates are the QML files packaged in the app, created by their fixed names.
#include "engine/core/Objects.h"

#include <QHash>
#include <QQmlComponent>
#include <QQmlEngine>
#ifndef Q_MOC_RUN
#include <functional>

class Templates {
public:
    explicit Templates(QQmlEngine *engine);

    bool Has(const QString &name) const { return files.contains(name); }
    // Makes `name` lead to the file of another name, for classes that have several templates.
    void Alias(const QString &name, const QString &file);
    void Add(const QString &name, const QUrl &file) { files.insert(name, file); }
    // At once. None, with a warning, if the template is missing or broken. The instance is named "<name>(Clone)".
    GameItem *Create(const QString &name, QQuickItem *parent, const QVariantMap &properties = {});
    template<class T> T *Create(const QString &name, QQuickItem *parent, const QVariantMap &properties = {})
    {
        GameItem *item = Create(name, parent, properties);
        T *typed = dynamic_cast<T *>(item);
        if (item && !typed) item->Destroy();
        return typed;
    }
    // Complete two frames after the request at the earliest; `done` gets none if it failed. The request
    // belongs to `owner`: if that is gone by then, nothing is created.
    void CreateLater(Live *owner, const QString &name, QQuickItem *parent, std::function<void(GameItem *)> done);

    QQmlEngine *Engine() const { return engine; }

private:
    QQmlComponent *Find(const QString &name);

    QQmlEngine *engine;
    QHash<QString, QUrl> files;
    QHash<QString, QQmlComponent *> components;
};
#endif
