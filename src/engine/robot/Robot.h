#pragma once
// Lets a program outside play the game: it asks what is on the screen and where, and sends touches and letters to the
// window as a player's would arrive. One JSON object a line on the standard input, one answer a line on the output.
#include <QElapsedTimer>
#include <QEvent>
#include <QJsonObject>
#include <QObject>
#include <functional>

class QQuickItem;
class QQuickWindow;

class Robot : public QObject {
    Q_OBJECT
public:
    // Does nothing unless the program was started with --robot.
    static void Listen(QQuickWindow &window);
    // {"do": "open", "page"} shows a screen by its address or the name of that; false where this build has none. Plugged in
    // by the game.
    static inline std::function<bool(const QString &)> OpenPage;

    explicit Robot(QQuickWindow &window);
    // {"do": "find", "what": "#name or a text"} -> {"ok", "x", "y", "blocked"}; press, move, release {"x", "y"}; type {"text"};
    // key {"key": "back|enter"}; grab {"file"}; texts; device {"words"}; pause; resume; quit;
    // touches -> {"touches": [{"name", "text", "x", "y"}]}: all that a tap on its middle reaches;
    // pictures -> {"count", "longest"}: drawn since the last such question, and the longest time between two, in ms
    QJsonObject Do(const QJsonObject &command);

private:
    void Read();
    QJsonObject Find(const QString &what) const;
    void Touch(QEvent::Type type, const QJsonObject &command);

    QQuickWindow &window;
    QByteArray input;
    QElapsedTimer sincePicture;
    int pictures = 0;
    qint64 longest = 0;
};
