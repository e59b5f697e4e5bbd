#pragma once
// Takes the mix to the sound device, on a thread of its own. Without a device a clock takes it away, so that sounds
// end all the same. The app holds one; while nothing sounds it rests.
#include <QThread>

class SoundOutput : public QThread {
    Q_OBJECT
public:
    SoundOutput();
    ~SoundOutput() override;

signals:
    void Needed();

protected:
    void run() override;

private:
    void Wake();
};
