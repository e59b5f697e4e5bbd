#pragma once
// His word of the day: a postcard with a picture, what he says, and often his voice. A tap puts it away.
#include "masterdata/MasterData.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class TodayWordHome : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString image MEMBER image NOTIFY wordChanged) // "<group>/<name>"
    Q_PROPERTY(QString word MEMBER word NOTIFY wordChanged)
public:
    struct WordOption : ScreenBase::DisplayOptionBase {
        Mst_todays_word_details Word;
    };

    // Each in turn, until she has put the last one away. What the tables do not know is passed over.
    static Task ShowAll(ScreenBase *screen, std::vector<int> ids, bool isLoginBonus);
    // What came and was never put away by her, with what has come now: she may have left before it was there to see.
    static std::vector<int> Waiting(const std::vector<int> &come);
    // The tutorial shows them too.
    static void PlugIn();

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void Hide() override;
    void OnAndroidBackButtonPressed() override { Hide(); }
    Q_INVOKABLE void Close() { Hide(); }

signals:
    void wordChanged();

private:
    static constexpr double beforeShowWaitTime = 1; // after the login bonus
    QString image, word, voice;
    int id = 0;
    bool closing = false;
};
} // namespace Drov
