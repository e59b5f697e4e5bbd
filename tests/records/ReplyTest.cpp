// Replies as a server of another make writes them: texts by hand, not by our own writer.
#include "records/Codec.h"
#include "records/definitions/Error.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Home.h"
#include "records/endpoints/Session.h"

#include <gtest/gtest.h>

using namespace Api;

TEST(Reply, KeyOrderIsFreeAndUnknownKeysAreSkippedWhole)
{
    ChatInfoResponse reply;
    QString error;
    // The keys stand in another order than in the records, and unknown ones hold nested values
    // that must be skipped to their very end. The key "Server" differs from "server" only in its
    // first letter and must not overwrite the number.
    ASSERT_TRUE(FromJson(R"json( {
        "debug": {"queries": [1, 2.5, {"sql": "select \"x\"", "rows": [[], {}, [null]]}], "ok": true},
        "common": {"is_new_date": true, "server": 1766620800, "Server": "other key"},
        "data": {
            "boyfriend_list": [],
            "timeline_infos": [
                {"last_message": {"new_key": [{"a": 1}], "is_read": false, "created_at": 1766620799123, "contents": "おはよう\n\u2615 \ud83d\ude0a",
                                  "mst_boyfriend_id": "1", "is_from_user": false, "message_id": "m-1", "message_no": 7, "guid": ""},
                 "new_messages_count": 100, "room_id": "r1", "boyfriend_id": 1},
                null,
                {"boyfriend_id": 2, "last_message": null, "new_messages_count": 1, "new_messages_count": 2}
            ]
        }
    } )json",
                         reply, &error))
        << error.toStdString();

    EXPECT_EQ(reply.common->server, 1766620800);
    EXPECT_TRUE(reply.common->is_new_date);
    // A bool that the reply leaves out reads as false.
    EXPECT_FALSE(reply.common->is_master_update);
    ASSERT_EQ(reply.data->timeline_infos.size(), 2u); // the null row is left out
    const auto &first = reply.data->timeline_infos[0], &second = reply.data->timeline_infos[1];
    EXPECT_EQ(first.last_message->created_at, 1766620799123); // milliseconds need more than 32 bits
    EXPECT_EQ(first.last_message->contents, QStringLiteral(u"おはよう\n☕ 😊"));
    EXPECT_EQ(first.last_message->message_no, 7);
    // A text that was sent empty is not null, while the type, which was not sent, is. Callers can
    // tell the two apart.
    EXPECT_FALSE(first.last_message->guid.isNull());
    EXPECT_TRUE(first.last_message->type.isNull());
    // A null for a nested record leaves it unset and does not make an empty one.
    EXPECT_FALSE(second.last_message);
    EXPECT_EQ(second.new_messages_count, 2); // of a repeated key the last counts
    EXPECT_FALSE(reply.data->boyfriend_list.IsNull());
    // Arrays keep the same difference: an empty list was sent for the first, and nothing at all
    // for the second.
    EXPECT_TRUE(reply.data->chat_count_recovery_list.IsNull());
}

TEST(Reply, ARepeatedKeyReplacesTheWholeValue)
{
    UserInfoResponseData data;
    ASSERT_TRUE(FromJson(R"({"items":[{"mst_item_id":1,"number":5}],"boyfriend":{"mst_boyfriend_id":1,"room_id":"a"},
                             "items":[{"mst_item_id":2}],"boyfriend":{"mst_boyfriend_id":2}})",
                         data));
    ASSERT_EQ(data.items.size(), 1u);
    EXPECT_EQ(data.items[0].mst_item_id, 2);
    // The row of the second array starts from nothing. The number 5 belonged to the first array
    // and must not shine through.
    EXPECT_EQ(data.items[0].number, 0);
    EXPECT_TRUE(data.boyfriend->room_id.isNull());
}

TEST(Reply, NestedArrays)
{
    LoginbonusResponse reply;
    ASSERT_TRUE(FromJson(R"({"data":{"bonus_history":[[{"order_in_loop":1},{"order_in_loop":2}],[]]}})", reply));
    ASSERT_EQ(reply.data->bonus_history.size(), 2u);
    EXPECT_EQ(reply.data->bonus_history[0][1].order_in_loop, 2);
    // An empty inner array stays as a row of its own, unlike a null row, which is dropped.
    EXPECT_TRUE(reply.data->bonus_history[1].empty());
    EXPECT_FALSE(reply.common);
}

struct Slip {
    // In error stands only the part after the name of the record. The test puts the name in front.
    const char *json;
    const char *error;
};

// One slip fails the reply as a whole, and the error says where.
TEST(Reply, AWrongTypeFailsTheReplyAndNamesTheField)
{
    // A number with a point or an exponent is a fraction even when its value is whole, as with 1.0
    // and 1e3. The number 2147483648 is one more than int32 can hold, and the one with twenty
    // digits does not fit 64 bits either, yet both give the same error. In 01 the 0 is a complete
    // number, so the damage is found after it and the error names the object around it.
    const Slip slips[] = {
        {R"({"common":{"server":1.0}})", ".common.server: expected int32, found a fraction"},
        {R"({"common":{"server":1e3}})", ".common.server: expected int32, found a fraction"},
        {R"({"common":{"server":"1"}})", ".common.server: expected int32, found text"},
        {R"({"common":{"server":null}})", ".common.server: expected int32, found null"},
        {R"({"common":{"server":true}})", ".common.server: expected int32, found bool"},
        {R"({"common":{"server":2147483648}})", ".common.server: out of range"},
        {R"({"common":{"server":99999999999999999999}})", ".common.server: out of range"},
        {R"({"common":{"is_new_date":0}})", ".common.is_new_date: expected bool, found an integer"},
        {R"({"common":{"is_new_date":"true"}})", ".common.is_new_date: expected bool, found text"},
        {R"({"common":[]})", ".common: expected an object, found an array"},
        {R"({"data":{"timeline_infos":{}}})", ".data.timeline_infos: expected an array, found an object"},
        {R"({"data":{"timeline_infos":[{},{"last_message":{"mst_boyfriend_id":1}}]}})",
         ".data.timeline_infos[1].last_message.mst_boyfriend_id: expected text, found an integer"},
        {R"({"common":{"server":1,}})", ".common: damaged"},
        {R"({"common":{"server":01}})", ".common: damaged"},
        {R"({"common":{"server":-}})", ".common.server: expected int32, found no value"},
        {R"({"common":{}} x)", ": something follows the end"},
        {R"({"news":{"a":[1,,2]}})", ".news: damaged"},
        {R"({"news":"\x"})", ".news: damaged"},
        {"{\"news\":\"line\nbreak\"}", ".news: damaged"},
        {"<html>502</html>", ": expected an object, found no value"},
        {"null", ": expected an object, found null"},
        {"", ": expected an object, found the end"},
    };
    for (const Slip &slip : slips) {
        ChatInfoResponse reply;
        // The 5 is there to be kept. Many of these slips come after the reader has entered common,
        // so a reader that wrote straight into the reply would have lost it.
        reply.common.emplace().server = 5;
        QString error;
        EXPECT_FALSE(FromJson(slip.json, reply, &error)) << slip.json;
        EXPECT_EQ(error.toStdString(), std::string("Api::ResponseOf<Api::ChatInfoRequest>") + slip.error);
        EXPECT_EQ(reply.common->server, 5) << "a failed reply must not leave half a record";
    }
}

TEST(Reply, ErrorBodies)
{
    ErrorFromServerClass body;
    ASSERT_TRUE(FromJson(R"({"error":[{"error_message":"メンテナンス中","code":"10100","trace":[]},{"code":"10012"}]})", body));
    ASSERT_EQ(body.error.size(), 2u);
    // The code is text even though it looks like a number. The last check sends the same code as
    // an integer and must fail.
    EXPECT_EQ(body.error[0].code, u"10100");
    EXPECT_TRUE(body.error[1].error_message.isNull());
    EXPECT_TRUE(FromJson("{}", body));
    // The body still held two errors from the first reading. An empty object must clear them, so a
    // record can be used again.
    EXPECT_TRUE(body.error.IsNull());
    EXPECT_FALSE(FromJson(R"({"error":[{"code":10100}]})", body));
}

// A text that was cut within a pair of surrogates must not cost the whole reply.
TEST(Reply, HalfACharacterIsReplaced)
{
    DefinitionInformation information;
    ASSERT_TRUE(FromJson(R"({"answer":"a\ud83d"})", information));
    EXPECT_EQ(information.answer, QStringLiteral(u"a\uFFFD"));
    // The letter after the lone half is not part of a pair and must stay, so only the half itself
    // is replaced.
    ASSERT_TRUE(FromJson(R"({"answer":"\ud83dx\u0041"})", information));
    EXPECT_EQ(information.answer, QStringLiteral(u"\uFFFDxA"));
}

// Texts of a document are shared where they are equal: those that differ in a single letter are not.
TEST(Reply, NearlyEqualTextsStayApart)
{
    std::vector<QString> answers;
    for (int length = 1; length <= 30; ++length) {
        // For each length this adds the text of plain letters once for every place, and beside it
        // one with a single b at that place. That makes 930 rows, with many equal texts among
        // them, so both the sharing and the telling apart are put to work.
        for (int place = 0; place < length; ++place) {
            QString answer(length, u'a');
            // The list keeps its own value: QString detaches on the write below, and the text
            // stored here stays as it was.
            answers.push_back(answer);
            answer[place] = u'b';
            answers.push_back(answer);
        }
    }
    QByteArray json = "[";
    for (const QString &answer : answers) json += "{\"answer\":\"" + answer.toLatin1() + "\"},";
    // Turns the last comma into the closing bracket, because a comma at the end would make the
    // document damaged.
    json.back() = ']';
    Array<DefinitionInformation> rows;
    ASSERT_TRUE(FromJson(json, rows));
    ASSERT_EQ(rows.size(), answers.size());
    for (std::size_t i = 0; i < answers.size(); ++i) EXPECT_EQ(rows[i].answer, answers[i]);
}
