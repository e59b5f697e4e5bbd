#pragma once
// Plays a chapter. It owns what the stage shows and how far she has read; the game plugs in files, sound and commands, and
// hears when a story opens, begins and ends. Every story ends once, whoever ends it.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "engine/story/Chapter.h"
#include "engine/story/ScenarioSound.h"

#include <QVariantList>

class ScenarioEngine : public Manager, public Instanced<ScenarioEngine> {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString scene MEMBER scene NOTIFY stageChanged)           // a background, "black" or "white"; empty: none yet
    Q_PROPERTY(QString transition MEMBER transition NOTIFY stageChanged) // to that scene or still: cut, fade or white
    Q_PROPERTY(QString still MEMBER still NOTIFY stageChanged)
    Q_PROPERTY(QString stillPicture READ StillPicture NOTIFY stageChanged) // "<group>/<name>"
    Q_PROPERTY(QString mood MEMBER mood NOTIFY stageChanged)
    Q_PROPERTY(QVariantList figures MEMBER figures NOTIFY stageChanged)    // who, pose, place, picture
    Q_PROPERTY(QStringList cast READ Cast NOTIFY runChanged)               // all who will stand there
    Q_PROPERTY(QStringList pictures READ Pictures NOTIFY runChanged)       // all that will be shown, in that order
    Q_PROPERTY(int openingPictures READ OpeningPictures NOTIFY runChanged) // so many of them with the first page
    Q_PROPERTY(QString who MEMBER who NOTIFY pageChanged)                  // empty: what she thinks
    Q_PROPERTY(QString name MEMBER name NOTIFY pageChanged)
    Q_PROPERTY(QString text MEMBER text NOTIFY pageChanged)
    Q_PROPERTY(double typed READ Typed NOTIFY typedChanged)              // how much of the text stands there, 0 to 1
    Q_PROPERTY(QStringList choices MEMBER choices NOTIFY choicesChanged) // empty: nothing is asked
    Q_PROPERTY(QVariantList log MEMBER log NOTIFY pageChanged)           // who, name, text, voice
    Q_PROPERTY(int uiStatus READ Status NOTIFY uiStatusChanged)
    Q_PROPERTY(bool autoPage READ IsAutoPage NOTIFY configChanged)
    Q_PROPERTY(bool skip READ IsSkip WRITE SetSkip NOTIFY configChanged)
    Q_PROPERTY(bool running READ IsRunning NOTIFY runningChanged)
    Q_PROPERTY(bool playedToItsEnd READ IsPlayedToItsEnd NOTIFY runningChanged)
    Q_PROPERTY(bool held READ IsHeld NOTIFY configChanged)
    Q_PROPERTY(bool pausing MEMBER pausing NOTIFY pausingChanged)          // the story goes on by itself in a moment
    Q_PROPERTY(double voiceLevel READ VoiceLevel NOTIFY voiceLevelChanged) // of who speaks, 0 to 1
public:
    enum UiStatus { Default, Backlog, HideMessageWindow, Skiplog };
    Q_ENUM(UiStatus)

    ScenarioEngine() : Instanced(this) { SetUpdating(true); }

    // What the chapter's files need before it plays; the wait ends also without them.
    std::function<Task(const Chapter &)> LoadFiles;
    // Shows the screen that the story plays on; the first line follows. False: it could not, and the story ends as forced.
    std::function<TaskOf<bool>()> OpenUi;
    // A command of the story to the game. It holds the story until the task ends.
    std::function<Task(QString)> OnDoCommand;
    ScenarioSoundSystem *Sound = nullptr; // none: silent

    Event<> OnRunStarted; // its first line follows: nothing may cover it any more
    Event<> OnPage;       // a new one: she has got this far
    Event<> OnEnded;      // exactly once for each start

    // A story that still runs is ended, as forced. With a saved place it goes on there, if it is one of this chapter.
    void StartGame(Chapter chapter, QHash<QString, Chapter::Parameter> parameters, const QByteArray &savedPlace = {});
    QByteArray WriteSaveData() const; // the place where she is; empty before her first page
    // Ending what has ended is nothing. `forced`: she was led away, and nothing follows.
    void EndScenario(bool forced);
    bool IsEndScenario() const { return !running; }
    bool IsForcedEnd() const { return forcedEnd; }
    bool IsPlayedToItsEnd() const { return playedToItsEnd; }
    bool IsLoading() const { return loading; }
    bool IsRunning() const { return running; }

    const QHash<QString, Chapter::Parameter> &Parameters() const { return parameters; }
    void SetParameter(const QString &name, const QString &value);
    void SetParameter(const QString &name, bool value);

    // Her touch: first the rest of the page, then the next one. A hidden window comes back.
    Q_INVOKABLE void Tap();
    Q_INVOKABLE void Choose(int index);
    Q_INVOKABLE void SayAgain(const QString &who, const QString &voice); // from the log
    Q_INVOKABLE void SetStatus(UiStatus status);
    int Status() const { return status; }

    void SetMessageSpeed(float speed) { messageSpeed = speed; } // above 0 to 1
    void SetAutoPage(bool on);
    bool IsAutoPage() const { return autoPage; }
    void SetSkip(bool on); // turns page after page, up to the next choice
    bool IsSkip() const { return skip; }
    void SetHeld(bool on); // something else is asked meanwhile
    bool IsHeld() const { return held; }
    void MuteMusicAndEffects(bool on);
    void MuteVoice(bool on);
    void SetMultiVoice(bool on);
    double Typed() const { return typed; }
    double VoiceLevel() const { return voiceLevel; }
    QString StillPicture() const { return Chapter::PictureOf(Chapter::Kind::Still, still); }
    QStringList Cast() const { return chapter.Cast(); }
    QStringList Pictures() const { return chapter.Pictures(); }
    int OpeningPictures() const { return int(resumes ? chapter.Pictures().size() : chapter.OpeningPictures()); }

    void OnUpdate() override;

signals:
    void stageChanged();
    void pageChanged();
    void typedChanged();
    void choicesChanged();
    void uiStatusChanged();
    void configChanged();
    void runChanged();
    void runningChanged();
    void pausingChanged();
    void voiceLevelChanged();

private:
    Task Play(QByteArray savedPlace);
    Task ShowPage(const Chapter::Line &line, bool asks);
    TaskOf<QString> AskChoice(); // the label that she chose
    Task Pause(double seconds);
    void SetPausing(bool on);
    void ShowPicture(const Chapter::Line &line);
    void Enter(const Chapter::Line &line);
    void Pose(const QString &someone, const QString &pose);
    void PlaySound(const Chapter::Line &line);
    void Hear(const QString &group, const QString &label, const Chapter::Line &line);
    void ClearStage();
    void Finish(bool forced);
    void Type(double step);
    void FollowVoice(double step);
    bool ReadSaveData(const QByteArray &place);

    Chapter chapter;
    QHash<QString, Chapter::Parameter> parameters;
    TaskHandle task;
    bool running = false, forcedEnd = false, loading = false;
    size_t at = 0; // the line that plays
    bool begun = false, playedToItsEnd = false, resumes = false;

    QString scene, transition, still, mood, who, name, text;
    QVariantList figures, log;
    QStringList choices;
    int chosen = -1;
    bool turned = false;           // she wants the next page
    double typed = 1, readFor = 0; // seconds since the whole page stood there
    double breath = 0;             // before the next letter, where a sentence pauses
    double voiceLevel = 0;

    UiStatus status = Default;
    float messageSpeed = 1;
    bool autoPage = false, skip = false, held = false, pausing = false;
};
