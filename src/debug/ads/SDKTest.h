/*
 * Gives a template the values and buttons of the ad test page. The properties that can change
 * share one signal, so a method that alters a shown value has to emit changed afterwards. The
 * inherited blk says which page is open; the back button goes to the title page first and leaves
 * the screen only from there.
 */
#pragma once
// Loads and shows films by hand and tells everything that their service reports.
#include "debug/DebugScreen.h"
#include "shell/ads/SDKSettings.h"

namespace Drov {
class SDKTest : public Drov::DebugScreen, public SDKSettings {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int page READ Page NOTIFY changed) // a Block
    Q_PROPERTY(QString placementID MEMBER placementID NOTIFY changed)
    Q_PROPERTY(bool testMode MEMBER testMode NOTIFY changed)
    Q_PROPERTY(bool debugMode MEMBER debugMode NOTIFY changed)
    Q_PROPERTY(QString version READ Version NOTIFY changed)
    Q_PROPERTY(QString modes READ Modes NOTIFY changed)
    Q_PROPERTY(QStringList messages MEMBER messages NOTIFY changed) // the newest first
    Q_PROPERTY(QStringList infos READ Infos NOTIFY changed)
public:
    static constexpr int MostMessages = 200;
    using DebugScreen::DebugScreen;
    void OnAndroidBackButtonPressed() override { blk == Block::Title ? Leave() : Back(); }

    void SoftStart();
    Q_INVOKABLE void OpenAd1() { Open(Block::Ad1); }
    Q_INVOKABLE void OpenAd2() { Open(Block::Ad2); }
    Q_INVOKABLE void OpenInfo();
    Q_INVOKABLE void Back();
    Q_INVOKABLE void Load(); // page Ad1
    Q_INVOKABLE void Show();
    Q_INVOKABLE void LoadAndShow(); // page Ad2

    int Page() const { return int(blk); }
    // With app version 1.2 and SDK version 3.4 this reads "APP 1.2 / SDK 3.4".
    QString Version() const { return QStringLiteral("APP ") + appVersion + QStringLiteral(" / SDK ") + sdkVersion; }
    QString Modes() const;
    // Put together on each read, since the country code arrives later than the rest; until then
    // its line ends after the colon.
    QStringList Infos() const { return infos + QStringList(QStringLiteral("Country Code：") + countryCode); }

signals:
    void changed();

protected:
    void OnStart() override { SoftStart(); }
    void OnDestroy() override;

private:
    void Open(Block page);
    void StartLoading();
    void Log(const QString &message);
    void Heard(const AdService::Report &report);

    QString sdkVersion, appVersion, countryCode;
    QStringList messages, infos;
};
} // namespace Drov
