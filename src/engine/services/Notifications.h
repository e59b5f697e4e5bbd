#pragma once
// What reaches her while the game is away: messages that the server pushes, and notes that the game leaves itself.
#include "engine/core/Event.h"
#include "engine/services/Answer.h"

#include <QHash>
#include <QString>
#ifndef Q_MOC_RUN

class PushService {
public:
    struct Message {
        bool Shown = false; // with a title and text that the system has shown, or would have
        QString Title, Text, Icon;
        QHash<QString, QString> Data;
        bool Opened = false; // it comes because she opened it
    };
    virtual ~PushService() = default;
    virtual void Start() = 0; // from here on the token and the messages come
    virtual void Subscribe(const QString &topic, std::function<void(Outcome)> done) = 0;

    Observable<QString> Token; // a secret; empty until there is one
    Event<const Message &> OnMessage;
};

class NotificationService {
public:
    struct Channel {
        QString Id, Name, Description;
        int Importance = 3; // 0 none, 2 low, 3 default, 4 high
        bool Badge = false, Lights = false, Vibration = false;
    };
    struct Note {
        int Id = 0;
        QString Channel, Title, Text, Icon;
        QString Data; // comes back when she opens it
        QDateTime At; // by the device's clock; none: now
    };
    virtual ~NotificationService() = default;
    virtual void AddChannel(const Channel &channel) = 0;
    virtual int Send(Note note) = 0; // gives the id that it got
    virtual void Remove(int id) = 0;
    // The last one that she opened, also if that started the app.
    virtual std::optional<Note> Opened() const = 0;
};
#endif
