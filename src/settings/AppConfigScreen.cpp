/*
 * Runs the settings screen: sound, push notifications, the takeover password, reset and account
 * deletion. Sound changes go straight to the player data so that they are heard at once, while a
 * snapshot taken on show allows them to be undone. The push switch is held on the screen until it
 * is saved. Saving moves the snapshot forward, and leaving or destroying the screen puts back
 * whatever still differs from it. The tasks leaving and sending keep a second dialog or call from
 * starting while one is running.
 */
#include "settings/AppConfigScreen.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/services/Device.h"
#include "engine/storage/ProtectedStore.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"
#include "shell/dialogs/Ask.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/transitions/Transitions.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Player = PlayerDataManager;
using SoundUtil::SeType;

QString AppConfigScreen::TakeoverID() { return Player::IDForDeviceChanges(); }
QString AppConfigScreen::Password() { return Player::PasswordForDeviceChanges(); }
bool AppConfigScreen::IsBgmOn() { return Player::IsBgmOn(); }
int AppConfigScreen::BgmVol() { return Player::BgmVol(); }
int AppConfigScreen::SeVol() { return Player::SeVol(); }
int AppConfigScreen::VoiceVol() { return Player::VoiceVol(); }

Task AppConfigScreen::OnConnect(DisplayOption option)
{
    // The selected one's voice sheet is loaded before the base class connects, so that
    // PlayVoiceSample finds it. With no sheet name or no sound manager this step is skipped and
    // the screen opens all the same.
    const QString voices = Him::Selected().TitleVoiceSheet();
    if (auto *sounds = SoundManager::Instance(); sounds && !voices.isEmpty())
        co_await sounds->PreloadCueSheetsForScreenCoroutine(
            {{voices, Enums::SoundType::Voice, true, AudioHolder::ContentType::Local, GlobalVariables::PathToLocalVoices}}, this);
    co_await ScreenBase::OnConnect(option);
}

void AppConfigScreen::OnShow()
{
    ScreenManager::Instance()->ShowLoadingScreenIfNoneWhenConnects = true;
    InitAppSetitngs();
    ScreenBase::OnShow();
}

void AppConfigScreen::InitAppSetitngs()
{
    // The switch and its saved value start out equal, so CheckChanges reports nothing until she
    // touches something. A reset also comes through here to take a fresh snapshot.
    isPushNotificationOn = savedPush = Player::IsPushNotificationOn();
    saveSoundData = CurrentSound();
    emit changed();
}

AppConfigScreen::SaveSoundData AppConfigScreen::CurrentSound()
{
    // The values are matched by position, so their order has to follow the members of
    // SaveSoundData; three of them are ints, and a swap would compile.
    return {Player::IsBgmOn(), Player::BgmVol(), Player::SeVol(), Player::VoiceVol()};
}

// Each setter marks the settings for the server, so only what differs is put back.
void AppConfigScreen::ResetSoundConfig()
{
    // No snapshot exists until the screen has been shown, and OnDestroy can come before that;
    // there is nothing to put back then.
    if (!saveSoundData) return;
    const SaveSoundData now = CurrentSound(), &saved = *saveSoundData;
    // With a saved BgmVol of 80 and 50 now, only SetBgmVol(80) is called and the other setters
    // stay untouched.
    if (now.IsBgmOn != saved.IsBgmOn) Player::SetIsBgmOn(saved.IsBgmOn);
    if (now.BgmVol != saved.BgmVol) Player::SetBgmVol(saved.BgmVol);
    if (now.SeVol != saved.SeVol) Player::SetSeVol(saved.SeVol);
    if (now.VoiceVol != saved.VoiceVol) Player::SetVoiceVol(saved.VoiceVol);
    if (Player::IsPushNotificationOn() != savedPush) Player::SetIsPushNotificationOn(savedPush); // a save has failed
}

void AppConfigScreen::OnDestroy()
{
    StopSound();
    // Covers every way out that does not pass through BackToMainScreen. After a save the snapshot
    // equals the current values, so nothing is undone.
    ResetSoundConfig();
    ScreenBase::OnDestroy();
}

void AppConfigScreen::SoundValueChanged(double value, int soundType)
{
    switch (soundType) {
    case IS_BGM_ON:
        SoundUtil::PlaySe(SeType::Select);
        // Switches and sliders share one signal with a double, so anything but 0 counts as on.
        Player::SetIsBgmOn(value != 0);
        break;
    case BGM_VOL:
        // The cast drops the fraction: 79.9 is stored as 79.
        Player::SetBgmVol(int(value));
        break;
    case SE_VOL:
        Player::SetSeVol(int(value));
        break;
    case VOICE_VOL:
        Player::SetVoiceVol(int(value));
        break;
    }
    // Also sent for a soundType that no case handles, in which case no value has changed.
    emit changed();
}

void AppConfigScreen::SetPushNotification(bool on)
{
    SoundUtil::PlaySe(SeType::Select);
    // Kept on the screen only; SaveSettings hands it to the player data. That is why leaving
    // without saving has no push value to undo.
    isPushNotificationOn = on;
    emit changed();
}

void AppConfigScreen::SelectField() { SoundUtil::PlaySe(SeType::Select); }

void AppConfigScreen::PlaySeSample() { PlaySound(GlobalVariables::MainGameSEFileOnStorage, GlobalVariables::SeRef02SeOk); }

void AppConfigScreen::PlayVoiceSample()
{
    const Him &him = Him::Selected();
    // Nobody selected means no sample. Number takes the place of %1, so 12 gives sys_12_0006.
    if (him) PlaySound(him.TitleVoiceSheet(), u"sys_%1_0006"_s.arg(him.Number));
}

void AppConfigScreen::PlaySound(const QString &cueSheet, const QString &cueName)
{
    // Ends the previous sample first, so that quick taps do not pile up sounds. The new pair is
    // noted down before playing, as StopSound needs it to find the sound again.
    StopSound();
    playing = {cueSheet, cueName};
    if (auto *sounds = SoundManager::Instance()) sounds->Play(cueSheet, cueName, false, 1);
}

void AppConfigScreen::StopSound()
{
    // Takes the pair and clears it in one step, so a second call finds an empty cue and stops
    // nothing.
    const auto [sheet, cue] = std::exchange(playing, {});
    if (auto *sounds = SoundManager::Instance(); sounds && !cue.isEmpty()) sounds->Stop(sheet, cue);
}

bool AppConfigScreen::CheckChanges() const
{
    // Sound is compared with the live player data, the push switch with its saved value, as the
    // two are stored differently. Moving a slider from 80 to 50 and back to 80 counts as no
    // change.
    return saveSoundData && (*saveSoundData != CurrentSound() || isPushNotificationOn != savedPush);
}

void AppConfigScreen::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SeType::Select);
    BackToMainScreen();
}

void AppConfigScreen::BackToMainScreen()
{
    // A second press while the question is open, a call under way or a deal in progress does
    // nothing; otherwise she could get two dialogs or leave in the middle of a save.
    if (leaving.Running() || sending.Running() || Deal::Instance()->IsBusy()) return;
    leaving = Start([this]() -> Task {
        if (CheckChanges()) {
            // If she declines, the screen stays with her changes intact, and the next press asks
            // again.
            if (!co_await Ask(this, TextHolder::NotSaveCheckText)) co_return;
            // Put back before going, so the next screen already has the saved sound. The later
            // call in OnDestroy then finds no difference.
            ResetSoundConfig();
        }
        ReturnScreen();
    });
}

void AppConfigScreen::ReturnScreen() { Doors::Go(ScreenAddress::EtcScreenAddress, NewOption<EtcDisplayOption>(this)); }

void AppConfigScreen::CopyIDToClipboard()
{
    auto &system = *Device::Get().System;
    system.Copy(TakeoverID());
    system.ShowToast(TextHolder::CopiedText);
}

void AppConfigScreen::PasswordSetting(const QString &typed)
{
    // The length must match exactly. QString counts UTF-16 units, so a character outside the basic
    // plane, such as most emoji, counts as two.
    if (typed.size() != LIMIT_WORD_LENGTH) {
        ShowMessage(this, TextHolder::PasswordErrorText);
        return;
    }
    // The password already in use is not sent again, and she gets no message about it.
    if (typed == Player::PasswordForDeviceChanges() || sending.Running()) return;
    sending = Player::Instance()->SendPasswordForDeviceChangesToServer(
        typed, [self = Ref<AppConfigScreen>(this)](bool ok, const Api::UserTakeoverSetpasswordResponseData *) {
            // The answer can come after the screen has gone, so the reference is tested before
            // anything touches it. A failed call shows no message from here.
            if (!ok || !self) return;
            emit self->passwordChanged();
            ShowMessage(self.Get(), TextHolder::PasswordSetText);
        });
}

void AppConfigScreen::ShouOSSetting() { Etc::ShowOSSettingDialog(); }

void AppConfigScreen::SaveSettings()
{
    if (sending.Running()) return;
    // Setting it marks the settings for the server, so it is done only when the value differs.
    if (isPushNotificationOn != Player::IsPushNotificationOn()) Player::SetIsPushNotificationOn(isPushNotificationOn);
    // They hold from now on: she may be gone before the server has answered.
    const auto before = std::exchange(saveSoundData, CurrentSound());
    // The old values go into the task, which needs them should the save fail.
    const bool pushBefore = std::exchange(savedPush, isPushNotificationOn);
    sending = Start([this, before, pushBefore]() -> Task {
        // Shared between the task and the callback, so neither depends on the other's lifetime. It
        // starts as false: if the callback never reports success, the save counts as failed.
        const auto taken = std::make_shared<bool>(false);
        co_await Ended(Player::Instance()->SendSettingToServer([taken](bool saved) { *taken = saved; }));
        if (*taken) {
            ShowMessage(this, TextHolder::SaveConfigText);
        } else {
            // Back to the old snapshot, so the values count as unsaved again. If 80 was saved and
            // 50 failed to save, CheckChanges turns true and leaving restores 80.
            saveSoundData = before;
            savedPush = pushBefore;
        }
    });
}

void AppConfigScreen::ResetSettings()
{
    if (sending.Running()) return;
    sending = Start([this]() -> Task {
        if (!co_await Ask(this, TextHolder::ResetConfigText)) co_return;
        co_await Ended(Player::Instance()->ResetSettings([self = Ref<AppConfigScreen>(this)] {
            // The volumes have to take effect even if the screen has gone by now; only the new
            // snapshot needs the screen itself.
            Player::OnVolumesChanged();
            if (self) self->InitAppSetitngs();
        }));
    });
}

// It goes on to the title although this screen ends on the way there.
void AppConfigScreen::DeleteAccount()
{
    // Run by Deal and not stored in sending, with the screen used for the first question alone;
    // later messages get nullptr because it may be gone by then. BackToMainScreen sees the deal
    // through IsBusy.
    Deal::Begin([self = Ref<AppConfigScreen>(this)]() -> Task {
        if (!co_await Ask(self.Get(), {.Text = TextHolder::AccountDeleteText, .Deletes = true})) co_return;
        // The title must not show an account that is gone, nor offer it to her, also when only the answer gets lost.
        const QString id = Player::CurrentSessionInfo.titleScreenId;
        Player::Instance()->SessionSetTitleScreenIdAndSave(u""_s);
        Api::Endpoint<Api::UserDeleteRequest> call;
        co_await call.Connect();
        // Two failures meet here: the call itself did not succeed, or the server answered that it
        // did not delete. The order matters, as data is read only after Ok.
        if (!call.Ok() || !call.Response.data->is_delete_success) {
            // The account still counts as hers, so its id goes back to the title, except when the
            // failure leads to the title anyway; then it stays cleared.
            if (!call.ResponseStatus.ReturnsToTitle) Player::Instance()->SessionSetTitleScreenIdAndSave(id);
            // Only a refusal in a proper answer is told here, not a failed call.
            if (call.Ok()) co_await Tell(nullptr, TextHolder::AccountDeleteFailedText);
            co_return;
        }
        ProtectedStore::Get().Delete(NotificationManager::NotificationSettingSaveKey); // nobody writes to this phone any more
        co_await Tell(nullptr, TextHolder::AccountDeleteSuccessText);
        // Comes last, after she has closed the message, since it tears things down for the way
        // back to the title.
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
    });
}
} // namespace Drov

#include "moc_AppConfigScreen.cpp"
