#pragma once
// Everything that one boyfriend can say in the chat, and how he chooses from it.
#include "records/Record.h"

#include <QHash>
#include <QRegularExpression>
#include <QStringList>
#include <random>

namespace Sandbox {

// Lines for one occasion. content/texts/README.md explains the words.
struct ReplyGroup {
    QString id;
    QString on;
    QString match;
    QString weather;
    QString day;
    int32_t from = 0;
    int32_t to = 0;
    bool asked = false;
    bool again = false;
    bool tender = false;
    Array<Array<QString>> lines;
    RECORD_FIELDS(id, on, match, weather, day, from, to, asked, again, tender, lines)
};

struct ReplyBook {
    int32_t boyfriend = 0;
    float typing = 8; // letters a second
    Array<ReplyGroup> always;
    Array<ReplyGroup> normal;
    Array<ReplyGroup> yami;
    RECORD_FIELDS(boyfriend, typing, always, normal, yami)
};

// What he knows when he looks for words.
struct Moment {
    QString on = QStringLiteral("message");
    QString text;    // what she wrote
    int number = 0;  // the hour in Japan; for "silence" the days without a word
    QString weather; // as the weather call has it
    QString day;     // birthday, christmas ...
    bool isYami = false;
    bool asked = false;       // his last words were a question
    bool again = false;       // she wrote the same as before
    bool onlyIfMeant = false; // leaves out what fits any text
};

class Replies {
public:
    explicit Replies(ReplyBook book);

    // One reply, part by part; none when there is nothing to say. `said` is his memory of what he said last: he does not
    // repeat himself before he has gone through most of what else fits, and never twice in a row.
    QStringList Choose(const Moment &moment, Array<int32_t> &said, std::mt19937 &random) const;
    // Seconds that he types at a message.
    int TypingTime(const QString &text) const;
    const ReplyBook &Book() const { return book; }

private:
    bool Fits(const ReplyGroup &group, const Moment &moment, bool onlyIfMeant, QString &found) const;

    ReplyBook book;
    QHash<QString, QRegularExpression> patterns;
};

} // namespace Sandbox
