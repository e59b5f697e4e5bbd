#pragma once
// Leafs through what she has unwrapped, trophies or secrets, and saves a page to the phone's own album.
#include "common/TextByKey.h"
#include "memories/MemoryPanel.h"
#include "memories/keepsakes/KeepsakePage.h"

#include <QVariantMap>

namespace Drov {
class TrophyDetailManager : public Drov::MemoryPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant page READ Page NOTIFY pageChanged) // title, content, picture, secretText, reward, rewardIcon, date
    Q_PROPERTY(bool isSecret READ IsSecret NOTIFY pageChanged)
    Q_PROPERTY(int index MEMBER currentIndex NOTIFY pageChanged)
    Q_PROPERTY(int count READ Count NOTIFY pageChanged)
    Q_PROPERTY(bool saving READ IsSaving NOTIFY savingChanged)
    Q_PROPERTY(QString screenTitle READ ScreenTitle NOTIFY pageChanged)
public:
    static inline const QString TwoMemoryPhotoAccessDeniedCount = QStringLiteral("TwoMemoryPhotoAccessDeniedCount");

    struct TextHolder {
        static inline const TextByKey TwoMemorySecretsSaveToAlbumDoneText{u"10-3-2SaveDone-text"};
        static inline const TextByKey TwoMemoryTrophySaveToAlbumDoneText{u"10-4-2SaveDone-text"};
        static inline const TextByKey SaveFailedText{u"10-4-2SaveFailed-text"};
        static inline const TextByKey TwoMemoryAccessMessageText{u"10-4-2SaveAccess-text"};
        static inline const TextByKey TwoMemoryAccessMessageSecondText{u"10-4-2SaveAccessSecond-text"};
        static inline const TextByKey TwoMemoryNoSpaceMessageText{u"10-4-2SaveNoSpace-text"};
    };
    using MemoryPanel::MemoryPanel;

    // Opens at this trophy, or at this secret when the secrets lie below.
    TaskOf<bool> Load(int id) override;
    Q_INVOKABLE void Turn(int by);
    Q_INVOKABLE void SaveToGallery(QQuickItem *sheet); // as it shows

    bool IsSecret() const { return isSecret; }
    int Count() const { return int(pages.size()); }
    bool IsSaving() const { return saving.Running(); }
    QVariantMap Page() const;
    QString ScreenTitle() const;

signals:
    void pageChanged();
    void savingChanged();

private:
    TaskOf<QString> Save(QQuickItem *sheet); // what to tell her about it

    std::vector<KeepsakePage> pages;
    int currentIndex = 0;
    bool isSecret = true;
    TaskHandle saving;
};
} // namespace Drov
