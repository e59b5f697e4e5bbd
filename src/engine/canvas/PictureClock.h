#pragma once
// Runs with the pictures of the window, which come more often than the game's own steps: for motion that is only seen.
#include <QAbstractAnimation>
#include <functional>

class PictureClock : public QAbstractAnimation {
public:
    explicit PictureClock(std::function<void(double)> d) : draw(std::move(d)) {}
    void Restart()
    {
        stop();
        start();
    }
    int duration() const override { return -1; }

protected:
    void updateCurrentTime(int milliseconds) override { draw(milliseconds / 1000.); }

private:
    std::function<void(double)> draw; // seconds since its start
};
