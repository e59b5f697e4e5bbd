#pragma once
// One episode of the list: what the server says of it, joined with its row of the story tables.
#include "common/Enums.h"
#include "records/endpoints/Story.h"

namespace Drov {
struct Episode {
    Enums::StoryType Type = Enums::StoryType::Main;
    int Id = 0, BoyfriendId = 0, Chapter = 0, Story = 0; // a chapter only in the main story
    QString Category, Title, Synopsis, Thumbnail;
    int UnlockId = 0; // what it takes to open it
    int Price = 0;    // what is shown, asked for and paid: rings for the main story, chains for all others
    int Extra = 0;    // what it costs more from a day on that has yet to come
    QString NormalUntil;
    bool IsPurchase = false, IsRead = false, IsUnlock = false;

    static Episode Of(const Api::StoryListResponseDataMainStories &state, const Api::DefinitionMstMainStories &row);
    static Episode Of(const Api::StoryListResponseDataSubStories &state, const Api::DefinitionMstSubStories &row);

    bool IsMain() const { return Type == Enums::StoryType::Main; }
    bool IsDebug() const { return IsMain() && Id == 0; } // its title is the chapter to play
    int PriceAt(int unixTime) const;
    bool IsNew() const { return IsUnlock && !IsRead; }
    Enums::InGameMoney Money() const { return IsMain() ? Enums::InGameMoney::Ring : Enums::InGameMoney::Chain; }
    QString Key() const { return QStringLiteral("%1 %2").arg(IsMain() ? u"main" : u"sub").arg(Id); }
    QString NumberText() const; // 第１章：００１話
    QString LockText() const;   // how it opens; empty for the main story, which goes on by itself
};
} // namespace Drov
