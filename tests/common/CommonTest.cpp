/*
 * Checks the helpers the whole game shares: the table of texts and the labels fed by it, counters
 * and times, keys that depend on the selected boyfriend, and the ways out to browser, share sheet
 * and gallery. Those ways end in replacements for the device's services, which note what they were
 * asked and answer as the test tells them. Table, services and GlobalVariables are static and
 * shared by all tests in the process, so the fixture sets up the first two and its destructor
 * resets the hooks and switches.
 */
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "common/Localization.h"
#include "common/TextByKey.h"
#include "engine/services/StandIns.h"
#include "support/Harness.h"

#include <QDir>

using namespace Qt::StringLiterals;
using namespace Drov;
using Localization::LocalizationManager;

struct Common : Harness {
    Common()
    {
        LocalizationManager::AssignFullAsset({});
        auto &device = Device::Get();
        device.Sharing = std::make_unique<SharingStandIn>();
        device.Gallery = std::make_unique<GalleryStandIn>();
        device.System = std::make_unique<DesktopSystem>();
        // With Launching off, addresses are noted in Opened, where the tests read them.
        System()->Launching = false;
    }
    ~Common() override
    {
        // The hooks may hold lambdas that refer to locals of the finished test, so they must not
        // outlast it. -1 means nobody is selected.
        GlobalVariables::SelectedBoyfriendId = [] { return -1; };
        GlobalVariables::TitleScreenId = [] { return QString(); };
        GlobalVariables::AllowSNSShareSheetFallback = GlobalVariables::LocalizedTextDebugOn = false;
        Etc::OpenPickerDialog = nullptr;
    }
    // These casts hold because the constructor has installed exactly these types; a test that puts
    // in another service must not use them.
    DesktopSystem *System() { return static_cast<DesktopSystem *>(Device::Get().System.get()); }
    SharingStandIn *Sharing() { return static_cast<SharingStandIn *>(Device::Get().Sharing.get()); }
    GalleryStandIn *Gallery() { return static_cast<GalleryStandIn *>(Device::Get().Gallery.get()); }
};

TEST_F(Common, FirstOfEqualKeysWinsAndANewTableReplacesTheOldWhole)
{
    // The key a comes three times with 1, 2 and 3: the first stays and the two repeats are listed.
    // The unreadable table in the middle is passed over, and A is a key of its own.
    LocalizationManager::AssignFullAsset({R"({"items":[{"Key":"a","Value":"1"},{"Key":"a","Value":"2"},{"Key":"only","Value":"x"}]})",
                                          "{ broken", R"({"items":[{"Key":"a","Value":"3"},{"Key":"A","Value":"4"}]})"});
    EXPECT_EQ(LocalizationManager::GetInitializeValue(u"a"_s), u"1"_s);
    EXPECT_EQ(LocalizationManager::GetInitializeValue(u"A"_s), u"4"_s);
    EXPECT_EQ(LocalizationManager::duplicateKeyList().size(), 2);
    LocalizationManager::AssignFullAsset({R"({"items":[{"Key":"a","Value":"5"}]})"});
    EXPECT_EQ(LocalizationManager::GetInitializeValue(u"a"_s), u"5"_s);
    // The second call replaced the table and did not merge into it, so a key found just in the old
    // one is gone.
    EXPECT_EQ(LocalizationManager::GetInitializeValue(u"only"_s), u"Localized text not found"_s);
}

TEST_F(Common, TextByKeyKeepsItsDefaultAndFillsItsTags)
{
    // The doubled backslash reaches the text as a backslash and an n, while the single one in the
    // second entry is a real line break by the time it is read.
    LocalizationManager::AssignFullAsset({R"({"items":[{"Key":"k","Value":"<n>回\\n<br>あ<br/>"},{"Key":"s","Value":"あ\nい😀"}]})"});
    QString text = u"残り<n>回"_s;
    EXPECT_EQ(Etc::FillTextByKey(u"missing"_s, text, true, false, u"<n>"_s, u"3"_s), u"残り3回"_s);
    // The text is passed by reference: the result is written back into it as well as returned.
    EXPECT_EQ(text, u"残り3回"_s);
    // The written-out \n and both forms of br each become a line break: one after 回, one more
    // before あ, one at the end.
    EXPECT_EQ(Etc::FillTextByKey(u"k"_s, u"default"_s, true, false, u"<n>"_s, u"3"_s), u"3回\n\nあ\n"_s);
    // The last flag puts a space between characters; the emoji takes two UTF-16 units and must not
    // be torn apart by one.
    EXPECT_EQ(Etc::FillTextByKey(u"s"_s, u""_s, true, true), u"あ \n い 😀"_s);
    GlobalVariables::LocalizedTextDebugOn = true;
    // In debug mode a missing key marks the default with an E in front.
    EXPECT_EQ(Etc::FillTextByKey(u"missing"_s, u"x"_s), u"Ex"_s);
}

TEST_F(Common, ATextOfAScreenSaysWhatTheCurrentTableHas)
{
    // The object stays const and is made once; it looks its key up when it is read, so a table
    // downloaded later reaches texts that already exist.
    const TextByKey text(u"Common-CLOSE-text");
    EXPECT_EQ(static_cast<const QString &>(text), u"閉じる"_s) << "what the game was built with";
    for (const char *now : {"downloaded", "downloaded again"}) {
        LocalizationManager::AssignFullAsset({R"({"items":[{"Key":"Common-CLOSE-text","Value":"%1"}]})"_ba.replace("%1", now)});
        EXPECT_EQ(static_cast<const QString &>(text), QString::fromLatin1(now));
    }
    // The table is now empty, and the text falls back to what it last read, not to the built-in
    // 閉じる.
    LocalizationManager::AssignFullAsset({});
    EXPECT_EQ(static_cast<const QString &>(text), u"downloaded again"_s) << "a key that is gone keeps its last words";
}

TEST_F(Common, ALabelIsFilledWhenItIsCreated)
{
    LocalizationManager::AssignFullAsset({R"({"items":[{"Key":"k","Value":"はい"}]})"});
    QQmlComponent component(&engine);
    // LocalizedText fills the Text it sits in. The first takes the table's text for its key; in
    // the second the given value wins over the same key.
    component.setData("import QtQuick\nimport Velmina\nItem {\n"
                      "Text { objectName: 'a'; LocalizedText { key: 'k' } }\n"
                      "Text { objectName: 'b'; LocalizedText { key: 'k'; value: 'fixed' } } }",
                      {});
    std::unique_ptr<QObject> item(component.create());
    ASSERT_TRUE(item) << qPrintable(component.errorString());
    // Read straight after create, without a frame in between: a label must not appear empty first.
    EXPECT_EQ(item->findChild<QObject *>(u"a"_s)->property("text").toString(), u"はい"_s);
    EXPECT_EQ(item->findChild<QObject *>(u"b"_s)->property("text").toString(), u"fixed"_s);
}

TEST_F(Common, CountersAreCappedAndTimesAreThoseOfJapan)
{
    // Each cap is tried at its limit, which is still written out, and one above, which gets the
    // plus.
    EXPECT_EQ(QStringList({Etc::NumberTo99Plus(99), Etc::NumberTo99Plus(100)}), QStringList({u"99"_s, u"99+"_s}));
    EXPECT_EQ(QStringList({Etc::NumberTo200Plus(200), Etc::NumberTo200Plus(201)}), QStringList({u"200"_s, u"200+"_s}));
    EXPECT_EQ(QStringList({Etc::NumberTo9999Plus(9999), Etc::NumberTo9999Plus(10000)}), QStringList({u"9999"_s, u"9999+"_s}));
    // Zero is midnight UTC, which is nine in the morning in Japan, whatever the zone of the
    // machine.
    EXPECT_EQ(Etc::UnixTimeStampToJpDateTimeObj(0).toString(u"yyyy-MM-dd HH:mm:ss"_s), u"1970-01-01 09:00:00"_s);
    // Only the half-width digits change; the letter, the space and the digit that is already wide
    // stay.
    EXPECT_EQ(StringEx::HanToZenNum(u"a10２ "_s), u"a１０２ "_s);
}

TEST_F(Common, KeysOfTheSelectedBoyfriend)
{
    // With nobody selected the camera key leaves the number out, while the other two write the -1,
    // padded to sys_-01 in the sheet name.
    EXPECT_EQ(GlobalVariables::PetCameraTimerSaveKey(), u"PetCameraTimer"_s);
    EXPECT_EQ(GlobalVariables::LastMessageTimeSaveKey(), u"LastMessageTime-1"_s);
    EXPECT_EQ(GlobalVariables::CurrentBoyCueSheet(), u"sys_-01.csq.bytes"_s);
    GlobalVariables::SelectedBoyfriendId = [] { return 2; };
    EXPECT_EQ(GlobalVariables::PetCameraTimerSaveKey(), u"PetCameraTimer2"_s);
    EXPECT_EQ(GlobalVariables::CurrentBoyCueSheet(), u"sys_02.csq.bytes"_s);
    EXPECT_EQ(Him::Selected().FirstSteps.first(), Enums::TutorialStep::IbeStep1);
    // The sheet is named after the first two digits, so tw_0012_v lies in tw_00; a name too short
    // to have them gives an empty string.
    EXPECT_EQ(GlobalVariables::GetTodayWordCueSheet(u"tw_0012_v"_s), u"tw_00.csq.bytes"_s);
    EXPECT_EQ(GlobalVariables::GetTodayWordCueSheet(u"ab"_s), QString());
}

TEST_F(Common, SupportAddressCannotBeInjectedInto)
{
    // The title id carries characters that would start a parameter of its own. Escaped, & becomes
    // %26, = becomes %3D and the space a plus, so it stays the value of p.
    GlobalVariables::TitleScreenId = [] { return u"1&o=x y"_s; };
    // The comma comes out as a dot in the address, and the Japanese model name as percent-encoded
    // UTF-8.
    System()->Os = u"Android 13, API 33"_s;
    System()->ModelName = u"電話"_s;
    EXPECT_EQ(GlobalVariables::AddSystemInfoToURL(u"https://a/?cd=app"_s),
              u"https://a/?cd=app&p=1%26o%3Dx+y&o=Android+13.+API+33&d=%E9%9B%BB%E8%A9%B1"_s);
}

TEST_F(Common, OnlyWebAddressesAreOpened)
{
    // Other schemes, a word without one, http without a host and an empty address are all refused;
    // the single entry in Opened shows that none of them reached the system.
    for (const QString &bad : {u"file:///etc/passwd"_s, u"javascript:alert(1)"_s, u"-x"_s, u"http://"_s, u""_s})
        EXPECT_FALSE(Etc::OpenAddress(bad)) << qPrintable(bad);
    EXPECT_TRUE(Etc::OpenAddress(u"https://example.com/a?b=1"_s));
    EXPECT_EQ(System()->Opened.size(), 1);
}

TEST_F(Common, TheOfficialAccountOpensInItsAppOrNotAtAll)
{
    // Kept to be put back at the end, as the fixture does not reset it.
    const QString link = GlobalVariables::TwitterAppLink;
    const struct {
        bool app, linked, fallback, inApp;
        QString opened;
    } cases[] = {{true, true, false, true, u"twitter://user?screen_name=a%26b"_s},
                 {true, false, false, false, {}},
                 {false, true, false, false, {}},
                 {false, true, true, false, u"https://example.com/a%26b"_s}};
    for (const auto &c : cases) {
        System()->Opened.clear();
        Sharing()->Missing = c.app ? QVector<SharingService::Target>() : QVector{SharingService::Target::Twitter};
        GlobalVariables::TwitterAppLink = c.linked ? link : QString();
        GlobalVariables::TwitterWebUrl = u"https://example.com/{0}"_s;
        GlobalVariables::AllowSNSShareSheetFallback = c.fallback;
        // Empty until the callback comes, so a callback that is left out fails the comparison,
        // even where false is expected.
        std::optional<bool> inApp;
        Etc::OpenTwitter(u"a&b"_s, [&](bool opened) { inApp = opened; });
        EXPECT_EQ(inApp, c.inApp);
        // value(0) gives an empty address when nothing was opened, which matches the empty entries
        // of the table.
        EXPECT_EQ(System()->Opened.value(0).toString(QUrl::FullyEncoded), c.opened);
    }
    GlobalVariables::TwitterAppLink = link;
    System()->Launching = true;
    EXPECT_FALSE(System()->OpenAddress(QUrl(link))) << "a desktop has no such app";
}

TEST_F(Common, SharingLimitsPicturesAndFallsBackOnlyIfAllowed)
{
    QImage image(8, 8, QImage::Format_RGB32);
    image.fill(Qt::red);
    auto result = Enums::SocialShareResult::None;
    const auto share = [&](Enums::SocialType type) {
        // Three pictures are offered each time. The callback has to report too many exactly when
        // the limit is below three; for Twitter one picture is then passed on.
        Etc::ShareToSocial(
            u"text"_s, {image, image, image}, type, [](bool tooMany, int limit) { EXPECT_EQ(tooMany, limit < 3); },
            [&](auto r) { result = r; });
        // The result is told by the time one frame has passed. It is not reset between calls, but
        // each call expects a different one, so a stale value would show.
        Frame();
    };
    share(Enums::SocialType::Twitter);
    EXPECT_EQ(result, Enums::SocialShareResult::ShareScreenOpened);
    ASSERT_EQ(Sharing()->Pictures.size(), 1);
    EXPECT_FALSE(QImage::fromData(Sharing()->Pictures[0].Jpeg).isNull());
    Sharing()->Missing = {SharingService::Target::Mail};
    share(Enums::SocialType::Mail);
    EXPECT_EQ(result, Enums::SocialShareResult::AppNotSetup);
    GlobalVariables::AllowSNSShareSheetFallback = true;
    share(Enums::SocialType::Mail);
    EXPECT_EQ(result, Enums::SocialShareResult::FallbackShareSheetOpened);
    // The share sheet gets all three, not the one picture allowed for Twitter.
    EXPECT_EQ(Sharing()->Pictures.size(), 3);
}

TEST_F(Common, PickedPicturesAreScaledAndEveryOutcomeIsTold)
{
    // The process id in the name keeps test programs running side by side from overwriting each
    // other's file.
    const QString file = QDir::temp().filePath(u"velmina_pick_%1.png"_s.arg(QCoreApplication::applicationPid()));
    QImage large(3000, 1500, QImage::Format_RGB32);
    large.fill(Qt::blue);
    ASSERT_TRUE(large.save(file));
    QImage got;
    auto status = Enums::ImagePickerStatus::None;
    const auto pick = [&](Outcome next, const QString &chosen) {
        Gallery()->Next = next;
        Gallery()->File = chosen;
        Etc::PickImage([&](QImage image, auto s) { got = image, status = s; });
        Frame();
        return status;
    };
    EXPECT_EQ(pick(Outcome::Done, file), Enums::ImagePickerStatus::Ok);
    // The longer side is brought to 1024 and the ratio kept: 1500 * 1024 / 3000 = 512.
    EXPECT_EQ(got.size(), QSize(1024, 512));
    // The gallery reports success, but the file cannot be read, which must come out as an error
    // and not as Ok with an empty picture.
    EXPECT_EQ(pick(Outcome::Done, u"/nowhere.png"_s), Enums::ImagePickerStatus::Error);
    EXPECT_EQ(pick(Outcome::Cancelled, file), Enums::ImagePickerStatus::UserCancelled);
    EXPECT_EQ(pick(Outcome::Refused, file), Enums::ImagePickerStatus::CannotAccess);
    QFile::remove(file);
}

TEST_F(Common, MonthAndDayPicker)
{
    int month = 0, day = 0;
    const auto ask = [&] {
        Etc::ShowCustomMonthAndDayPicker(u"t"_s, u"ok"_s, u"no"_s, 3, 14, [&](int m, int d) { month = m, day = d; }, nullptr);
    };
    // The dialog answers with the texts of the rows, and the numbers have to be read out of them:
    // 3月 and 14日 become 3 and 14, checked together as 314.
    std::optional<QHash<QString, QString>> answer = QHash<QString, QString>{{u"Month"_s, u"3月"_s}, {u"Day"_s, u"14日"_s}};
    // Stands in for the dialog and answers at once, so month and day are set when ask returns. It
    // refers to answer, so the reset below changes what the second call gets.
    Etc::OpenPickerDialog = [&](const Etc::PickerRequest &request) {
        EXPECT_EQ(request.Wheels[0].Rows[request.Wheels[0].Selected], u"3月"_s);
        request.Done(answer);
    };
    ask();
    EXPECT_EQ(month * 100 + day, 314);
    // No answer means she closed the dialog. The callback still has to come, with NothingPicked
    // for both, or the 3 and 14 of the first call would remain.
    answer.reset();
    ask();
    EXPECT_EQ(month, Etc::NothingPicked);
    EXPECT_EQ(day, Etc::NothingPicked);
}
