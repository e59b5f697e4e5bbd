/*
 * Checks how the JSON text of a master data reply turns into tables, and which replies are
 * refused. DeserializeAll publishes into one shared instance, so the tests read the result through
 * Instance(), and the tables of one document stay until another succeeds. Decode instead takes the
 * packed bytes and hands back a document of its own.
 */
#include "records/Codec.h"
#include "tests/masterdata/SampleMaster.h"
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <gtest/gtest.h>

using namespace Drov;

namespace {
const MasterData &Instance() { return MasterDataDeserializer::Instance(); }
bool Publish(const char *json) { return MasterDataDeserializer::DeserializeAll(json); }
} // namespace

TEST(MasterData, TheWholeSampleDecodesAndComesBackFromTheDevice)
{
    const QByteArray reply = SampleMasterReply();
    QString error;
    ASSERT_TRUE(MasterDataDeserializer::DeserializeAll(reply, &error)) << error.toStdString();

    // Another reader of JSON has to find the same rows in every table.
    const QJsonObject expected = QJsonDocument::fromJson(reply)["data"]["master"].toObject();
    EXPECT_EQ(QJsonDocument::fromJson(ToJson(Instance())).object(), expected);

    QByteArray kept;
    ASSERT_TRUE(JsonToPack(reply, kept));
    const auto document = MasterDataDeserializer::Decode(kept);
    ASSERT_TRUE(document);
    EXPECT_EQ(document->data->version, "sample");
    EXPECT_EQ(QJsonDocument::fromJson(ToJson(*document->data->master)).object(), expected);
    // A pack that lacks even its last byte has to give no document at all, just like an empty one.
    for (const int length : {0, 1, 100, int(kept.size()) - 1}) EXPECT_FALSE(MasterDataDeserializer::Decode(kept.left(length))) << length;
}

TEST(MasterData, OddDocumentsCostNoMoreThanTheirRows)
{
    // Of the two mst_items arrays the later counts, so id 9 is gone. Two of its five entries are
    // null and leave no row, and unknown keys are passed over with all that is nested in them.
    ASSERT_TRUE(Publish(R"({"data":{"later":[{"a":[1,{}]}],"master":{
        "mst_unknown":[{"id":1}], "mst_items":[{"id":9}],
        "mst_items":[null,{"id":5,"item_name":"first"},null,{"item_name":"second","id":5,"colour":{"red":[1]}},{"id":3}],
        "mst_tips":null}},"common":{"server":1}})"));
    const MasterData &master = Instance();
    ASSERT_EQ(master.mst_items.size(), 3u);
    // Both rows with id 5 stay in the table, but Find gives the earlier one.
    EXPECT_EQ(master.mst_items.Find(5)->item_name, "first");
    EXPECT_EQ(master.mst_items.Find(3), &master.mst_items[2]);
    EXPECT_EQ(master.mst_items.Find(9), nullptr);
    EXPECT_EQ(master.mst_items.Find(4), nullptr);
    EXPECT_TRUE(master.mst_tips.empty());
    EXPECT_TRUE(master.mst_pets.empty());
}

TEST(MasterData, ARefusedDocumentLeavesTheTablesOfBefore)
{
    ASSERT_TRUE(Publish(R"({"data":{"version":"good","master":{"mst_items":[{"id":7}]}}})"));
    // An integer has to be written as one: an id in quotes refuses the document, and so does 1.0.
    for (const char *json : {"", "<html>502</html>", "{}", R"({"data":null})", R"({"data":{"version":"2"}})", R"({"data":{"master":null}})",
                             R"({"data":{"master":[]}})", R"({"data":{"master":{"mst_items":[{"id":"1"}]}}})",
                             R"({"data":{"master":{"mst_items":[{"id":1.0}]}}})", R"({"data":{"master":{"mst_items":[{"id":1})"}) {
        QString error;
        EXPECT_FALSE(MasterDataDeserializer::DeserializeAll(json, &error)) << json;
        EXPECT_FALSE(error.isEmpty()) << json;
        EXPECT_TRUE(Instance().mst_items.Find(7)) << json;
    }
}
