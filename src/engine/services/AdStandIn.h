#pragma once
// Shows a page of its own in place of a film, and says so on it.
#include "engine/services/Ads.h"
#include "engine/services/Answer.h"

class AdStandIn : public AdService, public TaskHost {
public:
    enum class End { Rewarded, ClosedEarly, NotLoaded, NotShown, Expired };
    End Next = End::Rewarded;
    bool Silent = false;              // a film that is never there
    double LoadTime = .5, Length = 5; // seconds
    void Close() { closed = true; }   // she leaves before the end

    // What was asked of it.
    QString Placement;
    bool Test = false, Debug = false;
    Audience For;
    QStringList TestDevices;
    bool InEurope = false;
    std::optional<bool> Consent;

    bool IsSupported() const override { return true; }
    QString Version() const override { return QStringLiteral("stand-in"); }
    QString NetworkVersion(const QString &) const override { return {}; }
    void SetModes(bool test, bool debug) override;
    void SetAudience(const Audience &audience) override { For = audience; }
    void AddTestDevice(const QString &hashedId) override { TestDevices << hashedId; }
    void AskEUAccess(std::function<void(bool)> done) override;
    void SetConsent(bool given) override { Consent = given; }
    void FindCountry(std::function<void(QString)> done) override;
    void Create(const QString &placement, std::function<void(const Report &)> tell) override;
    void Preload(const Warning &) override;
    void Load(const Warning &warning) override;
    bool IsReady() const override { return ready; }
    void Show() override;

private:
    Task Film();
    void Tell(Step what, bool good = false, const QString &reason = {});

    std::function<void(const Report &)> tell;
    Warning warning;
    TaskHandle running;
    double there = -1; // real time at which one loaded ahead has come
    bool ready = false, closed = false;
};
