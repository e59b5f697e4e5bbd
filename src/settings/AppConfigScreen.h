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
        static inline const TextByKey AccountDeleteText{
            u"11-5-1DeleteAccount-text", u"このアカウントを削除すると、\n再度ログインできなくなります。\nアカウントを削除しますか？"};
        static inline const TextByKey AccountDeleteSuccessText{u"11-5-1DeleteAccountSuccess-text",
                                                               u"アカウントを削除しました。\nタイトル画面へ戻ります。"};
        static inline const TextByKey AccountDeleteFailedText{
            u"11-5-1DeleteAccountFailed-text", u"アカウントを削除できませんでした。\n少し時間をおいて、もう一度お試しください。"};
        static inline const TextByKey TitleText{u"11-5-1Title-text", u"アプリ設定"};
        static inline const TextByKey DescriptionText{u"11-5-1Description-text",
                                                      u"BGMや音声の音量調整、\n機種変更に必要なパスワードの設定ができます。"};
        static inline const TextByKey TakeoverIDText{u"11-5-1TakeoverID-text", u"引き継ぎID："};
        static inline const TextByKey PasswordText{u"11-5-1Password-text", u"パスワード："};
        static inline const TextByKey BGMPlaybackText{u"11-5-1BGMPlayback-text", u"BGM再生"};
        static inline const TextByKey BGMVolumeText{u"11-5-1BGMVolume-text", u"BGM音量"};
        static inline const TextByKey SEVolumeText{u"11-5-1SEVolume-text", u"SE音量"};
        static inline const TextByKey VoiceVolumeText{u"11-5-1VoiceVolume-text", u"Voice音量"};
        static inline const TextByKey PushNotificationText{u"11-5-1PushNotification-text", u"Push通知（お知らせ）"};
        static inline const TextByKey PasswordSetText{u"11-5-1PasswordSet-text", u"引き継ぎパスワードを設定しました。"};
        static inline const TextByKey PasswordErrorText{u"11-5-1PasswordError-text", u"引き継ぎパスワードは8文字にしてください。"};
        static inline const TextByKey ResetConfigText{u"11-5-1ResetConfig-text", u"初期設定に戻しますがよろしいですか？"};
        static inline const TextByKey SaveConfigText{u"11-5-1SaveConfig-text", u"内容を保存しました。"};
        static inline const TextByKey NotSaveCheckText{u"11-5-1NotSaveCheck-text", u"「内容を保存」していませんが戻りますか？"};
        static inline const TextByKey NoPasswordText{u"11-5-1NoPassword-text", u"未設定"};
        static inline const TextByKey PasswordButtonText{u"11-5-1PasswordButton-text", u"設定する"};
        static inline const TextByKey DeviceSettingsText{u"11-5-1DeviceSettingsButton-text", u"位置情報を設定する"};
        static inline const TextByKey ResetButtonText{u"11-5-1ResetButton-text", u"初期設定に戻す"};
        static inline const TextByKey SaveButtonText{u"11-5-1SaveButton-text", u"内容を保存"};
        static inline const TextByKey DeleteButtonText{u"11-5-1DeleteButton-text", u"アカウントを削除"};
        static inline const TextByKey CopiedText{u"copy", u"コピーしました"};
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
