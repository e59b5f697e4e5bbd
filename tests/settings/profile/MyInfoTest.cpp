#include "common/Hers.h"
#include "settings/profile/MyInfoScreenMain.h"

#include "common/Him.h"
#include "engine/services/StandIns.h"
#include "records/endpoints/Account.h"
#include "settings/profile/MyInfoSetProfileImage.h"
#include "shell/GameTest.h"
#include "shell/dialogs/PickerDialogUI.h"
#include "shell/location/LocationManager.h"
#include "shell/status/HerPicture.h"

#include <QPainter>
#include <QTest>

class MyInfoTest : public GameTest {
public:
    LocationManager location;
    MyInfoScreenMain *page = nullptr;

    MyInfoTest() { DrawEvery = 6; }
    void SetUp() override
    {
        GameTest::SetUp();
        PickerDialogUI::PlugIn();
        Device::Get().Pickers = std::make_unique<PickerStandIn>();
        Device::Get().Permissions = std::make_unique<PermissionStandIn>();
        Device::Get().Gallery = std::make_unique<GalleryStandIn>();
        Device::Get().Location = std::make_unique<LocationStandIn>();
    }
    template<class T, class S> T &StandIn(std::unique_ptr<S> &service) { return dynamic_cast<T &>(*service); }
    void OpenPage()
    {
        page = Open<MyInfoScreenMain>(ScreenAddress::MyInfoScreenAddress, NewOption());
        ASSERT_TRUE(page);
        Step(.5);
    }
    // As he would have heard of it.
    void Tell(int question, const QString &answer)
    {
        Api::Endpoint<Api::UserUmUpdateRequest> call;
        call.Request.mst_um_id = question;
        call.Request.answer = answer;
        ASSERT_TRUE(Call(call) && call.Ok());
    }
    // Asks the server anew each time. An unanswered question and an empty answer both give an
    // empty text.
    QString Kept(int question)
    {
        const auto info = Called<Api::UserInfoRequest>();
        for (const auto &answer : info.Response.data->ums)
            if (answer.mst_um_id == question) return answer.answer;
        return {};
    }
    QVariantMap Row(int question)
    {
        auto *rows = page->Questions();
        const int index = rows->IndexOf(QString::number(question));
        return index < 0 ? QVariantMap() : rows->Rows()[index].Data;
    }
    QString Shown(int question) { return Row(question)[u"answer"_s].toString(); }
    bool Saved(int calls)
    {
        // The number is the total so far, not that of new requests. A refused request counts too,
        // so whether the answer was kept has to be checked apart.
        return StepUntil([&] { return Asked("/user/um/update") == calls; }) && StepUntil([&] { return !Loading(); });
    }
    bool Loading() { return !manager.ShowingLoadingScreenList.empty(); }
    bool Comes(const QString &name)
    {
        const bool came = StepUntil([&] { return Find(name); }, 5);
        Step(.5);
        return came;
    }
    void AgreeTwice()
    {
        // The texts ask first about measuring, then about the present location. Waiting for each
        // one keeps the second tap from falling on the first dialog.
        for (const QString &question : {u"計測"_s, u"現在地"_s}) {
            ASSERT_TRUE(StepUntil([&] { return FindText(question); }));
            Step(.5);
            Tap("rightButton");
        }
    }
    void Back()
    {
        Step(.6);
        canvas->BackKeyDown();
        Step(.4);
    }
    QString Photo(QSize size)
    {
        QImage photo(size, QImage::Format_RGB32);
        photo.fill(Qt::red);
        // Blue above and red below, so that a cut shows by its colour which part it came from. The
        // painter is a temporary and has finished before the file is saved.
        QPainter(&photo).fillRect(0, 0, size.width(), size.height() / 2, Qt::blue);
        const QString file = folder.filePath(u"photo.png"_s);
        photo.save(file);
        return file;
    }
};

TEST_F(MyInfoTest, EveryAnswerIsWrittenAsTheServerKeepsIt)
{
    Meet();
    // Emptied first, so that an old answer can't pass for the new one.
    for (const int question : {4, 5, 7, 11, 16, 31}) Tell(question, u""_s);
    auto &pickers = StandIn<PickerStandIn>(Device::Get().Pickers);
    pickers.Next = Outcome::Done;
    pickers.Time = {7, 5};
    pickers.Date = {2024, 3, 5};
    OpenPage();
    EXPECT_FALSE(Row(14).size()) << "his first impression of her is his own";
    EXPECT_EQ(Shown(3), u"3月7日"_s);

    // The kept text is the server's and the shown one the page's. They differ only for the days
    // off, a JSON list there and a plain row here. A name loses its outer spaces but not its
    // quotation marks, a time is padded to 07:05, and a date is not: 2024/3/5.
    const struct {
        int question;
        QString kept, shown;
        std::function<void()> answer;
    } answers[] = {
        {4, u"ひよ \"ちゃん\""_s, u"ひよ \"ちゃん\""_s, [&] { page->EditText(4, u"  ひよ \"ちゃん\" "_s); }},
        {7, u"07:05"_s, u"07:05"_s, [&] { page->Change(7); }},
        {31, u"2024/3/5"_s, u"2024/3/5"_s, [&] { page->Change(31); }},
        {16, u"紅茶"_s, u"紅茶"_s,
         [&] {
             page->Change(16); // opens on the second choice
             ASSERT_TRUE(Comes(u"okButton"_s));
             Tap("okButton");
         }},
        {11, u"[\"月曜日\", \"水曜日\"]"_s, u"月曜日,水曜日"_s,
         [&] {
             page->Change(11);
             ASSERT_TRUE(Comes(u"okButton"_s));
             Tap("entry0");
             Tap("entry2");
             Tap("okButton");
         }},
        {5, u"新宿区"_s, u"新宿区"_s,
         [&] {
             StandIn<LocationStandIn>(Device::Get().Location).Here = {35.69f, 139.70f};
             page->Change(5);
             AgreeTwice();
         }},
    };
    // Read after the calls of Tell above, which went to the same address.
    int calls = Asked("/user/um/update");
    for (const auto &each : answers) {
        each.answer();
        ASSERT_TRUE(Saved(++calls)) << each.question;
        ASSERT_TRUE(StepUntil([&] { return Shown(each.question) == each.shown; }, 3)) << qPrintable(Shown(each.question));
        EXPECT_EQ(Kept(each.question), each.kept);
        EXPECT_EQ(player->UMGetDataForQuestion(MasterDataDeserializer::Instance().mst_ums.Find(each.question)->question), each.kept);
        Step(.4);
    }
}

TEST_F(MyInfoTest, WhatWasNotSavedDoesNotLookSaved)
{
    Meet();
    Tell(4, u"ひよちゃん"_s);
    Tell(7, u"08:00"_s);
    OpenPage();
    int calls = Asked("/user/um/update");

    const auto write = [&](const QString &text) {
        Tap("mChangeBtn4");
        auto *field = Find(u"mInputField"_s);
        // The Return key below is meant for this field, so it must have the focus. A failed ASSERT
        // leaves just the lambda, not the test.
        ASSERT_TRUE(field && field->hasActiveFocus());
        field->setProperty("text", text);
        QTest::keyClick(&window, Qt::Key_Return);
        Step(.3);
    };
    Fault(u"/user/um/update code=20440 once"_s);
    write(u"べつの名前"_s);
    // Counted although refused: the request went out, and the field must fall back to the old
    // name.
    ASSERT_TRUE(Saved(++calls));
    Step(.3);
    EXPECT_EQ(Find(u"mInputField"_s)->property("text").toString(), u"ひよちゃん"_s);
    write(u"ばか"_s);
    ASSERT_TRUE(Saved(++calls));
    EXPECT_TRUE(StepUntil([&] { return FindText(u"別の言葉を入力"_s); }, 3)) << "she is told why it wasn't taken";
    Back();
    write(u"   "_s);
    EXPECT_TRUE(Comes(u"leftButton"_s)) << "she is told that nothing is no answer";
    Back();
    EXPECT_EQ(Find(u"mInputField"_s)->property("text").toString(), u"ひよちゃん"_s);
    write(u"ひよちゃん"_s);
    // Neither the blank text nor the unchanged name has caused a request.
    EXPECT_EQ(Asked("/user/um/update"), calls);

    Fault(u"/user/um/update code=20440 once"_s);
    auto &pickers = StandIn<PickerStandIn>(Device::Get().Pickers);
    pickers.Next = Outcome::Done;
    pickers.Time = {9, 0};
    page->Change(7);
    ASSERT_TRUE(Saved(++calls));
    Step(.3);
    EXPECT_EQ(Shown(7), u"08:00"_s);

    // What she is still writing when she goes home is kept.
    Tap("mChangeBtn4");
    Find(u"mInputField"_s)->setProperty("text", u"ひより"_s);
    Back();
    ASSERT_TRUE(Saved(++calls));
    EXPECT_EQ(Kept(4), u"ひより"_s);

    OpenPage();
    Tap("mChangeBtn4");
    Find(u"mInputField"_s)->setProperty("text", u"ひ"_s);
    manager.DestroyAllScreenAndFooterObjectsFromParents(); // the way back to the title
    Step(.3);
    // Unlike the way home above, this one drops the unfinished text without sending it.
    EXPECT_EQ(Asked("/user/um/update"), calls);
}

TEST_F(MyInfoTest, DaysOffAreDaysOrNone)
{
    Meet();
    Tell(11, u""_s);
    OpenPage();
    const int calls = Asked("/user/um/update");
    const auto choose = [&](const QList<const char *> &days) {
        page->Change(11);
        ASSERT_TRUE(Comes(u"entry0"_s));
        for (const char *day : days) Tap(day);
        Tap("okButton");
        Step(.5);
    };
    // No day at all, and a day together with entry7, which stands for irregular days off: both are
    // turned down before a request.
    for (const QList<const char *> &days : {QList<const char *>{}, {"entry0", "entry7"}}) {
        choose(days);
        EXPECT_TRUE(FindText(u"不定期を選択"_s));
        Back();
    }
    EXPECT_EQ(Asked("/user/um/update"), calls);
    choose({"entry7"});
    ASSERT_TRUE(Saved(calls + 1));
    EXPECT_EQ(Kept(11), u"[\"不定期\"]"_s);
}

TEST_F(MyInfoTest, TheOtherOneHasItsOwnArea)
{
    Meet();
    Tell(5, u"札幌市"_s);
    Do(u"set love=9999"_s);
    Api::Endpoint<Api::UserUnlockBoyfriendRequest> unlock;
    unlock.Request.cap_name = u"ibe"_s;
    ASSERT_TRUE(Call(unlock) && unlock.Ok());
    Tell(37, u""_s);
    ASSERT_TRUE(Called<Api::UserInfoRequest>().Ok());
    player->Start([&] { return player->ChangeActiveBoyfriend(2); });
    ASSERT_TRUE(StepUntil([] { return Him::Selected().Id == 2; }));
    OpenPage();
    EXPECT_EQ(page->property("userName").toString(), u"花 山田"_s) << "he has heard who she is";
    page->Change(37);
    AgreeTwice();
    ASSERT_TRUE(StepUntil([&] { return !Shown(37).isEmpty(); }));
    EXPECT_EQ(Kept(37), Shown(37));
    // Back to the first one, whose own area must not have been overwritten.
    player->Start([&] { return player->ChangeActiveBoyfriend(1); });
    ASSERT_TRUE(StepUntil([] { return Him::Selected().Id == 1; }));
    EXPECT_EQ(Kept(5), u"札幌市"_s);
}

TEST_F(MyInfoTest, APictureIsCutKeptAndSent)
{
    Meet();
    OpenPage();
    EXPECT_TRUE(Find(u"defaultImage"_s));
    auto &gallery = StandIn<GalleryStandIn>(Device::Get().Gallery);
    gallery.Next = Outcome::Done;
    gallery.File = Photo({1600, 1200});
    Tap("setImageButton");
    ASSERT_TRUE(Comes(u"pos01"_s));
    auto *panel = MyInfoSetProfileImage::Instance();
    const QRectF start = panel->property("place").toRectF();
    panel->Zoom(3, 100, 100);
    panel->Move(0, -5000); // the lower half, as far as it goes
    // The window is 357 units wide, and the cut is made in real pixels: at two pixels to a unit,
    // side would be 714.
    const int side = int(357 * canvas->PixelSize().width() / canvas->width());
    EXPECT_EQ(panel->Cut().size(), QSize(side, side));
    // Red in the last row shows that the move stopped at the lower edge instead of leaving the
    // picture.
    EXPECT_EQ(panel->Cut().pixelColor(side / 2, side - 1), QColor(Qt::red));
    panel->Zoom(.01, 0, 0);
    const QRectF least = panel->property("place").toRectF();
    // The picture may not shrink below the window, however small a zoom is asked for; .01 allows
    // for rounding.
    EXPECT_TRUE(least.adjusted(-.01, -.01, .01, .01).contains(QRectF(0, 0, 357, 357))) << "the window is always full";
    Tap("resetButton");
    EXPECT_EQ(panel->property("place").toRectF(), start);

    Fault(u"/user/profileimage delay=.5 once"_s);
    Click(u"buttonApply"_s);
    Step(.1);
    // Called directly, as Back waits longer than the half second for which the upload is held.
    canvas->BackKeyDown();
    Step(.1);
    EXPECT_TRUE(MyInfoSetProfileImage::Instance()) << "it waits until the server has it";
    ASSERT_TRUE(StepUntil([] { return !MyInfoSetProfileImage::Instance(); }, 60));
    const QByteArray kept = Hers::Load<QByteArray>(Hers::PictureKey);
    EXPECT_EQ(QImage::fromData(kept).size(), QSize(side, side));
    EXPECT_TRUE(Find(u"myRawImage"_s));
    EXPECT_TRUE(Called<Api::UserProfileimageRequest>().Response.data->is_image_exists);
    EXPECT_EQ(Asked("/trophy/check"), 1);

    HerPicture::Forget(); // as on another phone, which gets it from the server
    const QUrl address(Called<Api::UserProfileimageRequest>().Response.data->profile_url_get);
    Fault(address.path() + u" lose"_s);
    page->Start([] { return HerPicture::Load(); });
    Step(1);
    EXPECT_TRUE(Find(u"defaultImage"_s)) << "no picture is no empty place";
    Do(u"fault off"_s);
    page->Start([] { return HerPicture::Load(); });
    EXPECT_TRUE(StepUntil([&] { return Find(u"myRawImage"_s); }));
}

TEST_F(MyInfoTest, WithoutLeaveOrPictureAllStaysAsItWas)
{
    Meet();
    OpenPage();
    auto &permissions = StandIn<PermissionStandIn>(Device::Get().Permissions);
    permissions.Refused << Permission::Photos;
    // The words change after the first refusal and then stay the same.
    for (const char16_t *text : {u"許可しなければ", u"許可すると", u"許可すると"}) {
        Tap("setImageButton");
        EXPECT_TRUE(StepUntil([&] { return FindText(QString::fromUtf16(text)); }, 3)) << qPrintable(Texts().join(u'|'));
        Back();
    }
    permissions.Refused.clear();
    auto &gallery = StandIn<GalleryStandIn>(Device::Get().Gallery);
    for (const Outcome outcome : {Outcome::Cancelled, Outcome::Refused, Outcome::Done}) { // the last with a file that is no picture
        gallery.Next = outcome;
        gallery.File = folder.filePath(u"none.png"_s);
        Tap("setImageButton");
        Step(1);
        EXPECT_FALSE(MyInfoSetProfileImage::Instance());
        // A cancelled choice brings neither message, a refusal only the one on permission, the
        // missing file only the one on opening. Nothing ever writes none.png, so there is no
        // picture to load.
        EXPECT_EQ(bool(FindText(u"開けませんでした"_s)), outcome == Outcome::Done);
        EXPECT_EQ(bool(FindText(u"許可すると"_s)), outcome == Outcome::Refused);
        if (outcome == Outcome::Refused) Back();
    }
    EXPECT_TRUE(Find(u"defaultImage"_s));
}

// Phones take a moment to bring up the gallery.
TEST_F(MyInfoTest, AnImpatientSecondTapLosesNoPicture)
{
    // Holds the callback until the test releases it, and counts as busy meanwhile. A second Pick
    // would overwrite the first callback, and that picture would be lost.
    struct SlowGallery : GalleryStandIn {
        std::function<void(Outcome, QString)> Chosen;
        bool Busy() const override { return bool(Chosen); }
        void Pick(const QString &, std::function<void(Outcome, QString)> done) override { Chosen = std::move(done); }
    };
    Meet();
    OpenPage();
    auto slow = std::make_unique<SlowGallery>();
    SlowGallery &gallery = *slow;
    Device::Get().Gallery = std::move(slow);
    Tap("setImageButton");
    ASSERT_TRUE(StepUntil([&] { return gallery.Busy(); }));
    Tap("setImageButton");
    Step(.5);
    // Empties Chosen before the call, so the gallery is no longer busy while the picture is taken
    // over.
    std::exchange(gallery.Chosen, {})(Outcome::Done, Photo({400, 300}));
    EXPECT_TRUE(Comes(u"pos01"_s));
}
