#pragma once
// The live picture of the device's camera: asks whether the game may use it, shows it, and changes to the other one. A camera
// that is missing or stays dark leaves the place empty and everything else at work.
#include "engine/core/Objects.h"
#include "engine/services/Device.h"

namespace Drov {
class PermissionAuthorization : public GameItem, public Instanced<PermissionAuthorization> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *target MEMBER target)              // a VideoOutput
    Q_PROPERTY(bool mirrored READ IsMirrored NOTIFY changed)  // the second camera looks at her
    Q_PROPERTY(QString trouble MEMBER trouble NOTIFY changed) // why there is no picture
    Q_PROPERTY(bool live MEMBER live NOTIFY changed)
public:
    explicit PermissionAuthorization(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    void Begin(); // once
    // Whether she has answered, and with yes.
    std::optional<bool> IsAllowed() const { return allowed; }
    bool IsMirrored() const { return selectCamera == 1; }

    Task ChangeCamera(); // until the other one has been seen for a moment
    void ReleaseCamera();
    void PauseCamera() { Device::Get().Camera->SetPlaying(false); }
    void PlayCamera() { Device::Get().Camera->SetPlaying(true); }

signals:
    void changed();

protected:
    void OnDisable() override;

private:
    Task RequestUserPermission(Permission what);
    Task UnauthorizedUseCamera(QString text);
    void findWebCams();
    Task ResizeQuad();

    QPointer<QQuickItem> target;
    std::optional<bool> allowed;
    TaskHandle opening;
    QString trouble;
    int selectCamera = 0;
    bool live = false, open = false;
};
} // namespace Drov
