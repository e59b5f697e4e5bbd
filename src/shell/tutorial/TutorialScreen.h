#pragma once
// The overlay of every tutorial. It leads a new player through her first day with him (a story, the messenger, her balances,
// another story) and carries the guides of screens that explain themselves.
#include "common/TextByKey.h"
#include "shell/Destinations.h"
#include "shell/tutorial/TutorialGuideData.h"

class TutorialScreen : public Drov::ScreenBase, public Instanced<TutorialScreen> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QPointF guide MEMBER guide NOTIFY guideChanged)
    Q_PROPERTY(bool guideShown MEMBER guideShown NOTIFY guideChanged)
    Q_PROPERTY(int ringSize MEMBER ringSize NOTIFY guideChanged)
    Q_PROPERTY(QVariantMap hand READ Hand NOTIFY guideChanged)          // x, y, way, rotation, sideways, seconds; empty: none
    Q_PROPERTY(QVariantList bubbles READ Bubbles NOTIFY bubblesChanged) // key, text, posY, button
    Q_PROPERTY(bool backImageStory MEMBER backImageStory NOTIFY panelsChanged)
    Q_PROPERTY(bool itemPanel MEMBER itemPanel NOTIFY panelsChanged) // her balances, above the backdrop
    Q_PROPERTY(bool goToChatPanel MEMBER goToChatPanel NOTIFY panelsChanged)
    Q_PROPERTY(bool goToStoryPanel MEMBER goToStoryPanel NOTIFY panelsChanged)
    Q_PROPERTY(QQuickItem *goToChatRing MEMBER goToChatRing)
    Q_PROPERTY(QQuickItem *goToStoryButton MEMBER goToStoryButton)
public:
    using TutorialStep = Drov::Enums::TutorialStep;
    using CustomDisplayOption = Drov::TutorialDisplayOption;

    struct TextHolder {
        static inline const TextByKey QuitApplicationText{u"1-4-1CloseAppOnBackButtonConfirmation-text"};
        static inline const TextByKey GoToChatText{u"2-1-1GoToChatTutorial-text"};
    };

    explicit TutorialScreen(QQuickItem *parent = nullptr);

    // Lays the overlay above the screens; `step` starts the part of the first day that it stands for.
    static void Open(TutorialStep step);
    // Steps 1 to 3 belong to the boyfriend beside her: each has his own numbers.
    static TutorialStep Own(TutorialStep step);

    bool LiesOver() const override { return true; }
    bool IsShowMissionToast() const override { return true; }
    Task OnConnect(Drov::DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    // Records the step, then goes on with the next one, or ends the tutorial.
    void UpdateTutorial(TutorialStep step, std::optional<TutorialStep> nextStep = {});

    void ShowGuide(const TutorialGuideData &data);
    void StopHandAnimation(); // the whole guide goes
    void ShowTutorialDialog(const TutorialMessageDialog &dialog);
    void ShowTutorialDialogTop(const TutorialMessageDialog &dialog); // stays when the next one of the others comes
    void DestroyTutorialDialog();
    void IsBackImageStory(bool on);
    void IsItemPanel(bool on);
    void IsGoToStoryPanel(bool on);
    void ShowStoryButtonGuide();

    Q_INVOKABLE void TapBubble(int key);
    Q_INVOKABLE void GoToChatFromTutorial();
    Q_INVOKABLE void GoToStory2FromTutorial();

    // The words of the day, one after the other; the home plugs them in.
    static inline std::function<Task(std::vector<int>)> ShowTodaysWords;

signals:
    void guideChanged();
    void bubblesChanged();
    void panelsChanged();

protected:
    void OnDestroy() override;

private:
    struct Shown {
        int key;
        TutorialMessageDialog dialog;
        bool top;
    };
    void StartTutorial(TutorialStep startStep);
    Task StepOne();
    Task StepTwo();
    Task StepThree();
    Task showAfterTutorialDialog();
    Task showTodayWordDialog();
    void ShowStory(TutorialStep step, int episode);
    Task ShowHome(std::shared_ptr<Drov::HomeDisplayOption> option);
    void HoldToasts(); // their banner lies over what is explained
    void AddBubble(const TutorialMessageDialog &dialog, bool top);
    void Clear(bool alsoTop);
    QVariantMap Hand() const;
    QVariantList Bubbles() const;

    TutorialStep firstStep = TutorialStep::None;
    TaskHandle routine, bubble;
    QPointF guide;
    bool guideShown = false;
    int ringSize = 0;
    std::optional<TutorialHandGuideData> hand;
    std::vector<Shown> shown;
    int lastKey = 0;
    bool backImageStory = false, itemPanel = false, goToChatPanel = false, goToStoryPanel = false;
    QQuickItem *goToChatRing = nullptr, *goToStoryButton = nullptr;
};
