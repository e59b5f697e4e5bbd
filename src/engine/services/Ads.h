#pragma once
// Films that she watches for a reward, served by one of several networks. One is loaded, then shown; it covers the game,
// which is paused meanwhile.
#include <QDate>
#include <QString>
#ifndef Q_MOC_RUN
#include <functional>
#include <optional>

class AdService {
public:
    enum class Step { LoadStarted, LoadResult, Received, FailedToLoad, FailedToShow, Opened, Completed, Closed, Expired };
    struct Report {
        Step What;
        QString Network;
        bool Good = false; // LoadResult: it has a film; Closed: she tapped on what it showed
        QString Reason;    // of a failure
    };
    struct Warning { // for who wants to leave early
        QString Title, Text, Leave, Stay;
    };
    enum class Gender { Unknown, Male, Female };
    enum class Known { Unknown, True, False };
    struct Audience {
        Gender Sex = Gender::Unknown;
        QDate Birthday;
        Known ChildDirected = Known::Unknown;
        std::optional<bool> UnderAgeOfConsent; // none: nothing is said about it
    };

    virtual ~AdService() = default;
    virtual bool IsSupported() const = 0;
    virtual QString Version() const = 0;
    virtual QString NetworkVersion(const QString &network) const = 0; // empty: not built in
    virtual void SetModes(bool test, bool debug) = 0;
    virtual void SetAudience(const Audience &audience) = 0;
    virtual void AddTestDevice(const QString &hashedId) = 0;
    virtual void AskEUAccess(std::function<void(bool)> done) = 0; // whether her data is protected by the European rules
    virtual void SetConsent(bool given) = 0;
    virtual void FindCountry(std::function<void(QString code)> done) = 0;

    // A new film takes the place of the last, which reports nothing more.
    virtual void Create(const QString &placement, std::function<void(const Report &)> tell) = 0;
    virtual void Preload(const Warning &warning) = 0; // a hint; reports nothing
    virtual void Load(const Warning &warning) = 0;
    virtual bool IsReady() const = 0;
    virtual void Show() = 0;
};
#endif
