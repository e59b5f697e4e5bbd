#include "shell/GameTest.h"

#include "common/Him.h"
#include "engine/services/StandIns.h"
#include "engine/storage/SaveStore.h"
#include "photos/album/AlbumScreenMain.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"
#include "shell/pictures/Screenshots.h"

#include <QImage>

namespace {
// A phone that does not take every picture.
class FussyGallery : public GalleryStandIn {
public:
    // Counts from 0 over all calls of Save since the start of the test, not per round. The value
    // -1 matches no call, so nothing is refused.
    int Refuses = -1; // the nth
    QStringList Asked;
    void Save(const QByteArray &picture, const QString &name, std::function<void(Outcome)> done) override
    {
        // Asked still has its old size here, which is the index of this call. The name must be
        // added after the comparison, and Next must be set before the base class saves.
        Next = Asked.size() == Refuses ? Outcome::Refused : Outcome::Done;
        Asked << name;
        GalleryStandIn::Save(picture, name, done);
    }
};

// The gallery and the system belong to Device; the pointers here only let a test steer them. The
// album and its manager are set anew by each OpenAlbum().
class AlbumTest : public GameTest {
public:
    AlbumScreenMain *album = nullptr;
    AppGalleryManager *book = nullptr;
    FussyGallery *gallery = nullptr;
    DesktopSystem *system = nullptr;

    void SetUp() override
    {
        GameTest::SetUp();
        auto made = std::make_unique<FussyGallery>();
        gallery = made.get();
        Device::Get().Gallery = std::move(made);
        system = dynamic_cast<DesktopSystem *>(Device::Get().System.get());
        system->Free = 5000;
    }
    void TearDown() override
    {
        // Free space and gallery sit in the global Device, so both are reset before the next test
        // can meet them.
        system->Free = -1;
        Device::Get().Gallery = std::make_unique<GalleryStandIn>();
        GameTest::TearDown();
    }
    static QString Folder(int him = 1) { return GlobalVariables::GetSavedImagesEachBoyfriendPath(him); }
    // Pictures with the given numbers, the later ones newer by so many hours.
    void Take(int count, int hours = 0, int him = 1)
    {
        QImage picture(45, 97, QImage::Format_RGB888);
        picture.fill(Qt::red);
        QDir().mkpath(Folder(him) + u"thumb"_s);
        for (int i = 0; i < count; ++i) {
            const QString name = u"shot%1.png"_s.arg(i, 2, 10, QChar(u'0'));
            ASSERT_TRUE(picture.save(Folder(him) + name) && picture.save(Folder(him) + u"thumb/thumb_"_s + name));
            // The extra second keeps the times apart even when hours is 0. With 8 hours, the
            // pictures fall at 9:00 and 17:00 on the 7th, then at 1:00, 9:00 and 17:00 on the 8th
            // and again on the 9th, each a few seconds later than the one before.
            const QDateTime at = QDateTime(QDate(2024, 3, 7), QTime(9, 0)).addSecs(i * (hours * 3600 + 1));
            // Picture and thumbnail get the same time, so the day does not depend on which of the
            // two is looked at.
            for (const QString &path : {Folder(him) + name, Folder(him) + u"thumb/thumb_"_s + name}) {
                // Qt can set the time only on a file that is open.
                QFile file(path);
                ASSERT_TRUE(file.open(QIODevice::ReadWrite) && file.setFileTime(at, QFileDevice::FileModificationTime));
            }
        }
    }
    AppGalleryManager *OpenAlbum(std::shared_ptr<AlbumDisplayOption> option = NewOption<AlbumDisplayOption>())
    {
        album = Open<AlbumScreenMain>(ScreenAddress::AlbumScreenAddress, option);
        // Null when the screen did not open, so that ASSERT_TRUE(OpenAlbum()) stops the test
        // before book is used.
        return book = album ? AppGalleryManager::Instance() : nullptr;
    }
    // In this mode a press chooses a picture, and a second press lets it go. Outside it the same
    // press opens the picture, so the mode has to come first.
    void Select(std::initializer_list<int> numbers)
    {
        book->ShowSelectMode();
        for (const int i : numbers) book->PressAlbumItem(u"thumb_shot%1.png"_s.arg(i, 2, 10, QChar(u'0')));
        Step(.5); // the buttons come up
    }
    QStringList Selected() const { return book->List()->GetSelectFileNameList(); }
    CommonDialogUIType1 *Dialog() const { return dynamic_cast<CommonDialogUIType1 *>(GameTest::Dialog()); }
    // Waits for the next question or message, answers it, and tells what it said.
    QString Read(const char *button)
    {
        EXPECT_TRUE(StepUntil([&] { return Dialog() && Dialog()->Interactable(); }, 20));
        if (!Dialog()) return {};
        // The text is taken before the tap, because the dialog is gone afterwards.
        const auto option = Dialog()->CommonDialogUIDisplayOption();
        const QString said = option->MessageTextStr + option->RemarkTextStr;
        const Ref<UIBase> shown(Dialog());
        Tap(button);
        // Waiting until this very dialog has disappeared keeps the next Read() from answering the
        // same one twice.
        EXPECT_TRUE(StepUntil([&] { return !shown; }));
        return said;
    }
    QString Agree() { return Read("rightButton"); }
    QString Close() { return Read("leftButton"); }
    // Looks at the files in the gallery's folder, so it counts what arrived and not what was asked
    // for.
    int Saved() const { return int(QDir(gallery->Folder()).entryList({u"tavimore-image-*.png"_s}).size()); }
};
using T = AlbumScreenMain::TextHolder;
} // namespace

TEST_F(AlbumTest, EveryDayHasItsLinesAndTheOldestCanComeFirst)
{
    Meet();
    Take(8, 8); // three, three, two
    ASSERT_TRUE(OpenAlbum());
    // Writes the rows as one line: a date row gives its text, any other row the number of its
    // files. Two days might read "2024/03/08 3 2024/03/07 2".
    const auto pages = [&] {
        QStringList lines;
        for (const auto &row : book->List()->Rows()->Rows())
            lines << (row.Kind == "date"_L1 ? row.Data[u"text"_s].toString() : QString::number(row.Data[u"files"_s].toList().size()));
        return lines.join(u' ');
    };
    EXPECT_EQ(pages(), u"2024/03/09 3 2024/03/08 3 2024/03/07 2"_s);
    Tap("newOrderButton");
    EXPECT_TRUE(StepUntil([&] { return pages().startsWith(u"2024/03/07 2"_s); })) << qPrintable(pages());
    EXPECT_TRUE(Find(u"oldOrderButton"_s));
}

TEST_F(AlbumTest, TenCanBeChosenAndCloseUpWhenOneIsLeftOut)
{
    Meet();
    Take(12);
    ASSERT_TRUE(OpenAlbum());
    // Eleven are pressed and ten are kept; the last press has no effect.
    Select({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
    EXPECT_EQ(Selected().size(), 10);
    book->PressAlbumItem(u"thumb_shot02.png"_s);
    // Number 03 stood at index 3 and moves up to 2 when 02 is let go. The rest keep the order in
    // which they were chosen.
    EXPECT_EQ(Selected().indexOf(u"thumb_shot03.png"_s), 2);
    book->changeAlbumListOrder(false);
    Step(.2);
    EXPECT_EQ(Selected().size(), 9) << "another order changes nothing";
    book->OnAndroidBackButtonPressedInAlbum();
    EXPECT_TRUE(Selected().isEmpty());
    EXPECT_TRUE(AlbumScreenMain::Instance()) << "the first step back only ends the choosing";
}

TEST_F(AlbumTest, OnePictureThatThePhoneRefusesIsTold)
{
    Meet();
    Take(10);
    ASSERT_TRUE(OpenAlbum());
    Select({0, 1, 2, 3, 4, 5, 6, 7, 8, 9});
    // The seventh of the ten is refused. The three after it are still saved, which the count of 19
    // further down depends on.
    gallery->Refuses = 6;
    Tap("buttonSave");
    EXPECT_TRUE(Agree().contains(u"10枚"_s));
    const QString told = Close();
    EXPECT_TRUE(told.startsWith(T::AlbumPhotoAccessText) && told.contains(u"1枚は"_s)) << qPrintable(told);
    // A round with a refusal is not reported to the server, and the choice stays as it was.
    EXPECT_EQ(Asked("/picture/save"), 0);
    EXPECT_EQ(Selected().size(), 10) << "she can try again";

    gallery->Refuses = -1;
    Tap("buttonSave");
    Agree();
    EXPECT_EQ(Close(), T::SaveDoneText);
    EXPECT_EQ(Asked("/picture/save"), 1);
    // Nine from the first round and ten from the second. The nine that were already there are
    // saved again under other names and replace nothing.
    EXPECT_EQ(Saved(), 19) << "pictures of one name lie beside each other";
    EXPECT_FALSE(book->property("isSelectMode").toBool());
}

TEST_F(AlbumTest, AFullPhoneGetsNothing)
{
    Meet();
    Take(1);
    ASSERT_TRUE(OpenAlbum());
    Select({0});
    // One picture fits from 130 on. The failed round at 129 keeps the choice and the buttons, so
    // the second round can press save without choosing again.
    for (const auto &[free, fits] : {std::pair(129, false), {130, true}}) { // the picture counts as one
        system->Free = free;
        Tap("buttonSave");
        Agree();
        EXPECT_EQ(Close(), fits ? T::SaveDoneText : T::SaveErrorText) << free;
        EXPECT_EQ(Saved(), int(fits));
    }
}

TEST_F(AlbumTest, WhatCannotBeDeletedStaysWhole)
{
    Meet();
    Take(3);
    QFile::remove(Folder() + u"shot01.png"_s);
    // A folder with something in it cannot be removed as a file, so deleting picture 01 fails on
    // every platform in the same way.
    ASSERT_TRUE(QDir().mkpath(Folder() + u"shot01.png/held"_s)); // as a file that somebody holds
    ASSERT_TRUE(OpenAlbum());
    Select({0, 1});
    Tap("buttonDelete");
    Agree();
    EXPECT_EQ(Close(), QString(T::NotDeletedText).replace(u"{0}"_s, u"1"_s));
    // The thumbnail of 01 could have been deleted, but it must stay as long as its picture does.
    // Only 00 loses both.
    EXPECT_EQ(QDir(Folder() + u"thumb"_s).entryList(QDir::Files), (QStringList{u"thumb_shot01.png"_s, u"thumb_shot02.png"_s}));
    EXPECT_FALSE(QFileInfo::exists(Folder() + u"shot00.png"_s));
    // One row for the date and one for the two pictures that remain.
    EXPECT_EQ(book->List()->Rows()->Count(), 2);
}

TEST_F(AlbumTest, TheWallpaperBelongsToHimAndGoesWithItsPicture)
{
    Meet();
    Take(2);
    ASSERT_TRUE(OpenAlbum());
    // Without the select mode this opens the picture at full size, where the button for the
    // wallpaper is.
    book->PressAlbumItem(u"thumb_shot01.png"_s);
    Step(.5);
    Tap("wholeImageSetToMainScrBtn");
    Agree();
    EXPECT_EQ(Close(), T::SetImageToHomeOverScreenText);
    EXPECT_FALSE(Find(u"wholeImageSetToMainScrBtn"_s));
    // The key ends in his number and the value is the picture's name without "thumb_". The second
    // key must stay empty, or one choice would change the wallpaper of another.
    EXPECT_EQ(SaveStore::Get().Load<QString>(u"HomeImageNameBoyID1"_s), u"shot01.png"_s);
    EXPECT_EQ(SaveStore::Get().Load<QString>(u"HomeImageNameBoyID2"_s), QString());
    Tap("wholeImageBackButton");
    Select({1});
    EXPECT_FALSE(book->CanSetHome()) << "it hangs there already";
    Tap("buttonDelete");
    // The picture on the home screen gets a question of its own before it is deleted.
    EXPECT_EQ(Agree(), QString(T::DeleteIncludeHomeBackgroundConfirmText).replace(u"{0}"_s, u"1"_s));
    Close();

    Fault(u"/home/setup code=30001 message=x once"_s);
    Select({0});
    Tap("buttonSetHome");
    Agree();
    // Long enough for a success message to come up, if there were one.
    Step(1);
    EXPECT_FALSE(Dialog()) << "no success that the server did not tell";
}

TEST_F(AlbumTest, ADamagedThumbnailIsMadeAnew)
{
    Meet();
    Take(1);
    const QString thumbnail = Folder() + u"thumb/thumb_shot00.png"_s;
    QFile damaged(thumbnail);
    // Half of the file is still there, so a check for its existence would be satisfied; only
    // reading it shows the damage.
    ASSERT_TRUE(damaged.resize(damaged.size() / 2));
    ASSERT_TRUE(OpenAlbum());
    // The first opening throws the damaged thumbnail away, and the second makes a new one from the
    // picture.
    ASSERT_TRUE(StepUntil([&] { return !QFileInfo::exists(thumbnail); }));
    ASSERT_TRUE(OpenAlbum());
    EXPECT_TRUE(StepUntil([&] { return !QImage(thumbnail).isNull(); }));
}

TEST_F(AlbumTest, APictureWhoseFileIsGoneOrDamagedIsNoSuccess)
{
    Meet();
    Take(2);
    ASSERT_TRUE(OpenAlbum());
    Select({0});
    // The damaged file comes first, since it has to exist to be cut in half; the second round
    // removes it. Both times the message comes at once, with no question before it.
    for (const bool there : {true, false}) {
        QFile damaged(Folder() + u"shot00.png"_s);
        ASSERT_TRUE(there ? damaged.resize(damaged.size() / 2) : damaged.remove());
        Tap("buttonSetHome");
        EXPECT_EQ(Close(), T::GoneText) << there;
    }
    EXPECT_EQ(SaveStore::Get().Load<QString>(u"HomeImageNameBoyID1"_s), QString());
    // The select mode is still on, so this adds a second picture to the missing one. Of the two,
    // one is saved and the message has to name the other.
    book->PressAlbumItem(u"thumb_shot01.png"_s);
    Tap("buttonSave");
    Agree();
    const QString told = Close();
    EXPECT_TRUE(told.startsWith(T::SaveDoneText) && told.contains(u"2枚のうち1枚は"_s)) << qPrintable(told);
    EXPECT_EQ(Saved(), 1);
}

// The game ended after the picture and before its thumbnail, and in the middle of the next one.
TEST_F(AlbumTest, APictureSurvivesTheEndOfTheGameWhileItIsSaved)
{
    Meet();
    Take(2);
    QFile::remove(Folder() + u"thumb/thumb_shot01.png"_s);
    // The remains of a write under a temporary name, dated before the pictures. Opening the album
    // must clear them away.
    QFile half(Folder() + u"screenshoot-2.png.aBcDeF"_s);
    ASSERT_TRUE(half.open(QIODevice::ReadWrite) && half.write("x") &&
                half.setFileTime(QDateTime(QDate(2024, 1, 1), {}), QFileDevice::FileModificationTime));
    ASSERT_TRUE(OpenAlbum());
    // The picture without a thumbnail is listed again, next to the one that was whole.
    EXPECT_TRUE(StepUntil([&] { return book->List()->Rows()->Rows().last().Data[u"files"_s].toList().size() == 2; }));
    // A fifth of 45 by 97: 9 by 19.4, cut to 19.
    EXPECT_EQ(QImage(Folder() + u"thumb/thumb_shot01.png"_s).size(), QSize(9, 19));
    EXPECT_FALSE(half.exists());
}

TEST_F(AlbumTest, APictureIsSavedWithItsThumbnailOrNotAtAll)
{
    Meet();
    QImage picture(1081, 2401, QImage::Format_RGB32);
    picture.fill(Qt::blue);
    const auto save = [&](Screenshots::Kind kind) {
        // Stays at -1 while the task runs and becomes 0 or 1 at its end. The task writes to this
        // local, so the lambda must not return before that.
        int result = -1;
        manager.Start([&, kind]() -> Task { result = co_await Screenshots::Save(picture, kind); });
        StepUntil([&] { return result >= 0 || Dialog(); });
        // The task may be waiting for its message to be closed, so this comes before the second
        // wait.
        if (Dialog()) Close();
        StepUntil([&] { return result >= 0; });
        return result == 1;
    };
    const auto sizes = [&] {
        QList<QSize> all;
        for (const QFileInfo &file : QDir(Folder() + u"thumb"_s).entryInfoList(QDir::Files, QDir::Name))
            all << QImage(file.filePath()).size();
        return all;
    };
    using Kind = Screenshots::Kind;
    system->Free = 130; // what both count at the least: hundredths, and whole ones
    EXPECT_TRUE(save(Kind::Shot));
    EXPECT_FALSE(save(Kind::PetCameraShot));
    // One step more than the ordinary shot needs: 130 was enough for that one and too little for
    // the pet camera's.
    system->Free = 131;
    EXPECT_TRUE(save(Kind::PetCameraShot));
    // A fifth and a tenth of 1081 by 2401: 216.2 by 480.2 and 108.1 by 240.1, cut to whole pixels.
    EXPECT_EQ(sizes(), (QList{QSize(216, 480), QSize(108, 240)}));

    // The disk takes the picture and has no room for the thumbnail.
    ASSERT_TRUE(QDir(Folder() + u"thumb"_s).removeRecursively());
    // A file now bears the name of the folder, so no thumbnail can be written below it, while the
    // picture beside it still can.
    QFile full(Folder() + u"thumb"_s);
    ASSERT_TRUE(full.open(QIODevice::WriteOnly));
    const auto pictures = [&] { return QDir(Folder()).entryList({u"*.png"_s}); };
    const QStringList before = pictures();
    EXPECT_FALSE(save(Kind::Shot));
    // The picture was taken back when its thumbnail failed; the list of names is the same as
    // before.
    EXPECT_EQ(pictures(), before);
}

TEST_F(AlbumTest, LeadsBackToWhereSheCameFrom)
{
    Meet();
    using A = ScreenAddress;
    // The flag for another screen outweighs the name: "petcamera" leads to the Etc screen with it
    // and to the camera without it. An empty or unknown name ends at the main screen.
    const struct {
        QString from;
        bool other;
        QString to;
    } ways[] = {{u"petcamera"_s, true, A::EtcScreenAddress},
                {u"chat"_s, false, A::ChatScreenAddress},
                {u"petcamera"_s, false, A::PetCameraScreenAddress},
                {{}, false, A::MainScreenAddress},
                {u"fax"_s, false, A::MainScreenAddress}};
    QString asked;
    // Notes the address as soon as loading begins, so the next screen need not be open before the
    // result is known.
    manager.OnScreenBeginLoading.Add(&manager, [&](const QString &address, const QString &) { asked = address; });
    for (const auto &way : ways) {
        auto option = NewOption<AlbumDisplayOption>();
        option->SampleSTR = way.from;
        option->ShowFromOtherScreen = way.other;
        ASSERT_TRUE(OpenAlbum(option));
        Step(.05);
        album->PressBackButton();
        EXPECT_EQ(asked, way.to) << qPrintable(way.from);
        manager.KillCurrentFinalizeCoroutines();
    }
}

TEST_F(AlbumTest, GoingBackWhileTheShareScreenOpensLeavesNoAlbumBehind)
{
    Meet();
    Take(1);
    ASSERT_TRUE(OpenAlbum());
    const auto shown = [&](ScreenType type) { return manager.SearchForScreenInList(type).size(); };
    Select({0});
    book->ShowSnsShareDialog();
    EXPECT_TRUE(StepUntil([&] {
        // Presses back at every step until the share screen is there. None of these presses may
        // close the album under it, so one album must be left afterwards.
        if (!shown(ScreenTypes::SnsShare)) album->PressBackButton();
        return shown(ScreenTypes::SnsShare) && !book->IsBusy();
    }));
    Tap("backButton");
    EXPECT_EQ(shown(ScreenTypes::Album), 1);
    // Closed before it has quite opened.
    book->ShowSnsShareDialog();
    EXPECT_TRUE(StepUntil([&] { return shown(ScreenTypes::SnsShare) == 1; }));
    manager.UnloadScreensByType(ScreenTypes::SnsShare);
    // If the album stayed busy after its share screen vanished early, the way back would remain
    // shut.
    EXPECT_TRUE(StepUntil([&] { return !book->IsBusy(); }));
    album->PressBackButton();
    EXPECT_TRUE(StepUntil([&] { return shown(ScreenTypes::Etc) == 1 && shown(ScreenTypes::Album) == 0; }));
}
