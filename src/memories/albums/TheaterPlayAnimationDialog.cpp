/*
 * Runs through a list of words as cards, each with its picture and, where there is one, its voice.
 * Show takes the list and sets up the first card, and the Play coroutine starts once the dialog
 * has finished showing. Play then alternates between turning the card and waiting for the word to
 * end, and hides the dialog after the last pass. The waits and the buttons meet in two members:
 * paused stops the clock in Hold, and playingVoice keeps Speak waiting until it is empty.
 */
#include "memories/albums/TheaterPlayAnimationDialog.h"

#include "common/GlobalVariables.h"
#include "shell/sound/SoundUtil.h"

#include <random>

namespace Drov {
void TheaterPlayAnimationDialog::Show(DisplayOption given)
{
    if (const auto *option = ExactOption<TheaterPlayAnimationDialogIDisplayOptionBase>(given)) {
        orderedList = option->ModelList;
        isRandom = option->IsRandom;
        containsVoice = option->IsContainVoice;
    }
    // Before ShowWord, so that the card seen while the dialog opens is also the first one that
    // Play speaks.
    Arrange();
    if (!orderedList.empty()) ShowWord(orderedList.front());
    emit changed();
    OnFinishedShow = [this] { Start([this] { return Play(); }); };
    UIBase::Show(given, true);
}

void TheaterPlayAnimationDialog::Arrange()
{
    static std::mt19937 chance{std::random_device{}()};
    if (isRandom) std::ranges::shuffle(orderedList, chance);
}

Task TheaterPlayAnimationDialog::Play()
{
    bool shows = true; // the first word does already
    do {
        for (const auto &model : orderedList) {
            if (!std::exchange(shows, false)) co_await Switch(model);
            co_await Speak(model);
        }
        // Shuffled between passes and not within one, because the loop above and the coroutines it
        // awaits hold references into orderedList. The flag repeats is read only here, so
        // switching it off lets the current pass finish.
        Arrange();
    } while (repeats);
    Hide();
}

Task TheaterPlayAnimationDialog::Switch(const TheaterListDataModel &model)
{
    turning = true;
    emit changed();
    // The word changes halfway, while the card is on its edge: 200 ms to turn away and 200 ms to
    // turn back, 0.4 s in all without a pause.
    co_await Hold(TurnTime() / 1000.);
    ShowWord(model);
    turning = false;
    emit changed();
    co_await Hold(TurnTime() / 1000.);
}

void TheaterPlayAnimationDialog::ShowWord(const TheaterListDataModel &model)
{
    image = model.ImageName;
    word = model.TextDescription;
    emit wordChanged();
}

Task TheaterPlayAnimationDialog::Speak(const TheaterListDataModel &model)
{
    playingVoice = model.CueName;
    // A word without a voice that plays stays for wordDisplayTime. One that plays skips the hold
    // and lasts until the voice's end callback empties playingVoice.
    if (playingVoice.isEmpty() || !PlayVoice()) co_await Hold(wordDisplayTime);
    co_await Until([this] { return playingVoice.isEmpty(); });
}

// What cannot be heard is over.
bool TheaterPlayAnimationDialog::PlayVoice()
{
    const bool plays = voice.Play(GlobalVariables::GetTodayWordCueSheet(playingVoice), playingVoice);
    if (!plays) playingVoice.clear();
    return plays;
}

Task TheaterPlayAnimationDialog::Hold(double seconds)
{
    // Counts frame by frame so that a pause can stop it at any moment. With frames of 0.3 s, a
    // hold of 0.8 s leaves 0.5, 0.2 and then -0.1, so it ends on the third; zero seconds wait for
    // no frame.
    for (double left = seconds; left > 0;) {
        co_await NextFrame();
        if (!paused) left -= FrameLoop::Get().DeltaTime();
    }
}

void TheaterPlayAnimationDialog::SwitchRepeat()
{
    repeats = !repeats;
    emit changed();
}

void TheaterPlayAnimationDialog::SwitchPause()
{
    static constexpr double signTime = .24; // until the sign of the pause has come or gone
    const double now = FrameLoop::Get().RealTime();
    // Covers pausing and resuming alike: after a switch at 10.00 s, a tap at 10.10 is ignored and
    // one at 10.24 or later counts.
    if (now < nextPause) return;
    nextPause = now + signTime;
    paused = !paused;
    emit changed();
    if (paused)
        voice.Stop();
    else if (!playingVoice.isEmpty())
        PlayVoice();
}

void TheaterPlayAnimationDialog::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    Hide();
}

void TheaterPlayAnimationDialog::OnDisable()
{
    voice.Stop();
    UIBase::OnDisable();
}
} // namespace Drov

#include "moc_TheaterPlayAnimationDialog.cpp"
