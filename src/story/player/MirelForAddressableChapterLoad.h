#pragma once
// Plays an episode and leads her back afterwards: reported once, on the right screen, whatever happened in between.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "engine/core/Objects.h"
#include "engine/story/Chapter.h"

#include <QStringList>
#ifndef Q_MOC_RUN
#include <optional>
#endif

namespace Mirel {
// Readies the engine: the list of chapters and her reading speed.
class MirelForAddressableAdvEngineStarter : public Manager, public Instanced<MirelForAddressableAdvEngineStarter> {
    Q_OBJECT
public:
    MirelForAddressableAdvEngineStarter();
    ~MirelForAddressableAdvEngineStarter() override;
    static MirelForAddressableAdvEngineStarter *Instace() { return Instance(); }

#ifndef Q_MOC_RUN
    // Whoever plays a story calls it by himself; the list of stories may call it earlier. It is quick when all is ready.
    Task LoadEngineAsync();
#endif
    void SetMessegeSpeed();
    void LoadResetDataAndUI(); // back at the title
    bool ChapterListLoaded() const { return chapterListLoaded; }

private:
    struct Parts; // the engine of the stories and what it is plugged into
    std::unique_ptr<Parts> parts;
    bool chapterListLoaded = false;
};

class MirelForAddressableChapterLoad : public Manager, public Instanced<MirelForAddressableChapterLoad> {
    Q_OBJECT
public:
    using TutorialStep = Drov::Enums::TutorialStep;
    using StoryType = Drov::Enums::StoryType;

    struct TextHolder {
        static inline const TextByKey ContinueText{u"6-2-1Continue-text"};
        static inline const TextByKey ContinueYesText{u"6-2-1ContinueYes-text"}, ContinueNoText{u"6-2-1ContinueNo-text"};
        static inline const TextByKey PresentBoxText{u"6-2-1PresentBox-text"};
        static inline const TextByKey NotOpenedText{u"6-2-1NotOpened-text"};
    };

    MirelForAddressableChapterLoad();

    // While a story loads or plays, these do nothing. The loading indicators are theirs; a missing chapter is told.
    void LoadMainChpaterByName(int boyfriend_id, int chapter, int episode, int story_id, bool is_read,
                               std::optional<TutorialStep> tutorial_value, bool isAutoStart);
    void LoadSubChpaterByName(int boyfriend_id, StoryType storyType, int episode, int story_id, bool is_read,
                              std::optional<TutorialStep> tutorial_value, bool isAutoStart);
    void LoadDebugChpaterByName(const QString &name, bool main); // nothing is reported
    bool IsTutorial() const { return run.tutorialStep.has_value(); }
    bool IsPlaying() const { return playing.Running(); } // from the tap to the screen that follows

    void SetChapters(QStringList keys);
    QStringList chapterKeyList; // addresses of all chapter files
    QStringList startLabel;     // and their names

private:
    struct Run {
        StoryType storyType = StoryType::Main;
        int storyID = 0;
        bool isReadStory = false, isDebug = false, isAutoStart = false, multiVoice = false;
        std::optional<TutorialStep> tutorialStep;
    };
    void Load(const QString &name, const Run &run);
    void SavePlace();
    void ForgetPlace() const;
    void StopPlaying(); // she is led away

    Run run;
    TaskHandle playing, tips;
    QString label; // of the story that plays
    bool opened = false;
    QHash<QString, Chapter> chapters; // read already

#ifndef Q_MOC_RUN
    Task LoadChaptersAsync(QString name);
    TaskOf<bool> ReadChapter(QString name);
    TaskOf<QByteArray> AskForPlace(QString name);
    TaskOf<bool> OpenUi();
    void CoPlayEngine(const QByteArray &place);
    Task ScenarioEnd();
    TaskOf<bool> storyRead();
    Task Route();
    Task ShowList();
    Task ShowHome();
    Task Fail();
    QHash<QString, Chapter::Parameter> SetParamUMInfo(QHash<QString, Chapter::Parameter> parameters) const;
    void ShowIndicators();
    void RemoveIndicators();
#endif
};
} // namespace Mirel
