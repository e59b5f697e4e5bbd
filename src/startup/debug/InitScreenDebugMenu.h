#pragma once
// Stands before the title for those who build the game: which server, which user, what to fetch anew, where to begin. Some
// choices stay, others hold for the next start only.
#include "shell/screens/UIBase.h"

#include <QImage>
#include <QVariantMap>

namespace Drov {
class InitScreenDebugMenu : public Drov::UIBase, public Instanced<InitScreenDebugMenu> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList controls READ Controls CONSTANT) // name, label, kind, options
    Q_PROPERTY(QVariantMap values MEMBER values NOTIFY changed)
    Q_PROPERTY(QVariantList actions READ Actions CONSTANT) // name, label
    Q_PROPERTY(QString versionInfoText MEMBER versionInfoText NOTIFY changed)
public:
    static inline const QString Template = QStringLiteral("InitScreenDebugMenu");
    static inline QString TakeoverPassword = QStringLiteral("40917356"); // a setting: what her account can be taken over with
    static inline QString GamePage;                                      // a setting: the address in a shared text

    explicit InitScreenDebugMenu(QQuickItem *parent = nullptr) : UIBase(parent), Instanced(this) {}
    // Puts it before the title whenever the debug tools are on.
    static void PlugIn();

    using UIBase::Hide;
    using UIBase::Show;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Set(const QString &name, const QVariant &value);
    Q_INVOKABLE void Act(const QString &name);

    static QVariantList Controls();
    static QVariantList Actions();

signals:
    void changed();

private:
    void UpdateVersionInfo();
    void StartGameButtonPressed();
    Task SwitchUser(QString userCode);
    void OverwriteVersions();
    void OnAdTestButtonPressed();
    static QVector<QImage> PickImages();
    static Task BeforeEntry();
    static void ClearAllDebugFlags();
    QString Text(const char *name) const { return values[QLatin1StringView(name)].toString().trimmed(); }

    QVariantMap values;
    QString versionInfoText;
    Ref<ScreenBase> adSdkTest; // above the menu while it is open
    static inline bool gameStartedFromDebugMenu = false;
};
} // namespace Drov
