#pragma once
// The words of a set one after another, as a play.
#include "memories/albums/AlbumVoice.h"
#include "shell/screens/UIBase.h"

namespace Drov {
struct TheaterListDataModel {
    int Index; // from 1
    QString TextDescription, ImageName, CueName;
};

class TheaterPlayAnimationDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString image MEMBER image NOTIFY wordChanged) // "<group>/<name>"
    Q_PROPERTY(QString word MEMBER word NOTIFY wordChanged)
    Q_PROPERTY(bool turning MEMBER turning NOTIFY changed) // the card shows its edge, and then the next word
    Q_PROPERTY(bool repeats MEMBER repeats NOTIFY changed)
    Q_PROPERTY(bool paused MEMBER paused NOTIFY changed)
    Q_PROPERTY(bool containsVoice MEMBER containsVoice NOTIFY changed)
    Q_PROPERTY(double wordDisplayTime MEMBER wordDisplayTime) // seconds that a word without voice stays
    Q_PROPERTY(int turnTime READ TurnTime CONSTANT)           // milliseconds, each way
public:
    struct TheaterPlayAnimationDialogIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::vector<TheaterListDataModel> ModelList;
        bool IsRandom = false, IsContainVoice = false;
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Close() { Hide(); }
    Q_INVOKABLE void SwitchRepeat();
    Q_INVOKABLE void SwitchPause();

    static int TurnTime() { return 200; }

signals:
    void wordChanged();
    void changed();

protected:
    void OnDisable() override;

private:
    void Arrange(); // a pass: the words in their order, or shuffled anew
    void ShowWord(const TheaterListDataModel &model);
    Task Play();
    Task Switch(const TheaterListDataModel &model);
    Task Speak(const TheaterListDataModel &model);
    Task Hold(double seconds); // a pause does not count
    bool PlayVoice();

    std::vector<TheaterListDataModel> orderedList;
    bool isRandom = false, containsVoice = false, repeats = false, paused = false, turning = false;
    double wordDisplayTime = 0.8, nextPause = 0;
    QString image, word;
    QString playingVoice; // the cue of the word that he says, also in a pause
    AlbumVoice voice{this, [this] { playingVoice.clear(); }};
};
} // namespace Drov
