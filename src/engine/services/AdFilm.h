#pragma once
// What the desktop shows in place of a film for a reward.
#include "engine/services/Ads.h"
#include "engine/services/SystemPage.h"

class AdFilm : public SystemPage {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList warning MEMBER warning NOTIFY changed) // title, text, leave, stay
    Q_PROPERTY(int seconds MEMBER seconds NOTIFY changed)         // still to go
    Q_PROPERTY(bool asking MEMBER asking NOTIFY changed)          // whether she really wants to leave; the film waits
public:
    using SystemPage::SystemPage;
    static AdFilm *Open(const AdService::Warning &warning); // none where nothing can be shown

    void SetSeconds(int left);
    bool IsAsking() const { return asking; }
    Q_INVOKABLE void Ask(bool on);

signals:
    void changed();

protected:
    void GoBack() override { Ask(!asking); }

private:
    QStringList warning;
    int seconds = 0;
    bool asking = false;
};
