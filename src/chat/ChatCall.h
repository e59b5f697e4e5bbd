#pragma once
// He calls. It rings for a while; whoever answers sees him, and the call is reported once, under the id it began with.
#include "chat/ChatDialog.h"
#include "chat/ChatMsg.h"
#include "common/TextByKey.h"
#include "shell/movie/PlayMoviePanel.h"

namespace Drov {
class ChatCall : public Drov::ChatDialog, public Instanced<ChatCall> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::PlayMoviePanel *playMoviePanel MEMBER playMoviePanel)
    Q_PROPERTY(bool answered MEMBER answered NOTIFY answeredChanged)
    Q_PROPERTY(QString name READ Name CONSTANT)
    Q_PROPERTY(QString icon READ Icon CONSTANT)
public:
    static inline const QString Template = QStringLiteral("ChatCall");
    static constexpr int RingSeconds = 16;

    struct TextHolder {
        static inline const TextByKey BrokenText{u"5-1-1ChatCallBroken-text"};
    };

    explicit ChatCall(QQuickItem *parent = nullptr) : ChatDialog(parent), Instanced(this) {}

    void ShowVideoCallCanvas(const ChatMsg &message);
    Q_INVOKABLE void ShowVideoCall(); // she answers
    void Close() override;            // the back key: it just stops

    static QString Name();
    static QString Icon();

signals:
    void answeredChanged();

protected:
    void OnDestroy() override;

private:
    Task Ring();
    Task Talk();
    void OnEndVideoCall(); // it rang out, or the film did
    void End();
    void ReceiveCallMessage(int seconds);
    void SetMusic(bool on);

    PlayMoviePanel *playMoviePanel = nullptr;
    ChatMsg call;
    int him = 0; // who calls; she may have chosen the other one by the end
    TaskHandle ringing;
    bool answered = false, seen = false, over = false, reported = false, silenced = false;
};
} // namespace Drov
