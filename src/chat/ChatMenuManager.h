#pragma once
// The plus menu at the foot of the room, and the picture of the talk that she can take from it.
#include "common/TextByKey.h"
#include "engine/core/Objects.h"

#include <QQmlEngine>

namespace Drov {
class ScreenBase;

class ChatMenuManager : public Manager {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool open READ IsOpen NOTIFY openChanged)
    Q_PROPERTY(bool capturing MEMBER capturing NOTIFY capturingChanged) // what is no part of the talk makes room
public:
    struct TextHolder {
        static inline const TextByKey CropText{u"5-1-1ChatCropHint-text"};
        static inline const TextByKey SavedText{u"5-1-1ChatScreenshotSaved-text"};
    };

    explicit ChatMenuManager(ScreenBase *screen);

    Q_INVOKABLE void ShowChatMenu() { SetOpen(true); }
    Q_INVOKABLE void CloseChatMenu() { SetOpen(false); }
    // `area` is what she sees of the talk.
    Q_INVOKABLE void ScreenCapture(QQuickItem *area);
    bool IsOpen() const { return open; }

signals:
    void openChanged();
    void capturingChanged();

private:
    void SetOpen(bool on);
    void SetCapturing(bool on);
    Task Capture(QPointer<QQuickItem> area);

    ScreenBase *screen;
    bool open = false, capturing = false;
};
} // namespace Drov
