#pragma once
// Tells the attribution service what tells good advertisements from others: that she came in, got through her first day
// and shared something. Silent whatever becomes of it.
#include "common/Enums.h"
#include "engine/core/Objects.h"

#include <QMap>

namespace Drov {
class AppsFlyerManager : public Manager, public Instanced<AppsFlyerManager> {
public:
    AppsFlyerManager() : Instanced(this) {}

    static inline QString DeveloperKey = QStringLiteral("velminaattributionkey"); // a setting

    void Init();
    void SendLoginEvent();
    void SendShareEvent(const QString &platform, const QString &description);
    void SendShareEvent(Enums::SocialType platform, const QString &description);
    void SendTutorialEvents(const QString &name, int id, bool success);

private:
    static void Send(const QString &event, const QMap<QString, QString> &values = {});
};
} // namespace Drov
