#pragma once
// Plainer materials for models on phones whose system is too old for the fine ones. A material called "Skin" gives way to
// "Skin_Fallback"; one without such a partner stays.
#include <QObject>
#include <QQmlListProperty>
#include <QQmlParserStatus>
#include <QtQml/qqmlregistration.h>

class SwapMaterialOnAndroid : public QObject, public QQmlParserStatus {
    Q_OBJECT
    QML_ELEMENT
    Q_INTERFACES(QQmlParserStatus)
    Q_PROPERTY(QObject *models MEMBER models) // the node above them
    Q_PROPERTY(int swapIfVersionBelowThis MEMBER swapIfVersionBelowThis)
    Q_PROPERTY(QQmlListProperty<QObject> fallbackMaterials READ FallbackMaterials)
public:
    using QObject::QObject;
    QQmlListProperty<QObject> FallbackMaterials() { return {this, &fallbackMaterials}; }

protected:
    void classBegin() override {}
    void componentComplete() override;

private:
    QObject *models = nullptr;
    int swapIfVersionBelowThis = 8;
    QList<QObject *> fallbackMaterials;
};
