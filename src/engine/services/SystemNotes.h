#pragma once
// The desktop's own notifications (org.freedesktop.Notifications). Where there is no such service, or the build has no
// D-Bus, every note is refused, and whoever sent it shows it in another way.
#include "engine/core/Event.h"

#include <QHash>
#include <QObject>
#include <QString>
#include <functional>

class SystemNotes : public QObject {
    Q_OBJECT
public:
    static SystemNotes &Get();

    // `done` gets whether the desktop has taken it.
    void Show(int id, const QString &title, const QString &text, std::function<void(bool)> done);
    void Remove(int id);
    // Whether there is somebody who shows notes. Waits for the answer, so it is nothing for a running game.
    bool IsThere();

    Event<int> Tapped; // by the id that it was shown with

private slots:
    void OnTapped(uint number, const QString &action);
    void OnActivation(uint number, const QString &token);
    void OnClosed(uint number, uint reason);

private:
    bool Listen();
    QHash<uint, int> shown; // the desktop's numbers
    bool listens = false;
};
