/*
 * Turns the choice of an episode into a playing story. The public calls build a chapter's name and
 * a Run, and Load starts one task that asks about a saved place, waits for the list of chapters,
 * reads the chapter, starts the engine and stays until the end. Meanwhile the engine calls back to
 * open the screen, to remove the loading indicators and to save the place at each page. These
 * callbacks and the steps after the story read run and label, so run is set before the task starts
 * and label before the engine does.
 */
#include "story/player/MirelForAddressableChapterLoad.h"

#include "common/Hers.h"
#include "engine/story/ScenarioEngine.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/location/LocationManager.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "story/player/Cast.h"
#include "story/player/InStoryScreen.h"
#include "story/player/InitStory.h"

using namespace Drov;
using namespace Qt::StringLiterals;

namespace Mirel {
static constexpr double TipsAfter = 1.2, PicturesDeadline = 4; // seconds
static const QString FIRST_NAME = u"firstName"_s, LAST_NAME = u"lastName"_s, BIRTHDAY = u"birthday"_s, NICK_NAME = u"nickName"_s;
static const QString PlaceKeyPrefix = u"StoryPlace:"_s; // the chapter's name follows

MirelForAddressableChapterLoad::MirelForAddressableChapterLoad() : Instanced(this)
{
    // The engine and Transitions have to exist before this object, because it hooks itself into
    // both here.
    auto *engine = ScenarioEngine::Instance();
    engine->OpenUi = [this] { return OpenUi(); };
    engine->OnRunStarted.Add(this, [this] { RemoveIndicators(); });
    engine->OnPage.Add(this, [this] { SavePlace(); }); // however it ends, she goes on from here
    Transitions::Instance()->OnLeavingScreens.Add(this, [this] { StopPlaying(); });
}

void MirelForAddressableChapterLoad::SetChapters(QStringList keys)
{
    chapters.clear(); // there may be new ones
    startLabel.clear();
    // An address like a/b/main_story_1_2_3.chapter.txt gives main_story_1_2_3: what follows the
    // last slash, less the last extension and less .chapter.
    for (const QString &key : keys) startLabel << key.section(u'/', -1).section(u'.', 0, -2).remove(u".chapter"_s);
    // Both lists have the same order and length, since ReadChapter finds an address by the index
    // of its name.
    chapterKeyList = std::move(keys);
}

void MirelForAddressableChapterLoad::LoadMainChpaterByName(int boyfriend_id, int chapter, int episode, int story_id, bool is_read,
                                                           std::optional<TutorialStep> tutorial_value, bool isAutoStart)
{
    Load(u"main_story_%1_%2_%3"_s.arg(boyfriend_id).arg(chapter).arg(episode),
         {.storyID = story_id, .isReadStory = is_read, .isAutoStart = isAutoStart, .tutorialStep = tutorial_value});
}

void MirelForAddressableChapterLoad::LoadSubChpaterByName(int boyfriend_id, StoryType storyType, int episode, int story_id, bool is_read,
                                                          std::optional<TutorialStep> tutorial_value, bool isAutoStart)
{
    // A cross story leaves the id out of its name and plays with several voices: episode 4 is
    // cross_story_4, while a sub story of id 2 is sub_story_2_4. Types without a kind of their own
    // here count as sub.
    const bool both = storyType == StoryType::Cross;
    const QString kind = storyType == StoryType::Gift ? u"gift"_s : storyType == StoryType::Yami ? u"yami"_s : u"sub"_s;
    const QString name = both ? u"cross_story_%1"_s.arg(episode) : u"%1_story_%2_%3"_s.arg(kind).arg(boyfriend_id).arg(episode);
    Load(name, {.storyType = storyType,
                .storyID = story_id,
                .isReadStory = is_read,
                .isAutoStart = isAutoStart,
                .multiVoice = both,
                .tutorialStep = tutorial_value});
}

void MirelForAddressableChapterLoad::LoadDebugChpaterByName(const QString &name, bool main)
{
    // storyID stays 0, which does no harm: isDebug keeps the end from reporting it and the pages
    // from saving a place.
    Load(name, {.storyType = main ? StoryType::Main : StoryType::Sub, .isDebug = true, .multiVoice = true});
}

void MirelForAddressableChapterLoad::Load(const QString &name, const Run &wanted)
{
    // Returns before run is overwritten, because the story under way still reads it.
    if (playing.Running()) return;
    run = wanted;
    playing = Start([this, name] { return LoadChaptersAsync(name); });
}

Task MirelForAddressableChapterLoad::LoadChaptersAsync(QString name)
{
    QByteArray place;
    // Asked before any indicator is up. An empty place means a start from the beginning.
    if (Hers::Has(PlaceKeyPrefix + name)) place = co_await AskForPlace(name);
    auto *starter = MirelForAddressableAdvEngineStarter::Instace();
    // Only the first wait for the list can be long. With the list at hand, an unknown name fails
    // without an indicator flashing up.
    if (!starter->ChapterListLoaded()) ShowIndicators();
    co_await starter->LoadEngineAsync();
    if (!startLabel.contains(name)) {
        co_await Fail();
        co_return;
    }
    ShowIndicators();
    auto *screens = ScreenManager::Instance();
    if (!co_await ReadChapter(name)) {
        co_await Fail();
        co_return;
    }
    // Not before the chapter has proved readable; until then a failure has not touched the screens
    // she came from.
    if (run.isAutoStart) screens->UnloadScreensByType(ScreenTypes::Story);
    // CoPlayEngine looks the chapter up by label, and the first page already saves under it.
    label = name;
    CoPlayEngine(place);
    co_await ScenarioEnd();
}

TaskOf<bool> MirelForAddressableChapterLoad::ReadChapter(QString name)
{
    // A chapter is read once and then kept until SetChapters brings a new list.
    if (chapters.contains(name)) co_return true;
    const QString address = chapterKeyList.value(startLabel.indexOf(name));
    const TextAsset file =
        co_await AtlasManagement::AASManager::Instance()->LoadAssetCoroutine<TextAsset>(u"MRChapters"_s, address.section(u'/', -1));
    const Chapter chapter = Chapter::Read(file.Bytes(), StoryCast);
    for (const QString &fault : chapter.Faults) qWarning("%s: %s", qPrintable(name), qPrintable(fault));
    // One fault refuses the whole chapter, and so does a chapter without lines. Neither is kept,
    // so the next try reads the file again.
    if (chapter.Lines.empty() || !chapter.Faults.isEmpty()) co_return false;
    chapters[name] = chapter;
    co_return true;
}

// Her answers go in where the chapter has a place for them; what she has not told keeps the chapter's own words.
QHash<QString, Chapter::Parameter> MirelForAddressableChapterLoad::SetParamUMInfo(QHash<QString, Chapter::Parameter> parameters) const
{
    const auto *player = PlayerDataManager::Instance();
    if (!player) return parameters;
    // An answer goes in only if there is one and the chapter declares the parameter. With
    // onlyOverWords the chapter must also have words there: an empty firstName stays empty, while
    // an empty homeArea is filled.
    const auto set = [&](const QString &name, const QString &question, bool onlyOverWords) {
        const QString answer = player->UMGetDataForQuestion(question);
        const auto found = parameters.find(name);
        if (!answer.isEmpty() && found != parameters.end() && !(onlyOverWords && found->Text.isEmpty())) found->Text = answer;
    };
    set(u"player_name"_s, FIRST_NAME, true);
    for (const QString &name : {FIRST_NAME, LAST_NAME, BIRTHDAY, NICK_NAME}) set(name, name, true);
    for (const QString &name : {u"homeArea"_s, u"companyArea"_s}) set(name, name, false);
    // Taken from the present setting at each start, not from a stored answer.
    if (const auto gps = parameters.find(u"GPS_flag"_s); gps != parameters.end()) gps->Flag = LocationManager::IsEnabledByUser();
    return parameters;
}

void MirelForAddressableChapterLoad::CoPlayEngine(const QByteArray &place)
{
    auto *engine = ScenarioEngine::Instance();
    // ReadChapter has put it there; for an unknown label the brackets would insert an empty
    // chapter.
    const Chapter &chapter = chapters[label];
    // Lowered before the start, so that ScenarioEnd does not take the screen of an earlier story
    // for this one's.
    opened = false;
    engine->SetMultiVoice(run.multiVoice);
    // SetParamUMInfo works on a copy, so the kept chapter retains its own words and the next start
    // fills in her answers afresh.
    engine->StartGame(chapter, SetParamUMInfo(chapter.Parameters), place);
    ScreenManager::Instance()->IsActiveFooterByType(ScreenTypes::Footer, false);
}

TaskOf<bool> MirelForAddressableChapterLoad::OpenUi()
{
    const auto option = NewOption<InStoryScreen::CustomDisplayOption>();
    option->from_tutorial = IsTutorial();
    const Ref<ScreenBase> shown = co_await ScreenManager::Instance()->ShowScreenAndWait(ScreenAddress::InStoryScreenAddress, option);
    if (!shown) co_return false;
    if (auto *music = ScreenBGMPlayer::Instance()) music->Stop();
    // The first page comes whole.
    const double deadline = FrameLoop::Get().RealTime() + PicturesDeadline;
    // Ends with whichever comes first: the pictures are ready, the screen is gone, or four seconds
    // have passed. Only a screen that is gone counts as not opened; late pictures do not stop the
    // story.
    co_await Until([=] {
        const auto *screen = dynamic_cast<InStoryScreen *>(shown.Get());
        return !screen || screen->ArePicturesReady() || FrameLoop::Get().RealTime() > deadline;
    });
    opened = bool(shown);
    co_return opened;
}

// Her place in a story that she has not finished

void MirelForAddressableChapterLoad::SavePlace()
{
    // Empty data is not written, so it cannot replace a place saved earlier.
    const QByteArray place = ScenarioEngine::Instance()->WriteSaveData();
    if (!place.isEmpty() && !run.isDebug) Hers::Save(PlaceKeyPrefix + label, place);
}

void MirelForAddressableChapterLoad::ForgetPlace() const { Hers::Delete(PlaceKeyPrefix + label); }

// In the tutorial it goes on by itself.
TaskOf<QByteArray> MirelForAddressableChapterLoad::AskForPlace(QString name)
{
    const auto place = Hers::Load<QByteArray>(PlaceKeyPrefix + name);
    if (place.isEmpty() || run.isAutoStart) co_return place;
    const Words question{
        .Text = TextHolder::ContinueText, .Yes = TextHolder::ContinueYesText, .No = TextHolder::ContinueNoText, .Figure = u"pet"_s};
    const auto option = QuestionOption(nullptr, question);
    option->AllowAndroidBackButton = false; // it would mean the second answer, and cost her the place
    // Only the second answer gives up the place, and the saved record itself remains until a new
    // page overwrites it or the story is finished.
    co_return co_await Open(nullptr, option) == Answer::CancelButton ? QByteArray() : place;
}

void MirelForAddressableChapterLoad::StopPlaying()
{
    // The task stops before the engine is ended by force. Otherwise ScenarioEnd could see that end
    // and, for a story not yet opened, bring up the failure message while she is being led
    // elsewhere.
    playing.Stop();
    tips.Stop();
    ScenarioEngine::Instance()->EndScenario(true);
}

// Loading indicators

void MirelForAddressableChapterLoad::ShowIndicators()
{
    if (InitStory::Instance()) return;
    auto *screens = ScreenManager::Instance();
    // A loading story can come here twice, before the list and before the chapter; the check keeps
    // a second indicator from being laid over the first.
    if (screens->GetLoadingScreenByType(Enums::LoadingScreenType::FullScreen).empty())
        screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    if (tips.Running()) return;
    tips = Start([screens]() -> Task { // only where there is time to read one
        co_await RealSeconds(TipsAfter);
        if (screens->GetLoadingScreenByType(Enums::LoadingScreenType::Tips).empty())
            screens->AddLoadingIndicator(Enums::LoadingScreenType::Tips);
    });
}

void MirelForAddressableChapterLoad::RemoveIndicators()
{
    // First the countdown, or it could add the tips after they have been removed.
    tips.Stop();
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Tips);
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
}
} // namespace Mirel

#include "moc_MirelForAddressableChapterLoad.cpp"
