#include "sandbox/Features.h"

class Albums : public Features {
public:
    QJsonValue Memories() { return Call("/memories/list").Data()["memories"]; }
    Answer Watch(const char *album, int id)
    {
        const QString key = album == QString("still") ? "mst_memory_still_id" : QString("mst_memory_%1_message_id").arg(album);
        return Call(QString("/memories/watch/") + album, QString("\"%1\":%2").arg(key).arg(id).toLatin1());
    }
};

TEST_F(Albums, WhatIsLockedStaysSoAndATapeCountsOnce)
{
    EXPECT_EQ(Watch("voice", 3).status, 400) << "it comes with a story";
    EXPECT_EQ(Watch("voice", 11).status, 400) << "the other one's";
    EXPECT_EQ(Watch("video", 4).status, 400);
    EXPECT_EQ(Watch("still", 2).status, 400);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(Watch("voice", 1).status, 200);
    const QJsonObject heard{{"mst_boyfriend_id", 1}, {"mst_memory_voice_message_id", 1}, {"is_watched", true}};
    EXPECT_EQ(Memories()["memory_voice_messages"], QJsonArray{heard});
    EXPECT_EQ(Row(Memories()["unlocks"], "mst_unlock_id", 21)["status"], false) << "five different ones";
    Do("did \"main_story 1 3\"");
    EXPECT_EQ(Watch("voice", 3).status, 200);
    EXPECT_EQ(Watch("still", 2).Data()["is_watched"], true);
}
