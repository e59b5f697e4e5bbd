/*
 * Checks that a timeline read from JSON moves, hides and shows a small QML object, and that its
 * markers are told at the right time. The fixture loads the figure, reads the asset and counts
 * each OnNotify in told. Tests either set the time and call Evaluate, or call Play and feed
 * seconds to Update.
 */
#include "engine/rooms/Timeline.h"

#include <QQmlComponent>
#include <QQmlEngine>
#include <gtest/gtest.h>

namespace {
const char *const Figure = R"(import QtQuick
    QtObject {
        property vector3d position
        property bool visible: true
        property QtObject head: QtObject { objectName: "head"; property vector3d position; property string face }
    })";

struct DirectorTest : testing::Test {
    PlayableDirector director;
    QQmlEngine engine;
    std::unique_ptr<QObject> figure;
    QObject *head = nullptr;
    int told = 0;

    void SetUp() override
    {
        QQmlComponent component(&engine);
        component.setData(Figure, {});
        figure.reset(component.create());
        ASSERT_TRUE(figure);
        head = figure->property("head").value<QObject *>();
        // As a child the head is deleted with the figure; if a test deletes it first, it leaves
        // its parent and is not deleted twice.
        head->setParent(figure.get());
        // Position keys are a frame followed by x, y and z, with straight lines between them:
        // frame 50 is two thirds of the way from 30 to 60, so y is 40 of 60. Past the last key the
        // value holds. The figure has no "tail", which must not disturb the rest.
        director.playableAsset = TimelineAsset::Read(R"({"rate":30,"frames":300,"tracks":[
            {"name":"walk","kind":"animation","nodes":{"":{"p":[[0,0,0,0],[30,30,0,0],[60,30,60,0]]},
                "head":{"p":[[0,1,1,1]],"e":[[0,"open"],[45,"sleep"]]},"tail":{"p":[[0,9,9,9]]}}},
            {"name":"walk_activation","kind":"activation","keys":[[0,0],[10,1],[50,0]]}]})");
        ASSERT_TRUE(director.playableAsset);
        director.OnNotify = [this] { ++told; };
    }
    void Add(float frame) { director.playableAsset->AddMarker(director.playableAsset->At(frame)); }
};
} // namespace

TEST_F(DirectorTest, MovesWhatIsBoundByExactlyThatName)
{
    EXPECT_TRUE(director.SetGenericBinding("walk", figure.get()));
    EXPECT_TRUE(director.SetGenericBinding("walk_activation", figure.get()));
    EXPECT_FALSE(director.SetGenericBinding("wal", figure.get()));
    // Null is accepted for a known name, and the cases below still expect the figure to move, so
    // it must not undo the binding made before.
    EXPECT_TRUE(director.SetGenericBinding("walk", nullptr)) << "a thing that could not be loaded";
    struct {
        float frame;
        QVector3D place;
        bool visible;
    } const cases[] = {
        {45, {30, 30, 0}, true}, {0, {0, 0, 0}, false}, {15, {15, 0, 0}, true}, {50, {30, 40, 0}, false}, {290, {30, 60, 0}, false}};
    for (const auto &c : cases) {
        director.SetTime(director.playableAsset->At(c.frame));
        director.Evaluate();
        EXPECT_NEAR((figure->property("position").value<QVector3D>() - c.place).length(), 0, .01) << c.frame;
        EXPECT_EQ(figure->property("visible").toBool(), c.visible) << c.frame;
        EXPECT_EQ(head->property("position").value<QVector3D>(), QVector3D(1, 1, 1));
    }
    delete head;
    director.Evaluate(); // what has gone is not moved any more
}

TEST_F(DirectorTest, TellsEachMarkerOnceAlsoOneThatIsAlreadyPassed)
{
    director.Play();
    // At 30 frames a second this lies at 1 second: .9 does not reach it, 1.1 passes it, and 1.3
    // must not tell it again.
    Add(30);
    director.Update(.9);
    EXPECT_EQ(told, 0);
    director.Update(.2);
    director.Update(.2);
    EXPECT_EQ(told, 1);
    Add(3); // behind the head: a stretch that was cut to nothing
    director.Update(.01);
    EXPECT_EQ(told, 2);
    Add(60);
    director.playableAsset->DeleteMarkers();
    director.Stop();
    Add(0);
    director.Update(5);
    EXPECT_EQ(told, 2) << "nothing is told while it stands still";
}

TEST(Timeline, IsNoneIfItMakesNoSense)
{
    for (const char *text : {"", "{}", "[1,2]", R"({"rate":0,"frames":10})", R"({"rate":30,"frames":-1})"})
        EXPECT_FALSE(TimelineAsset::Read(text)) << text;
    const auto odd =
        TimelineAsset::Read(R"({"rate":30,"frames":9,"tracks":[{"name":"a","kind":"face","keys":[[0,"x"],7,["y"],[-4,"z"]]},5]})");
    ASSERT_TRUE(odd);
    // Of the four keys only [0,"x"] has both a frame that is not negative and a value; the others,
    // and the track that is just 5, are dropped without losing the asset.
    EXPECT_EQ(odd->tracks[0].channels[0].frames.size(), 1u);
}
