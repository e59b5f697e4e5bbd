#include "engine/core/FrameDriver.h"

#include "engine/core/FrameLoop.h"

FrameDriver::FrameDriver(QObject *parent) : QObject(parent)
{
    timer.setTimerType(Qt::PreciseTimer);
    clock.start();
    connect(&timer, &QTimer::timeout, this, [this] {
        const qint64 now = clock.nsecsElapsed();
        const double seconds = double(now - last) / 1e9;
        last = now;
        FrameLoop::Get().Tick(seconds);
    });
    SetTargetFrameRate(30);
}

void FrameDriver::SetTargetFrameRate(int rate) { timer.start(1000 / qBound(1, rate, 120)); }

#include "moc_FrameDriver.cpp"
