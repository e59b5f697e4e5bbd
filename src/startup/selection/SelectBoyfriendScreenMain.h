#pragma once
// Where a new player meets the two, chooses one of them, and tells him her name and her birthday.
#include "common/Enums.h"
#include "shell/movie/QmwManaMovieControllerForAAS.h"
#include "shell/screens/ScreenBase.h"
#include "startup/selection/SelectBoyfriendInputNameDialog.h"

#include <QColor>
#include <QVariantList>

class SelectBoyfriendScreenMain : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList profiles READ Profiles NOTIFY shown) // the texts and pictures of each, in their order
    Q_PROPERTY(int showingBf READ ShowingBf NOTIFY shown)
    Q_PROPERTY(QString mood READ Mood NOTIFY moodChanged) // of the one who is shown: normal, happy or shy
    Q_PROPERTY(bool speaking READ Speaking NOTIFY moodChanged)
    Q_PROPERTY(bool moviePlaying READ MoviePlaying NOTIFY movieChanged)
    Q_PROPERTY(bool firstIntroBeingPlayed READ FirstIntroBeingPlayed NOTIFY movieChanged)
    Q_PROPERTY(QmwManaMovieControllerForAAS *qmwManaController MEMBER qmwManaController)
public:
    struct BoyfriendData {
        QColor color;
        int sortOrder = 1;
        QString imagePrefab; // begins the names of his pictures
        QString introMovieFile;
        QString displayingVoiceCueSheet, displayingVoiceCueName;
        QString confirmationVoiceCheSheet, confirmationVoiceCueName;
        QString bfPhaseText, japaneseBfName, englishBfName, cvName, birthday, weight, age, bloodType, height, occupation;
    };
    struct TempPlayerInfo {
        int BoyfriendNumber = -1;
        QString FirstName, LastName;
        int DobMonth = 1, DobDay = 1;
    };
    struct TextHolder {
        static inline QString AreYouSureToSelectThisBoyfriendText;
        static inline QString SelectABoyfriendInputPlayerNameText;
        static inline QString SelectABoyfriendLastText, SelectABoyfriendFirstText;
        // Never empty: a field without placeholder is hidden, and she could not go on without a name.
        static inline QString SelectABoyfriendTempLastText = QStringLiteral("花野");
        static inline QString SelectABoyfriendTempFirstText = QStringLiteral("ひより");
        static inline QString SelectABoyfriendNameRemarktText, SelectABoyfriendNameTooLongText, SelectABoyfriendNameContainsNGWordsText;
        static inline QString SelectABoyfriendNameConfirmationText;
        static inline QString SelectABoyfriendBirthdayInputText, SelectABoyfriendBirthdayText;
        static inline QString SelectABoyfriendBirthdayRemarkText =
            QStringLiteral("※確定後は変更することができません。\n※より深い没入感のため、親しんだお名前にする\nことをおすすめします。\n"
                           "※公序良俗に反する内容はお控えください。");
        static inline QString SelectABoyfriendBirthdayConfirmationText;
        static inline QString DoYouWantToSkipMovieText = QStringLiteral("MOVIEをスキップしますか？");
        static inline QString OKText, CANCELText;
        static void LoadText();
    };
    static inline const QString NgWordErrorCode = QStringLiteral("20500");

    explicit SelectBoyfriendScreenMain(QQuickItem *parent = nullptr);

    Task OnConnect(Drov::DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;
    void OnConnectionTimedOut(DoneTask doneTask) override;

    Q_INVOKABLE void ShowBoyfriend(int position);
    Q_INVOKABLE void PlayIntroVoice();
    Q_INVOKABLE void PlayIntroMovie();
    Q_INVOKABLE void OnBfSelectionButtonPressed();
    Q_INVOKABLE void OnMovieTapped();
    void PlayOverallIntroVideos();

    static bool IsLengthOK(const QString &text, int min, int max) { return text.size() >= min && text.size() <= max; }
    static QString ConvertIntDobToText(int month, int day);

    QVariantList Profiles() const;
    int ShowingBf() const { return showingBf; }
    QString Mood() const;
    bool Speaking() const { return !playingAudioList.isEmpty(); }
    bool MoviePlaying() const { return moviePlaying; }
    bool FirstIntroBeingPlayed() const { return firstIntroBeingPlayed; }
    const TempPlayerInfo &Choice() const { return tempPlayerInfo; }

protected:
    void OnDestroy() override;

signals:
    void shown();
    void moodChanged();
    void movieChanged();

private:
    void Init();
    void PlayVoice(const QString &cueSheet, const QString &cueName);
    void StopVoice();
    void OnStopPlaying(const QString &cueSheet, const QString &cueName, Drov::Enums::SoundType type);

    void PlayMovie(const QString &prefix, bool first);
    void CheckPlayEndStatus(MovieStatus status);
    void OnVideoFinishPlaying();
    void RequestBfIntroVideoSkip();
    void ReleaseMovie();

    Task Choose();
    void GoOn(int chosen, const QString &room);
    TaskOf<bool> Fill(std::shared_ptr<SelectBoyfriendInputNameDialog::CommonDialogUIDisplayOptionBase> form);
    TaskOf<bool> ShowInputNameDialog(QString refusal); // why the last name was not taken, or nothing
    TaskOf<bool> ShowDobInputDialog();

    std::vector<BoyfriendData> sortedBoyfriendData;
    int showingBf = 0;
    int currentCueNumber = 1;
    QStringList playingAudioList; // "sheet:cue"
    bool firstShow = true;
    bool moviePlaying = false, firstIntroBeingPlayed = false;
    bool beingAsked = false; // the question whether it is him is open
    TempPlayerInfo tempPlayerInfo;
    Ref<SelectBoyfriendInputNameDialog> openForm;
    QmwManaMovieControllerForAAS *qmwManaController = nullptr;
};
