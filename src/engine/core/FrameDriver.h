#pragma once
// Gives the frame loop its beat in real time.
#include <QElapsedTimer>
#include <QObject>
#include <QTimer>

class FrameDriver : public QObject {
    Q_OBJECT
public:
    explicit FrameDriver(QObject *parent = nullptr);
    // Frames a second of the game's own steps; the canvas animates at the rate of the display.
    void SetTargetFrameRate(int rate);

private:
    QTimer timer;
    QElapsedTimer clock;
    qint64 last = 0;
};
