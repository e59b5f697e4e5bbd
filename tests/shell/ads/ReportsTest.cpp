/*
 * Checks what the attribution and crash reporting classes write to their journals, read back as
 * text through Last. The single test goes through sharing, tutorial steps and logins, and switches
 * global flags on the way. Its expectations look at the newest journal lines, so the order of the
 * calls matters.
 */
#include "engine/services/StandIns.h"
#include "shell/GameTest.h"
#include "shell/reports/AppsFlyerManager.h"
#include "shell/reports/BackTraceLogger.h"

class ReportsTest : public GameTest {
public:
    AppsFlyerManager attribution;
    QStringList Last(const char *name, int lines)
    {
        QStringList all = Journal(QString::fromLatin1(name)).Last(lines);
        // Cuts up to the first space, so a line like "12:00 af_login" becomes "af_login".
        for (QString &line : all) line = line.section(u' ', 1); // without the time
        return all;
    }
    void TearDown() override
    {
        // The flags are global, so a changed value would otherwise carry over into the next test.
        GlobalVariables::SendAppsFlyerEvent = true;
        GlobalVariables::ShowDebugTools = false;
        GameTest::TearDown();
    }
};

TEST_F(ReportsTest, WhatAServiceWouldHearCanBeRead)
{
    player->OnTutorialStepReported.Add(
        &attribution, [&](const QString &name, Enums::TutorialStep step) { attribution.SendTutorialEvents(name, int(step), true); });
    Meet();
    attribution.SendShareEvent(u"sharesheet"_s, u"Recommend a friend"_s);
    EXPECT_EQ(Last("attribution", 1), QStringList{u"af_share af_description=\"Recommend a friend\" platform=\"sharesheet\""_s});
    bool done = false;
    for (const auto step : {Enums::TutorialStep::Step2, Enums::TutorialStep::OruStep1}) // the second one has no name there
        player->Start([&, step]() -> Task {
            co_await player->UpdateTutorialStepCoroutine(step);
            done = step == Enums::TutorialStep::OruStep1;
        });
    ASSERT_TRUE(StepUntil([&] { return done; }));
    // The newest line is still the one of Step2, although OruStep1 has run as well.
    EXPECT_EQ(
        Last("attribution", 1),
        QStringList{
            u"af_tutorial_completion_VURO af_success=\"True\" af_tutorial_content=\"af_tutorial_completion_VURO\" af_tutorial_id=\"2\""_s});

    GlobalVariables::SendAppsFlyerEvent = false;
    // Compares up to 1000 lines, so that a line from either Init or SendLoginEvent would show.
    const auto before = Last("attribution", 1000);
    attribution.Init();
    attribution.SendLoginEvent();
    EXPECT_EQ(Last("attribution", 1000), before);

    GlobalVariables::SendAppsFlyerEvent = GlobalVariables::ShowDebugTools = true;
    attribution.Init();
    attribution.SendLoginEvent();
    EXPECT_EQ(Last("attribution", 2), (QStringList{u"<AppsFlyerManager>OnInAppResponse status code 200"_s, u"af_login"_s}));

    BackTraceLogger crashes;
    crashes.Init();
    crashes.LogProgress("LoginLog");
    EXPECT_EQ(Last("progress", 1), QStringList{u"LoginLog"_s});
}
