#pragma once
// How loud he is, whether he may knock, and what takes her account along to another phone. Sound changes are heard at once;
// they stay only if she saves them.
#include "common/TextByKey.h"
#include "shell/Destinations.h"

#include <QVariantMap>

namespace Drov {
class AppConfigScreen : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString takeoverID READ TakeoverID NOTIFY changed)
    Q_PROPERTY(QString password READ Password NOTIFY passwordChanged) // the registered one; empty: none
    Q_PROPERTY(bool isBgmOn READ IsBgmOn NOTIFY changed)
    Q_PROPERTY(int volBgm READ BgmVol NOTIFY changed)
    Q_PROPERTY(int volSe READ SeVol NOTIFY changed)
    Q_PROPERTY(int volVoice READ VoiceVol NOTIFY changed)
    Q_PROPERTY(bool isPushNotificationOn MEMBER isPushNotificationOn NOTIFY changed)
public:
    struct TextHolder {
        static inline const TextByKey AccountDeleteText{u"11-5-1DeleteAccount-text"};
        static inline const TextByKey AccountDeleteSuccessText{u"11-5-1DeleteAccountSuccess-text"};
        static inline const TextByKey AccountDeleteFailedText{u"11-5-1DeleteAccountFailed-text"};
        static inline const TextByKey PasswordSetText{u"11-5-1PasswordSet-text"};
        static inline const TextByKey PasswordErrorText{u"11-5-1PasswordError-text"};
        static inline const TextByKey ResetConfigText{u"11-5-1ResetConfig-text"};
        static inline const TextByKey SaveConfigText{u"11-5-1SaveConfig-text"};
        static inline const TextByKey NotSaveCheckText{u"11-5-1NotSaveCheck-text"};
        static inline const TextByKey CopiedText{u"copy"};
    };
    static constexpr int LIMIT_WORD_LENGTH = 8; // of the takeover password, exactly

    enum SaveSoundType { IS_BGM_ON, BGM_VOL, SE_VOL, VOICE_VOL };
    Q_ENUM(SaveSoundType)

    // The sound as it was last confirmed: what is not saved goes back to it.
    struct SaveSoundData {
        bool IsBgmOn;
        int BgmVol, SeVol, VoiceVol;
        bool operator==(const SaveSoundData &) const = default;
    };

    using ScreenBase::ScreenBase;
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void SoundValueChanged(double value, int soundType);
    Q_INVOKABLE void SetPushNotification(bool on);
    Q_INVOKABLE void PlaySeSample();
    Q_INVOKABLE void PlayVoiceSample();
    Q_INVOKABLE void SelectField();

    Q_INVOKABLE void BackToMainScreen();
    Q_INVOKABLE void CopyIDToClipboard();
    Q_INVOKABLE void PasswordSetting(const QString &typed);
    Q_INVOKABLE void ShouOSSetting();
    Q_INVOKABLE void ResetSettings();
    Q_INVOKABLE void SaveSettings();
    Q_INVOKABLE void DeleteAccount();

    static QString TakeoverID();
    static QString Password();
    static bool IsBgmOn();
    static int BgmVol();
    static int SeVol();
    static int VoiceVol();
    bool CheckChanges() const; // something is not saved yet

signals:
    void changed();
    void passwordChanged(); // alone: what she has begun to type must not go with every other change

protected:
    void OnDestroy() override;

private:
    static SaveSoundData CurrentSound();
    void InitAppSetitngs();
    void ResetSoundConfig();
    void PlaySound(const QString &cueSheet, const QString &cueName);
    void StopSound();
    void ReturnScreen();

    std::optional<SaveSoundData> saveSoundData; // none before the screen has been shown
    bool isPushNotificationOn = false;          // as the switch stands; it counts once it is saved
    bool savedPush = false;
    std::pair<QString, QString> playing; // the sample: sheet and cue
    TaskHandle leaving, sending;
};
} // namespace Drov
