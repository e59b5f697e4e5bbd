// Whatever the camera, the disk or the server does: her controls work, and a picture is there whole or not at all.
#include "engine/core/AppEvents.h"
#include "engine/services/StandIns.h"
#include "photos/camera/ARCameraScreen.h"
#include "photos/camera/ARFrameController.h"
#include "shell/tutorial/TutorialScreen.h"
#include "tests/shell/GameTest.h"

#include <QTest>

class ARCameraTest : public GameTest {
public:
    CameraStandIn &camera = dynamic_cast<CameraStandIn &>(*Device::Get().Camera);
    DesktopSystem &phone = dynamic_cast<DesktopSystem &>(*Device::Get().System);
    PermissionStandIn &permissions = dynamic_cast<PermissionStandIn &>(*Device::Get().Permissions);

    void SetUp() override
    {
        GameTest::SetUp();
        Meet();
        LoadIndexes();
        // Marks the camera tutorial as seen, so that a test meets the controls at once. The tests
        // about a first visit clear the list again before they enter.
        PlayerDataManager::DefinitionTutorial.push_back(Enums::TutorialStep::ARCamera);
    }
    void TearDown() override
    {
        camera.Count = 2;
        camera.Next.reset();
        phone.Free = -1;
        // A newly made DesktopSystem supplies the usual Os text, so the default is written down in
        // one place only.
        phone.Os = DesktopSystem().Os;
        permissions.Given.clear();
        permissions.Refused.clear();
        permissions.Next.reset();
        GameTest::TearDown();
    }
    ARCameraScreen *Enter() { return Open<ARCameraScreen>(ScreenAddress::ARCameraScreenAddress, NewOption()); }
    // Waits for the text and then half a second more, since a dialog can be found before it takes
    // a tap. The result tells whether the text was found, not whether it is still there after the
    // pause.
    bool Shows(const QString &text)
    {
        const bool there = StepUntil([&] { return FindText(text) != nullptr; });
        Step(.5); // until it can be pressed
        return there;
    }
    static QStringList Shots(const QString &folder) { return QDir(folder).entryList({u"*screenshoot-*"_s}, QDir::Files); }
    // Gives the number of saved pictures, or -1 when the two folders hold different numbers of
    // files. Two pictures with one thumbnail give -1, which fails a comparison with any expected
    // count. Names are not compared.
    static int Pairs()
    {
        const auto full = Shots(GlobalVariables::savedImagesEachBoyfriendPath()),
                   small = Shots(GlobalVariables::savedThumbnailsEachBoyfriendPath());
        return full.size() == small.size() ? int(full.size()) : -1;
    }
    // A shot is finished once waitShot is false again. Call it after the shot was started, because
    // without one it returns true at once.
    bool Idle()
    {
        return StepUntil([] { return !ARScreenshotController::Instance()->property("waitShot").toBool(); });
    }
};

TEST_F(ARCameraTest, OneShotAtATimeAndAFullDiskLeavesNoHalfPair)
{
    ASSERT_TRUE(Enter());
    Step(1);
    // No frame passes between the three calls, so the second and third meet a shot that is still
    // under way. One pair and one request must come of it.
    for (int i = 0; i < 3; ++i) ARScreenshotController::Instance()->OnButtonShot();
    ASSERT_TRUE(Idle());
    EXPECT_EQ(Pairs(), 1);
    ASSERT_TRUE(StepUntil([&] { return Asked("/picture/ar/shoot") == 1; }));
    // The rows count from 0, so 4 is the fifth material. The row before it is checked too, to show
    // that the picture opened just the one.
    const auto isHers = [](int row) { return CombineImageManager::Instance()->Materials()->Rows()[row].Data[u"unlocked"_s].toBool(); };
    EXPECT_TRUE(StepUntil([&] { return isHers(4); })); // the first picture opens one of him
    EXPECT_FALSE(isHers(3));

    // Leaves too little room for a picture. The value -1 further down lifts this limit again.
    phone.Free = 128;
    Tap("shutterButton");
    ASSERT_TRUE(Shows(u"空き容量がありません"_s));
    Tap("leftButton");
    ASSERT_TRUE(Idle());
    Step(.4); // until the dialog has gone
    EXPECT_EQ(Pairs(), 1);

    phone.Free = -1;
    // A plain file takes the place of the thumbnail folder, so the full picture has somewhere to
    // go and the thumbnail has not. The count is still 1 after the folder is back, which shows
    // that the full picture did not stay behind alone.
    const QDir thumbnails(GlobalVariables::savedThumbnailsEachBoyfriendPath());
    // cleanPath drops a slash at the end. With it the suffix would name an entry inside the folder
    // instead of a neighbour of it.
    const QString kept = QDir::cleanPath(thumbnails.path()) + u".kept"_s;
    ASSERT_TRUE(QDir().rename(thumbnails.path(), kept));
    QFile inTheWay(QDir::cleanPath(thumbnails.path()));
    ASSERT_TRUE(inTheWay.open(QFile::WriteOnly));
    Tap("shutterButton");
    ASSERT_TRUE(Shows(u"写真を保存できませんでした"_s));
    Tap("leftButton");
    ASSERT_TRUE(Idle());
    Step(.4);
    // The file must go before the folder can take its name back.
    inTheWay.remove();
    ASSERT_TRUE(QDir().rename(kept, thumbnails.path()));
    EXPECT_EQ(Pairs(), 1);
    // A shot that could not be saved is not reported to the server either.
    EXPECT_EQ(Asked("/picture/ar/shoot"), 1);

    Tap("shutterButton");
    ASSERT_TRUE(Idle());
    EXPECT_EQ(Pairs(), 2);
}

TEST_F(ARCameraTest, ACameraThatIsMissingOrDarkLeavesHerControls)
{
    // The outcome holds until it is reset, so the first camera goes on failing while its message
    // is awaited.
    camera.Next = Outcome::Failed;
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"カメラの映像が届きません"_s));
    camera.Next.reset(); // the other one works
    Tap("cameraChangeButton");
    EXPECT_TRUE(StepUntil([&] { return !FindText(u"カメラの映像が届きません"_s); }));
    Step(2);
    camera.Count = 1; // taken away
    Tap("cameraChangeButton");
    Step(.5);
    // Leaving and coming back while only one camera is left must not bring up the message that
    // there is none.
    AppEvents::Get().SetPaused(true);
    AppEvents::Get().SetPaused(false);
    Step(1);
    EXPECT_FALSE(FindText(u"カメラが見つかりません"_s)); // the first one is still there
    Tap("shutterButton");
    ASSERT_TRUE(Idle());
    EXPECT_EQ(Pairs(), 1);

    // The old screen has to go first, so that the second visit starts anew and counts the cameras
    // again.
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    Step(.1);
    camera.Count = 0;
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"カメラが見つかりません"_s));
    Tap("cameraChangeButton");
    Step(.5);
    Tap("shutterButton");
    ASSERT_TRUE(Idle());
    // Without any camera the shutter still saves a pair, so the count rises from 1 to 2.
    EXPECT_EQ(Pairs(), 2);
}

TEST_F(ARCameraTest, ARefusalIsExplainedAndLeadsHome)
{
    const QString first = u"権限を許可してください"_s, later = u"あとからスマートフォンの設定で"_s;
    // The order of the rows matters, because the visits share one test and its state. The last two
    // have the same system and the same answer, yet the texts differ: on API 30 the first refusal
    // gets the first text and the second one the hint at the settings. On API 33 both a refusal
    // and silence get the first text.
    const struct {
        const char *system;
        Outcome answer;
        QString told;
    } visits[] = {{"Android OS 13 / API-33", Outcome::Refused, first},
                  {"Android OS 13 / API-33", Outcome::Silent, first},
                  {"Android OS 11 / API-30", Outcome::Refused, first},
                  {"Android OS 11 / API-30", Outcome::Refused, later}};
    for (const auto &visit : visits) {
        phone.Os = QString::fromLatin1(visit.system);
        permissions.Next = visit.answer;
        ASSERT_TRUE(Enter());
        ASSERT_TRUE(Shows(visit.told)) << visit.system << Texts().join(u'|').toStdString();
        Tap("leftButton");
        ASSERT_TRUE(
            StepUntil([&] { return !manager.SearchForScreenInList(ScreenTypes::Home).empty() && !ARCameraScreen::Instance(); }, 60));
        // The next visit must not begin while the home screen is still on its way in. A screen
        // that allows the back button has arrived.
        StepUntil([&] { return manager.ShowingLastScreen()->AllowBackButton; }, 60);
        manager.CleanAllGlobalDialogs();
        Step(.5);
    }
}

TEST_F(ARCameraTest, OnlyWhatIsHersCanBeLaidOverThePicture)
{
    // Only the first request for the list fails. The six materials are listed all the same, but
    // none is unlocked until the tap on the menu asks again.
    Fault(u"/picture/combine/list code=99999 once"_s);
    ASSERT_TRUE(Enter());
    auto *pictures = CombineImageManager::Instance();
    const auto lies = [&] { return pictures->property("frameImage").toString(); };
    EXPECT_EQ(pictures->Materials()->Count(), 6);
    EXPECT_EQ(lies(), QString()); // nothing is unlocked
    Tap("combineMenuButton");     // asks again
    ASSERT_TRUE(StepUntil([&] { return !lies().isEmpty(); }));
    // Choosing the picture that is selected already takes it away, so the checks below start with
    // nothing laid over.
    pictures->CreateImageFrameCallBack(pictures->property("selectImageId").toInt());
    pictures->CreateCombineImagePanel({2, 4, 16, 999}); // 16 shows the other one
    // Number 3 is not in the unlocked list and brings up the dialog. Number 16 is in the list, but
    // it shows the other one and so leaves the frame empty too.
    pictures->CreateImageFrameCallBack(3);
    EXPECT_TRUE(Shows(u"解放されておりません"_s));
    Tap("leftButton");
    pictures->CreateImageFrameCallBack(16);
    EXPECT_EQ(lies(), QString());
    pictures->CreateImageFrameCallBack(2);
    EXPECT_TRUE(lies().contains(u"ar_oru_02"_s));
    pictures->CreateImageFrameCallBack(4);
    EXPECT_TRUE(lies().contains(u"ar_oru_04"_s));
    pictures->CreateImageFrameCallBack(4); // again: he goes
    EXPECT_EQ(lies(), QString());
    EXPECT_EQ(pictures->property("selectImageId"), 0);
    // The selection is 0 by now, so the last picture must be remembered apart from it for number 4
    // to come back.
    pictures->BringHim(); // as she had him last
    EXPECT_TRUE(lies().contains(u"ar_oru_04"_s));
}

TEST_F(ARCameraTest, HerFirstVisitIsExplainedOnceSheHasAllowedTheCamera)
{
    PlayerDataManager::DefinitionTutorial.clear();
    permissions.Next = Outcome::Refused;
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"権限を許可してください"_s));
    // The tutorial must wait for the permission. Shown over the refusal, it would explain controls
    // she cannot use yet.
    EXPECT_FALSE(TutorialScreen::Instance());
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    Step(.1);
    permissions.Next.reset();

    ASSERT_TRUE(Enter());
    ASSERT_TRUE(StepUntil([] { return ARCameraScreen::Instance()->property("tutorialStep") == 1; }));
    // The tutorial is already at its first step, so going back must do nothing. The loop below
    // would not find its texts if the screen had closed.
    ARCameraScreen::Instance()->BackToPreviousScreen(); // too late
    // The three texts come in this order, and each tap leads on to the next one.
    for (const auto &text : {u"AR素材を選べます"_s, u"ピンチで"_s, u"撮影することができます"_s}) {
        ASSERT_TRUE(Shows(text)) << Texts().join(u'|').toStdString();
        Tap("tutorialDialog");
    }
    EXPECT_TRUE(StepUntil([] { return !TutorialScreen::Instance(); }));
    EXPECT_EQ(Asked("/tutorial/update"), 1);
    Tap("shutterButton");
    ASSERT_TRUE(Idle());
    EXPECT_EQ(Pairs(), 1);
}

TEST_F(ARCameraTest, HerFirstVisitIsPutOffWhenSheLeavesForTheStoreAtOnce)
{
    PlayerDataManager::DefinitionTutorial.clear();
    // The end lies one hour ahead and the clock then moves on by two, so the mode is one hour past
    // its end when she enters.
    const int end = int(TimeManager::Unixtime()) + 3600;
    Do(u"set boyfriends.0.mst_yami_mode_effect_id=1 boyfriends.0.yami_mode_expire_at=%1"_s.arg(end));
    player->SetIllBoyData(1, 1, end, false);
    Do(u"clock +2h"_s);
    ASSERT_TRUE(Enter());
    ASSERT_TRUE(Shows(u"有効期間が終了しました"_s));
    Tap("rightButton");
    // Her way to the store takes the camera screen away before the tutorial has begun, and a
    // single store screen may be in the list.
    ASSERT_TRUE(StepUntil([&] { return manager.ShowingLastScreen()->AllowBackButton && !ARCameraScreen::Instance(); }, 60));
    EXPECT_EQ(manager.SearchForScreenInList(ScreenTypes::Store).size(), 1u);
    EXPECT_FALSE(TutorialScreen::Instance());
}

TEST_F(ARCameraTest, FingersAndAMouseMoveScaleAndTurnHim)
{
    ASSERT_TRUE(Enter());
    Step(.5);
    auto *him = Find(u"FrameImage"_s);
    ASSERT_TRUE(him);
    const QPointF before = him->position();
    // The device is registered with Qt for the whole process, so a static keeps it to one however
    // often the test is repeated.
    static QPointingDevice *screen = QTest::createTouchDevice();
    // With false the sequence does not commit itself when it is destroyed. The commit in send is
    // then the only one, and each step arrives as one event.
    const auto touch = [&] { return QTest::touchEvent(&window, screen, false); };
    const auto send = [&](QTest::QTouchEventSequence fingers) {
        fingers.commit();
        Frame();
    };
    send(touch().press(0, QPoint(375, 600)));
    send(touch().move(0, QPoint(405, 580)));
    // One finger moves him by its own way: from 375 to 405 is 30 to the right, from 600 to 580 is
    // 20 up.
    EXPECT_EQ(him->position(), before + QPointF(30, -20));
    send(touch().move(0, QPoint(405, 580)).press(1, QPoint(505, 580)));
    send(touch().move(0, QPoint(405, 480)).move(1, QPoint(405, 780))); // a quarter turn, 100 to 300 apart
    // The fingers were 100 apart and are now 300, so he grows by 200 over the canvas width of 750,
    // which is about 1.267 in all.
    EXPECT_NEAR(him->scale(), 1 + 200 / 750., 1e-6);
    // The line between the fingers pointed right and now points down. As y grows downwards, that
    // is 90 degrees clockwise.
    EXPECT_NEAR(him->rotation(), 90, 1e-6);
    send(touch().release(0, QPoint(405, 480)).move(1, QPoint(405, 780)));
    // Taken after the first finger has left, so the next check sees only the drag of the other
    // one. It moves by 10 and so must he, without a jump to the finger that remains.
    const QPointF left = him->position();
    send(touch().move(1, QPoint(415, 780))); // the other one drags on
    EXPECT_EQ(him->position(), left + QPointF(10, 0));
    send(touch().release(1, QPoint(415, 780)));

    const auto wheel = [&](Qt::KeyboardModifiers keys) {
        // An angle of 120 is one notch of a common wheel. Without a key it scales him, and with
        // Shift it turns him.
        QWheelEvent event({375, 600}, {375, 600}, {}, {0, 120}, {}, keys, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(&window, &event);
        Frame();
    };
    const double scale = him->scale(), turned = him->rotation();
    wheel({});
    EXPECT_GT(him->scale(), scale);
    wheel(Qt::ShiftModifier);
    EXPECT_GT(him->rotation(), turned);
}

TEST(PinchTest, AGestureScalesBetweenAThirdAndThreeTimesAndTurnsWithTheFingers)
{
    ARFrameController::Pinch pinch;
    pinch.Begin({0, 0}, {100, 0}, 2);
    // The factor is 1 plus the change in distance over the width. From 100 to 640 it is 1 + 540 /
    // 1080 = 1.5. At 2400 it would be about 3.13 and is held at 3. Going back to 2292 takes off
    // 108 / 1080 = 0.1 at once and gives 2.9, because the way beyond the limit is not kept.
    const std::pair<double, double> steps[] = {{640, 1.5}, {2400, 3}, {2292, 2.9}}; // finger distance, factor
    for (const auto &[distance, factor] : steps) {
        EXPECT_EQ(pinch.Turn({0, 0}, {distance, 0}, 1080), 0);
        // Scale counts from the scale given to Begin, here 2, so a factor of 1.5 reads as 3.
        EXPECT_NEAR(pinch.Scale(), 2 * factor, .5 / 1080) << distance;
    }
    pinch.Begin({0, 0}, {1000, 0}, 2);
    pinch.Turn({0, 0}, {1, 0}, 1080);
    // Shrinking from 1000 to 1 would give 1 - 999 / 1080, about 0.075. The factor is held at 0.3,
    // and 2 times 0.3 is 0.6.
    EXPECT_NEAR(pinch.Scale(), .6, 1e-9);
    pinch.Begin({0, 0}, {100, 0}, 1);
    EXPECT_NEAR(pinch.Turn({0, 0}, {0, 100}, 1080), 90, 1e-9); // clockwise, as the canvas turns
    // Turn gives the angle since the call before, not since Begin. Going back to the start
    // therefore reads -90 and not 0.
    EXPECT_NEAR(pinch.Turn({0, 0}, {100, 0}, 1080), -90, 1e-9);
    EXPECT_NEAR(pinch.Scale(), 1, 1e-9);
}
