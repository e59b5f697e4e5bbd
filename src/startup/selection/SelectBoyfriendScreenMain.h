#pragma once
// Where a new player meets the two, chooses one of them, and tells him her name and her birthday.
#include "common/Enums.h"
#include "common/TextByKey.h"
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
        static inline const TextByKey AreYouSureToSelectThisBoyfriendText{u"16-2-1AreYouSureSelectingThisBf-text"};
        static inline const TextByKey SelectABoyfriendInputPlayerNameText{u"16-2-1SelectABoyfriendInputPlayerName-text"};
        static inline const TextByKey SelectABoyfriendLastText{u"16-2-1SelectABoyfriendLast-text"};
        static inline const TextByKey SelectABoyfriendFirstText{u"16-2-1SelectABoyfriendFirst-text"};
        // Never empty: a field without placeholder is hidden, and she could not go on without a name.
        static inline const TextByKey SelectABoyfriendTempLastText{u"16-2-1SelectABoyfriendTempLast-text"};
        static inline const TextByKey SelectABoyfriendTempFirstText{u"16-2-1SelectABoyfriendTempFirst-text"};
        static inline const TextByKey SelectABoyfriendNameRemarktText{u"16-2-1SelectABoyfriendNameRemarkt-text"};
        static inline const TextByKey SelectABoyfriendNameTooLongText{u"16-2-1SelectABoyfriendNameTooLong-text"};
        static inline const TextByKey SelectABoyfriendNameContainsNGWordsText{u"16-2-1SelectABoyfriendNameContainsNGWords-text"};
        static inline const TextByKey SelectABoyfriendNameConfirmationText{u"16-1-1SelectABoyfriendNameConfirmation-text"};
        static inline const TextByKey SelectABoyfriendBirthdayInputText{u"16-2-1SelectABoyfriendBirthdayInput-text"};
        static inline const TextByKey SelectABoyfriendBirthdayText{u"16-2-1SelectABoyfriendBirthday2-text"};
        static inline const TextByKey SelectABoyfriendBirthdayRemarkText{u"16-2-1SelectABoyfriendBirthdayRemarkt-text"};
        static inline const TextByKey SelectABoyfriendBirthdayConfirmationText{u"16-2-1SelectABoyfriendBirthdayConfirmation-text"};
        static inline const TextByKey DoYouWantToSkipMovieText{u"Common-DoYouWantToSkipMovie-text"};
        static inline const TextByKey OKText{u"Common-OK-text"};
        static inline const TextByKey CANCELText{u"Common-CANCEL-text"};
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
