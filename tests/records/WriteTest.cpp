/*
 * Checks how records are written as JSON, as the compact pack form and as text for logs. Most
 * tests compare the output exactly and many read it back, so writer and reader are held to the
 * same rules. Null and empty have to survive both forms, and a document must come through the pack
 * form unchanged. The last tests look at the log texts, where fields that carry a secret are
 * masked.
 */
#include "records/Codec.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Session.h"
#include "support/Calls.h"

#include <gtest/gtest.h>

using namespace Api;

TEST(Write, ARequestHasEveryFieldInOrder)
{
    UserLocationRequest request;
    request.common = DefinitionCommon{.os = 2, .app_version = u"1.2.0"_qs, .resource_version = u""_qs};
    request.latitude = 35.0f;
    request.longitude = 139.69171f;
    // Fields that were not set are written too: a text without a value becomes null, while an
    // empty one stays "". The floats take the shortest look that seven digits allow, so 35.0 is
    // written as 35 and 139.69171 as 139.6917.
    EXPECT_EQ(ToJson(request), R"({"common":{"os":2,"app_version":"1.2.0","resource_version":"","master_version":null},)"
                               R"("latitude":35,"longitude":139.6917})");
    EXPECT_EQ(ToJson(UserLocationRequest()), R"({"common":null,"latitude":0,"longitude":0})");
}

// What a player types or pastes must arrive as valid JSON.
TEST(Write, ControlCharactersAreEscaped)
{
    // The length is given because the text holds a zero byte, at which fromUtf8 would stop
    // otherwise. It counts bytes and not characters: eleven single ones, a space, three for the
    // kanji, four for the emoji, the zero and the full stop make 21.
    DefinitionInformation typed{.answer = QString::fromUtf8("\"\\/\b\f\n\r\t\x01\x1f\x7f 恋😊\0.", 21)};
    // Control characters below 0x20 take their short escape where JSON has one, and the four-digit
    // form where it has none. The slash, 0x7f and everything beyond ASCII are written as they are.
    EXPECT_EQ(ToJson(typed), QByteArray(R"({"mst_um_id":0,"answer":"\"\\/\b\f\n\r\t\u0001\u001f)"
                                        "\x7f 恋😊"
                                        R"(\u0000."})"));
    DefinitionInformation again;
    ASSERT_TRUE(FromJson(ToJson(typed), again));
    EXPECT_EQ(again.answer, typed.answer);
}

TEST(Write, PackTakesTheSmallestForm)
{
    // The numbers sit on both sides of each step in size: 127 takes one byte, 128 takes two, 256
    // three, 65536 five. Below zero the first step lies between -32 and -33. An error of one in a
    // limit shows up here.
    const std::pair<int64_t, const char *> numbers[] = {
        {0, "00"},
        {127, "7f"},
        {128, "cc80"},
        {255, "ccff"},
        {256, "cd0100"},
        {65535, "cdffff"},
        {65536, "ce00010000"},
        {4294967295, "ceffffffff"},
        {1766620799123, "cf0000019b52ce2093"},
        {-1, "ff"},
        {-32, "e0"},
        {-33, "d0df"},
        {-128, "d080"},
        {-129, "d1ff7f"},
        {-32768, "d18000"},
        {-32769, "d2ffff7fff"},
        {INT32_MIN, "d280000000"},
        {INT64_MIN, "d38000000000000000"},
    };
    for (auto &[number, bytes] : numbers) {
        EXPECT_EQ(ToPack(number).toHex().toStdString(), bytes);
        // Starts at 1, which is not in the table, so a reader that succeeds without storing the
        // number is noticed.
        int64_t again = 1;
        EXPECT_TRUE(FromPack(QByteArray::fromHex(bytes), again));
        EXPECT_EQ(again, number);
    }
    EXPECT_EQ(ToPack(DefinitionStamp{300}).toHex(), "81b26d73745f7374616d705f67726f75705f6964cd012c");
    EXPECT_TRUE(ToPack(DefinitionUser()).startsWith(QByteArray::fromHex("de001ca26964c0"))); // 28 fields, "id", null
}

TEST(Write, NullAndEmptyStayApartInBothForms)
{
    UserInfoResponseData data;
    // An array is null by default, and Empty makes the one that holds no rows. The field ums is
    // left alone for comparison.
    data.items = Array<DefinitionItem>::Empty();
    data.user.emplace().id = u""_qs;
    auto check = [](const UserInfoResponseData &again) {
        EXPECT_FALSE(again.items.IsNull());
        EXPECT_TRUE(again.ums.IsNull());
        EXPECT_FALSE(again.user->id.isNull());
        EXPECT_TRUE(again.user->device.isNull());
        EXPECT_FALSE(again.boyfriend);
    };
    UserInfoResponseData json, pack;
    ASSERT_TRUE(FromJson(ToJson(data), json));
    ASSERT_TRUE(FromPack(ToPack(data), pack));
    check(json);
    check(pack);
}

// The device keeps the converted reply and reads it at the next start: it must say the same, unknown keys included.
TEST(Convert, JsonToPackAndBack)
{
    // With 70000 elements the count no longer fits 16 bits, and the long text above it in size
    // does the same for lengths. The nested arrays of 17 elements each lie just past the smallest
    // form.
    QByteArray many = "[0";
    for (int i = 1; i < 70000; ++i) many += ",0";
    const QByteArray texts[] = {
        R"({"b":[1,-1,300,1766620799123,-9000000000],"a":{"x":null,"y":true,"y":false},"t":"恋\n\"","e":[{},[],""]})",
        R"([1.5,-0.25,1.0,1e+30])",
        R"([0,1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,[0,1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16]])",
        '"' + QByteArray(70000, 'x') + '"',
        many + ']',
    };
    for (const QByteArray &text : texts) {
        QByteArray pack, json;
        ASSERT_TRUE(JsonToPack(text, pack));
        ASSERT_TRUE(PackToJson(pack, json));
        // Compared byte for byte, so the texts above must be in the writer's own style, without
        // spaces and with 1e+30 for the large number. Key order and the repeated key have to come
        // back as well.
        EXPECT_EQ(json, text);
    }
    QByteArray pack;
    ASSERT_TRUE(JsonToPack(R"({"common":{"server":1.0}})", pack)); // a fraction stays one, so the later reading fails too
    VersionsResponse reply;
    QString error;
    EXPECT_FALSE(FromPack(pack, reply, &error));
    EXPECT_TRUE(error.endsWith(u".common.server: expected int32, found a fraction")) << error.toStdString();
}

TEST(DebugText, OneLineAFieldAndNoSecret)
{
    LoginRequest login{.common = DefinitionCommon{.os = 1}, .user_code = u"abc-123"_qs};
    // The mask replaces the value but keeps the line, so a log still shows that the field was
    // there. A nested record ends with an empty line.
    EXPECT_EQ(DebugText(login), u"common => os => 1\napp_version => null\nresource_version => null\nmaster_version => null\n\n"
                                u"user_code => ****\n");
    EXPECT_EQ(DebugText(DefinitionTokenData{.expires_in = 60}), u"token => null\ntoken_type => null\nexpires_in => 60\n");
    EXPECT_EQ(DebugText(ChatListResponseData{}), u"timeline_components => null\n");
    EXPECT_EQ(DebugText(ChatRefreshCheckResponseData{true}), u"is_refresh => True\n");
    // DebugText names only the element type of such an array, while FullText writes a line for
    // each element with its index.
    EXPECT_EQ(DebugText(StampListResponseData{{1, 5}}), u"stamp => int32[]\n");
    EXPECT_EQ(FullText(StampListResponseData{{1, 5}}), u"stamp[0] => 1\nstamp[1] => 5\n");
}

// Whoever adds a call that carries one of these must mark it.
TEST(DebugText, NoCallShowsASecret)
{
    const QByteArray names[] = {"token", "user_code", "takeover_password", "takeover_id", "device_token", "auth_code"};
    for (const Call &call : AllCalls()) {
        for (const QByteArray &name : names) {
            // A record that does not have the field skips it as an unknown key, so every name can
            // be tried on every call without a list of which belongs where.
            QByteArray member = '"' + name + R"(":"SECRET")";
            QString error, text = call.request.Text('{' + member + '}', &error);
            // The name is placed both directly in data and in the user record inside it, because a
            // reply may carry it at either depth.
            text += call.response.Text(R"({"data":{)" + member + R"(,"user":{)" + member + "}}}", &error);
            EXPECT_FALSE(text.contains(u"SECRET")) << call.path.toByteArray().toStdString() << ' ' << name.toStdString();
        }
    }
}
