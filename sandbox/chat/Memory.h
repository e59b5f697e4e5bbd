#pragma once
// What she told him of herself and of others. He would rather know nothing than something wrong.
#include "sandbox/Server.h"

namespace Sandbox::Memory {

// `text` is nothing grave. The one whom she introduces with it, if she does.
QString Learn(Session &session, BoyfriendState &boyfriend, const QString &text);
// She wrote something grave: he is not merry about whom she has lost, nor asks after her plans.
void Mourn(BoyfriendState &boyfriend, const QString &text);

// He has asked her for a name.
void Wonder(BoyfriendState &boyfriend, const QString &hers, const QString &his);

// Her words, with those whom he knows called by what they are: むぎが寝てる speaks of a cat.
QString Plainly(const BoyfriendState &boyfriend, const QString &text);
// Of whom she speaks for the first time in a while, as he would say it.
QString Mentioned(BoyfriendState &boyfriend, const QString &text, qint64 now);

// She asks what he knows of her, or speaks of one whom she has lost: the occasion for his words, and what they take up.
struct Question {
    QString on; // recalls, wonders, misses; empty when it is none
    QString item;
};
Question Asked(const Session &session, BoyfriendState &boyfriend, const QString &text);

} // namespace Sandbox::Memory
