#pragma once
// The QML engine behind a canvas: it knows the game's templates and pictures.
#include <QQmlEngine>

class CanvasEngine : public QQmlEngine {
public:
    CanvasEngine();
    ~CanvasEngine() override;
};
