#include "memories/MemoriesTest.h"

#include "engine/services/StandIns.h"
#include "memories/keepsakes/AnniversariesScreen.h"
#include "memories/keepsakes/SecretList.h"
#include "memories/keepsakes/TrophyDetailManager.h"
#include "memories/keepsakes/TrophyList.h"
#include "records/endpoints/PresentBox.h"
#include "shell/dialogs/CommonDialogUIType1.h"

using KeepsakesTest = MemoriesTest;

TEST_F(KeepsakesTest, AClaimIsPaidOnceAndOnlyWhenTheServerSaysSo)
{
    Meet();
    Do(u"did vuro 50"_s);                        // a trophy, and a secret of the chat
    Do(u"set boyfriends.0.met_at=1700000000"_s); // days that they have reached
    OpenBox();
    // Asks the server anew each time, so two calls can be compared to see what a claim has added.
    const auto presents = [&] { return int(Called<Api::PresentboxListRequest>().Response.data->presentbox.size()); };

    struct Case {
        MemoryPanelType type;
        const char *path;
        std::function<void()> tap;
        std::function<bool()> claimed;
        // True when a paid claim also opens the detail page. That page then takes a Back of its
        // own before the panel can be left.
        bool leadsOn;
    };
    const auto has = [](const RowModel *rows, int id) { return MemoriesTest::Ids(rows, "claimed").contains(id); };
    // The lambdas look the panel up at each call, because the panels are opened one after another
    // in the loop and do not exist yet here.
    const Case cases[] = {
        {MemoryPanelType::Anniversary, "/memories/rewarded/anniversary",
         [&] { box->Panel<AnniversariesScreen>()->GetAnniversaryReward(3); },
         [&] { return has(box->Panel<AnniversariesScreen>()->Rows(), 3); }, false},
        {MemoryPanelType::Secret, "/memories/rewarded/secret", [&] { box->Panel<SecretList>()->Tap(7); },
         [&] { return has(box->Panel<SecretList>()->Rows(), 7); }, true},
        {MemoryPanelType::Trophy, "/memories/rewarded/trophy", [&] { box->Panel<TrophyList>()->Tap(2); },
         [&] { return has(box->Panel<TrophyList>()->Rows(), 2); }, true},
    };
    for (const Case &each : cases) {
        SCOPED_TRACE(each.path);
        box->Open(each.type);
        Settle();
        // The lookup gives null unless the secrets are open, so only that case changes its tab;
        // secret 7 is on the chat tab.
        if (auto *secrets = box->Panel<SecretList>()) secrets->ShowTab(SecretList::Chat);
        const int before = presents(), messages = int(popups.Log.size());

        // The arg call binds to the second literal alone, so the path in front is never searched
        // for a %1.
        Fault(QString::fromLatin1(each.path) + u" code=20004 message=%1 once"_s.arg(int(each.type)));
        each.tap();
        Settle();
        EXPECT_FALSE(each.claimed());
        EXPECT_FALSE(box->Panel<TrophyDetailManager>());
        EXPECT_EQ(popups.Log.size(), messages + 1) << "she is told";
        EXPECT_EQ(presents(), before);

        // Two taps with no frame between them. The refused request and one more make 2, so the
        // second tap sent nothing, and exactly one present was added.
        each.tap();
        each.tap();
        Settle();
        EXPECT_TRUE(each.claimed());
        EXPECT_EQ(Asked(each.path), 2);
        EXPECT_EQ(presents(), before + 1);
        EXPECT_EQ(bool(box->Panel<TrophyDetailManager>()), each.leadsOn);
        if (each.leadsOn) Back();
        Back();
    }
}

TEST_F(KeepsakesTest, ALostAnswerIsNoLostClaim)
{
    Meet();
    Do(u"did vuro"_s);
    OpenBox(MemoryPanelType::Trophy);
    Fault(u"/memories/rewarded/trophy drop once"_s); // it has given the present by then
    box->Panel<TrophyList>()->Tap(2);
    // The lost answer sends her to the title. Only a box opened after that can show what the
    // server has recorded.
    ASSERT_TRUE(StepUntil([&] { return popups.Titles() && !deals.IsBusy(); }, 30));
    OpenBox(MemoryPanelType::Trophy);
    EXPECT_EQ(Ids(box->Panel<TrophyList>()->Rows(), "claimed"), QList{2});
}

TEST_F(KeepsakesTest, ThreeOrdersOfSecrets)
{
    Meet();
    // Ids 7 to 11 are those of the chat; 10 came first, 8 and 9 at once.
    QString states;
    for (const auto &[id, since] : {std::pair(10, 100), {9, 200}, {8, 200}})
        states += u",{'mst_boyfriend_secret_id':%1,'unlock_date':%2,'is_acquired':1}"_s.arg(id).arg(since);
    // Every entry starts with a comma, and mid(1) drops the first. The single quotes are exchanged
    // for three double quotes each before the command goes out.
    Do(u"set boyfriends.0.secrets=[%1]"_s.arg(states.mid(1).replace(u"'"_s, u"\"\"\""_s)));
    OpenBox();
    auto *list = OpenPanel<SecretList>(MemoryPanelType::Secret);
    ASSERT_TRUE(list);
    list->ShowTab(SecretList::Chat);
    const auto pages = [&] {
        QList<int> ids;
        for (const auto &page : list->Pages()) ids << page.Id;
        return ids;
    };
    EXPECT_EQ(Ids(list->Rows()), (QList{7, 8, 9, 10, 11}));
    EXPECT_EQ(Ids(list->Rows(), "locked"), (QList{7, 11}));
    // Only unlocked secrets have a page, and the pages follow the order of the rows.
    EXPECT_EQ(pages(), (QList{8, 9, 10}));
    list->ChangeOrder();
    // The locked ones, 7 and 11, move to the end; 8 and 9 with date 200 stand before 10 with date
    // 100.
    EXPECT_EQ(Ids(list->Rows()), (QList{8, 9, 10, 7, 11}));
    list->ChangeOrder();
    // Now the earliest date leads: 10 with 100, then 8 and 9, which share 200 and fall back to
    // their ids although 9 was sent first.
    EXPECT_EQ(Ids(list->Rows()), (QList{10, 8, 9, 7, 11}));
    EXPECT_EQ(pages(), (QList{10, 8, 9}));

    list->Tap(7); // sealed
    list->Tap(99);
    Settle();
    EXPECT_FALSE(box->Panel<TrophyDetailManager>());
    list->Tap(8);
    Settle();
    auto *pager = box->Panel<TrophyDetailManager>();
    ASSERT_TRUE(pager);
    // The pages stand as 10, 8, 9, so secret 8 is at index 1. The first turn leads to 2, and the
    // second has nowhere to go.
    EXPECT_EQ(pager->property("index"), 1);
    pager->Turn(1);
    pager->Turn(1);
    EXPECT_EQ(pager->property("index"), 2) << "the last one";
    list->ShowTab(SecretList::Story);
    // Changing the tab puts the order back to the first one.
    EXPECT_EQ(list->OrderNumber(), 0);
}

// Runs while static objects are initialized, so painting is set up before a test of this file
// starts.
static const bool painted = Harness::Paint();

TEST_F(KeepsakesTest, APageGoesToThePhonesAlbum)
{
    Meet();
    Do(u"did vuro"_s);
    OpenBox(MemoryPanelType::Trophy);
    box->Panel<TrophyList>()->Tap(2);
    Settle();
    auto &gallery = dynamic_cast<GalleryStandIn &>(*Device::Get().Gallery);
    auto &phone = dynamic_cast<DesktopSystem &>(*Device::Get().System);
    const auto save = [&](Outcome outcome, double free) {
        gallery.Next = outcome;
        phone.Free = free;
        CommonDialogUIType1 *dialog = nullptr;
        Tap("imageSaveButton");
        // The assignment inside the condition is intended: it keeps the dialog that ended the
        // wait. The long limit leaves room for the case in which the phone never answers.
        EXPECT_TRUE(StepUntil([&] { return dialog = dynamic_cast<CommonDialogUIType1 *>(Dialog()); }, 40));
        // The text is read before the tap below closes the dialog.
        const QString said = dialog ? dialog->CommonDialogUIDisplayOption()->MessageTextStr : QString();
        Step(.5);
        Tap("leftButton");
        Step(.5);
        return said;
    };
    const QDir folder(gallery.Folder());
    // 129 is too little free space and 1000 is enough. The gallery would have agreed, so the
    // missing file is due to space alone.
    EXPECT_TRUE(save(Outcome::Done, 129).contains(u"空き容量"_s));
    EXPECT_TRUE(folder.entryList({u"Tavimore-*"_s}).isEmpty());
    EXPECT_TRUE(save(Outcome::Refused, 1000).contains(u"許可"_s));
    EXPECT_EQ(SaveStore::Get().Load<int>(TrophyDetailManager::TwoMemoryPhotoAccessDeniedCount), 1);
    EXPECT_TRUE(save(Outcome::Silent, 1000).contains(u"許可"_s)) << "a phone that never answers";
    EXPECT_EQ(save(Outcome::Done, 1000), u"保存できました"_s);
    const auto files = folder.entryList({u"Tavimore-*"_s});
    // Four attempts leave one file, since only the last of them was allowed to write.
    ASSERT_EQ(files.size(), 1);
    const QImage picture(folder.filePath(files.front()));
    EXPECT_EQ(picture.height(), 1600);
    EXPECT_FALSE(picture.hasAlphaChannel());
}
