#pragma once
// The computer's own cameras. Without any, the stand-ins film.
#include "engine/services/StandIns.h"

class DesktopCamera : public CameraStandIn {
public:
    DesktopCamera();
    ~DesktopCamera() override;
    QStringList Names() const override;
    void Open(const QString &name, QSize wished, int picturesPerSecond) override;
    void SetPlaying(bool on) override;
    void Close() override;

private:
    struct Film;
    std::unique_ptr<Film> film;
};
