#pragma once
// Her leave to read her calendar: a sign-in outside of the game brings a code with which the server may ask for it.
#include "engine/core/Objects.h"

#include <QStringList>
#ifndef Q_MOC_RUN
#include <functional>

namespace Drov {
class GoogleOAuthManager : public Manager, public Instanced<GoogleOAuthManager> {
public:
    using StatusAction = std::function<void(bool signedIn, const QString &serverAuthCode)>;
    // To see her appointments, not to change them.
    static inline const QStringList Scopes{QStringLiteral("https://www.googleapis.com/auth/calendar.events.readonly")};

    GoogleOAuthManager() : Instanced(this) {}

    void Init(); // chooses who the game is for the service, by the build's branch; once is enough
    void LoginForServerAuthCode(StatusAction action);
    void Logout(); // also ends a sign-in that still waits for her

private:
    QString clientId;
    bool apiInited = false;
};
} // namespace Drov
#endif
