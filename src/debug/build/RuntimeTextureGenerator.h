#pragma once
// A noise for shaders: two random values a pixel, and those of a pixel further off. Hand the item itself to a shader as its
// "iChannel0".
#include <QQuickPaintedItem>

namespace Drov {
class RuntimeTextureGenerator : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit RuntimeTextureGenerator(QQuickItem *parent = nullptr);
    static QImage Make();
    void paint(QPainter *painter) override;

private:
    const QImage texture = Make();
};
} // namespace Drov
