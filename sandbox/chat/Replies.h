#pragma once
// Everything that one boyfriend can say in the chat, and how he chooses from it.
#include "records/Record.h"
#include "sandbox/chat/Ears.h"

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
    QString serious; // like `match`, but counts only when his ears hear that she is not joking
    QString after;   // what his last words must hold
    QString weather;
    QString day;
    int32_t from = 0;
    int32_t to = 0;
    bool asked = false;
    bool again = false;
    bool tender = false;
    bool grave = false; // for whatever his ears take for grave
    bool vague = false; // its `match` knows how she speaks, not of what: no better than none where she must be understood
    int32_t stays = 0;  // hours for which he remembers that she wrote this
    QString learns;     // the question about her that it answers
    Array<Array<QString>> lines;
    RECORD_FIELDS(id, on, match, serious, after, weather, day, from, to, asked, again, tender, grave, vague, stays, learns, lines)
};

// Words that many patterns look for: they say <id>.
struct ReplyWords {
    QString id;
    QString match;
    RECORD_FIELDS(id, match)
};

struct ReplyBook {
    int32_t boyfriend = 0;
    float typing = 8; // letters a second
    Array<ReplyWords> words;
    Array<ReplyGroup> always;
    Array<ReplyGroup> gentle;
    Array<ReplyGroup> asleep;
    Array<ReplyGroup> normal;
    Array<ReplyGroup> yami;
    RECORD_FIELDS(boyfriend, typing, words, always, gentle, asleep, normal, yami)
};

enum class Mood {
    Usual,
    Dark,
    Gentle, // in the hour after something grave
    Asleep, // half of him hears her
    Away    // he cannot look, but for what must not wait
};

// What he knows when he looks for words.
struct Moment {
    QString on = QStringLiteral("message");
    QString text;    // what she wrote
    int number = 0;  // the hour in Japan; for "silence" the days without a word
    QString weather; // as the weather call has it
    QString day;     // birthday, christmas ...
    Mood mood = Mood::Usual;
    bool asked = false;       // his last words were a question
    bool again = false;       // she wrote the same as before
    bool onlyIfMeant = false; // leaves out what fits any text
};

struct Words {
    QStringList parts;
    const ReplyGroup *group = nullptr; // none when there is nothing to say
    QString found;                     // what the first brackets of its `match` held
    bool isHalfAsleep = false;
};

class Replies {
public:
    explicit Replies(ReplyBook book, Ears ears = Ears());

    // One reply, part by part. `said` is his memory of what he said last: he does not repeat himself before he has gone
    // through most of what else fits, and never twice in a row.
    Words Choose(const Moment &moment, Array<int32_t> &said, std::mt19937 &random) const;
    // Seconds that he types at a message.
    int TypingTime(const QString &text) const;
    const ReplyBook &Book() const { return book; }

private:
    bool Fits(const ReplyGroup &group, const Moment &moment, Weight weight, bool onlyIfMeant, QString &found) const;

    // All of his last reply.
    QString LastWords(const Array<int32_t> &said) const;

    ReplyBook book;
    Ears ears;
    QHash<QString, QRegularExpression> patterns;
};

} // namespace Sandbox
