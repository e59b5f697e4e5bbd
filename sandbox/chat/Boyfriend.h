#pragma once
// The one who answers.
#include "sandbox/Server.h"

namespace Sandbox {

// One message. `type` is text, stamp, voice, video or gift; `data` the text, or the name of the stamp, sound or movie.
struct Line {
    QString data;
    QString type = QStringLiteral("text");
    double after = 1; // seconds after the line before it
    int delay = 0;    // seconds that the app shows him typing
};

namespace Boyfriend {

// What he says to `message` ("message", "stamp" or "app" by `type`). The lines are sent one after the other; none when he
// cannot look at his phone: then he answers later.
QVector<Line> Answer(Session &session, BoyfriendState &boyfriend, const QString &type, const QString &message);
// He has his phone again: what he owes her since `answers_at`.
QVector<Line> AnswerLate(Session &session, BoyfriendState &boyfriend);
// What he wrote while she was away; mostly nothing.
QVector<Line> WriteFirst(Session &session, BoyfriendState &boyfriend);
// The first message of the other one that he can be.
QVector<Line> WriteDarkly(Session &session, BoyfriendState &boyfriend);
// Today is a day that he writes for, and he has not yet.
bool OwesFeast(Session &session, const BoyfriendState &boyfriend);
// She gave him `item`, and he will know it when she asks.
void Receive(BoyfriendState &boyfriend, const QString &item);
// His words when something happened: "present" (she gave him `item`), "gift" (he gave her one).
QVector<Line> Comment(Session &session, BoyfriendState &boyfriend, const QString &event, const QString &item = {});

} // namespace Boyfriend
} // namespace Sandbox
