#include "sandbox/Push.h"
#include "sandbox/chat/Hours.h"

#include <QFile>
#include <QJsonObject>

namespace Sandbox {
using namespace Qt::StringLiterals;

static constexpr int MostWaiting = 50; // a phone may never ask

struct PushText {
    QString id;
    int32_t boyfriend = 0; // 0 = either
    bool yami = false;
    QString title;
    QString body;
    QString opens;
    RECORD_FIELDS(id, boyfriend, yami, title, body, opens)
};

struct PushTexts {
    Array<PushText> items;
    RECORD_FIELDS(items)
};

static QString Filled(QString text, const QHash<QString, QString> &words)
{
    for (auto word = words.begin(); word != words.end(); ++word) text.replace(u'{' + word.key() + u'}', word.value());
    return text;
}

bool Push(Session &session, int32_t boyfriendId, const QString &id, const QHash<QString, QString> &words, const QString &messageId)
{
    QFile file(session.Host.Content + u"/game/push.json"_s);
    PushTexts texts;
    QString error = file.errorString();
    if (!file.open(QFile::ReadOnly) || !FromJson(file.readAll(), texts, &error)) qWarning("push.json: %s", qPrintable(error));
    const auto *boyfriend = session.Player.Boyfriend(boyfriendId);
    const bool dark = boyfriend && MoodOf(session, *boyfriend) == Mood::Dark;
    const PushText *chosen = nullptr; // his own words in his mood, else those of any day
    for (const PushText &text : texts.items)
        if (text.id == id && (!text.boyfriend || text.boyfriend == boyfriendId) && (!text.yami || dark) && (!chosen || text.yami))
            chosen = &text;
    if (!chosen) return false;

    const auto &player = session.Player;
    if (player.device_token.isEmpty() || !player.settings.is_push_notification) return true;
    const auto *him = session.Master.mst_boyfriends.Find(boyfriendId);
    const QString title = Filled(chosen->title, {{u"boy"_s, him ? him->name : QString()}});
    const QJsonObject data = chosen->opens == "chat"_L1 ? QJsonObject{{u"message_id"_s, messageId}} : QJsonObject();
    auto &waiting = session.Host.Pushes[player.device_token];
    if (waiting.size() == MostWaiting) waiting.removeFirst();
    waiting.append(QJsonObject{
        {u"notification"_s, QJsonObject{{u"title"_s, title}, {u"body"_s, Filled(chosen->body, words)}, {u"icon"_s, u"notice_small"_s}}},
        {u"data"_s, data}});
    return true;
}

} // namespace Sandbox
