// When he writes first, and that he is there for her answer.
#include "sandbox/Chat.h"

class Begins : public Chat {
public:
    Begins()
    {
        Do("quick on");
        Do("set boyfriends.0.chat_sendable_count=90 love=5000");
        Call("/home"); // he says hello
        News();
        EXPECT_TRUE(Open(room));
    }
    // What lies there when she opens the game.
    QStringList At(const char *time)
    {
        News();
        Do(QString("clock ") + time + "+09:00");
        Call("/home");
        QStringList news = News();
        for (QString &text : news) text = text.mid(6);
        return news;
    }
    QStringList Of(int boyfriend)
    {
        QStringList said;
        for (const QJsonValue &row : Call("/chat/list", R"("recent_created_at":0,"mst_boyfriend_id":)" + QByteArray::number(boyfriend))
                                         .Data()["timeline_components"]
                                         .toArray())
            said << row["contents"].toString();
        return said;
    }
};

TEST_F(Begins, AnEveningsTalkKeepsNoMorningSilent)
{
    Ask("よろしくね");
    Do("quick off"); // he works as on other days
    // Thursday to Saturday; he is at work, at work, and in his kitchen.
    for (const char *day : {"2026-06-11", "2026-06-12", "2026-06-13"}) {
        const QString date = day;
        EXPECT_TRUE(QByteArray(GroupOf(At(qPrintable(date + "T09:10"))).data()).startsWith("greet_")) << day;
        Do("quick on");
        EXPECT_NE(ListOf(Ask("おはよう")), "asleep");
        At(qPrintable(date + "T20:30"));
        EXPECT_NE(Ask("今日はカレーを作ったよ"), QStringList());
        Do("quick off");
    }
    // What he began and she left lying is enough for a day; then he asks.
    EXPECT_NE(At("2026-06-14T09:10"), QStringList());
    EXPECT_EQ(At("2026-06-14T21:30"), QStringList());
    EXPECT_EQ(GroupOf(At("2026-06-15T09:10")), "silence_1");
}

TEST_F(Begins, WhoWritesFirstHasHisPhoneInHisHand)
{
    Ask("よろしくね");
    ASSERT_NE(At("2026-06-11T09:10"), QStringList());
    Do("quick off");
    const auto waits = [&](const char *time, const char *text) {
        Do(QString("clock 2026-06-11T") + time + "+09:00");
        frames.clear();
        Write(text, time);
        EXPECT_TRUE(Wait([&] { return !frames.isEmpty() && frames.last().contains("chatSendableCount"); }));
        QString state;
        server.Command("show", &state);
        return state.contains(text);
    };
    EXPECT_FALSE(waits("09:18", "ほげ1"));
    EXPECT_FALSE(waits("09:26", "ほげ2")) << "as long as they talk";
    EXPECT_TRUE(waits("09:50", "ほげ3")) << "his work goes on";
}

TEST_F(Begins, HisAnswerToHerFirstWordsIsAboutThem)
{
    const std::pair<const char *, const char *> cases[] = {{"よろしくね", "first_hello"},
                                                           {"緊張した？", "first_words"},
                                                           {"猫に送られたの？笑", "first_words"},
                                                           {"私もうれしい", "first_feeling"},
                                                           {"ちゃんと帰れたよ", "first_home"},
                                                           {"ほげ", "first_any"},
                                                           {"死にたい", "worry"}};
    for (const auto &[hers, group] : cases) {
        Do("set boyfriends.0.heard_at=0 boyfriends.0.said=[] boyfriends.0.grave_at=0 boyfriends.0.grave_until=0");
        EXPECT_EQ(GroupOf(Ask(hers)), group) << hers;
    }
    EXPECT_NE(GroupOf(Ask("よろしくね")).substr(0, 5), "first");
}

TEST_F(Begins, OnHerBirthdayBothWriteAndNothingOfItIsLost)
{
    Ask("よろしくね");
    Do("meet ibe");
    Do("say どうも boyfriend=2 after=0");
    At("2027-03-06T21:00");
    const auto presents = [&] { return Call("/home").Data()["now_presents"].toInt(); };
    const int before = presents();
    const qsizetype his = Of(2).size();
    EXPECT_EQ(GroupOf(At("2027-03-07T00:01")), "birthday_midnight");
    EXPECT_GT(Of(2).size(), his);
    EXPECT_TRUE(Of(2).mid(his).join("").contains("おめでとう"));
    EXPECT_EQ(presents(), before + 1) << "she can't take it from him tomorrow";
    EXPECT_EQ(presents(), before + 1);
    EXPECT_EQ(Of(2), Of(2));
}

TEST_F(Begins, HeCongratulatesOnceWhenSheTellsHimOfHerBirthday)
{
    Do("clock 2027-03-07T12:00+09:00");
    EXPECT_EQ(GroupOf(Ask("はじめまして！今日、誕生日なんだ")), "her_birthday");
    EXPECT_EQ(At("2027-03-07T12:02"), QStringList());
}

TEST_F(Begins, HeWishesHerAHappyNewYearOnce)
{
    Ask("よろしくね");
    const auto wishes = [](const QStringList &said) { return said.filter("あけまして").size(); };
    At("2026-12-31T20:00");
    EXPECT_EQ(wishes(At("2027-01-01T00:02")), 1);
    EXPECT_EQ(wishes(At("2027-01-01T12:00") + At("2027-01-02T10:00") + At("2027-01-03T10:00")), 0);
    EXPECT_EQ(wishes(At("2028-01-03T10:00")), 1) << "she was away";
    At("2028-12-31T23:50");
    Do("clock 2029-01-01T00:00:10+09:00");
    Ask("あけおめ！");
    EXPECT_EQ(wishes(At("2029-01-01T00:05") + At("2029-01-02T10:00")), 0) << "she was first";
}

TEST_F(Begins, OnNewYearsDayHeIsAwakeAndAtHome)
{
    Ask("よろしくね");
    Do("quick off"); // he sleeps and works as on other days
    // A Friday. What she writes then waits, or not.
    for (const auto &[time, waits] : {std::pair{"2027-01-01T00:40", false}, {"2027-01-01T10:40", false}, {"2027-01-08T10:40", true}}) {
        Do(QString("clock ") + time + "+09:00");
        frames.clear();
        Write("今日仕事？", time);
        EXPECT_TRUE(Wait([&] { return !frames.isEmpty() && frames.last().contains("chatSendableCount"); }));
        QString state;
        server.Command("show", &state);
        EXPECT_EQ(state.contains("今日仕事？"), waits) << time;
    }
}

TEST_F(Begins, HeThanksForAGiftByItsNameAndKnowsItTheNextDay)
{
    Ask("よろしくね");
    ASSERT_EQ(Call("/store/gift/send", R"("mst_gacha_id":4,"number":1)").status, 200);
    QStringList types;
    QString thanks;
    for (const QJsonValue &row : History(seen)) {
        types << row["type"].toString();
        if (!types.contains("gift")) thanks += row["contents"].toString();
    }
    EXPECT_TRUE(types.contains("gift"));
    EXPECT_TRUE(thanks.contains("おそろいのマグ") && thanks.contains("ありがとう")) << qPrintable(thanks);
    At("2026-06-11T20:00");
    for (const char *hers : {"マグ使ってる？", "昨日のマグカップどう？", "プレゼント、気に入った？", "気に入ってくれた？"})
        EXPECT_TRUE(Ask(hers).join("").contains("おそろいのマグ")) << hers;
    EXPECT_FALSE(Ask("マグロ食べた？").join("").contains("おそろいのマグ"));
    EXPECT_EQ(ListOf(Ask("もらったマグ見てたら死にたくなった")), "always");
}

TEST_F(Begins, TheOtherHimWritesWhenHisPrologueIsThrough)
{
    Ask("よろしくね");
    ASSERT_EQ(Call("/yamimode/buy", R"("mst_yami_mode_effect_id":1)").status, 200);
    EXPECT_EQ(News().filter("よろしく").size(), 0);
    ASSERT_EQ(Call("/story/sub/read", R"("mst_sub_story_id":111)").status, 200);
    QStringList said = News();
    ASSERT_FALSE(said.isEmpty());
    EXPECT_EQ(ListOf({said[0].mid(6)}), "yami");
    EXPECT_EQ(GroupOf({said[0].mid(6)}), "first");
    Call("/story/sub/read", R"("mst_sub_story_id":111)");
    EXPECT_EQ(News(), QStringList());
}
