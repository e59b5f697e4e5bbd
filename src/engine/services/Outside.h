#pragma once
// Other apps and services that the device leads to.
#include "engine/services/Answer.h"

#include <QMap>
#include <QString>
#include <QStringList>
#include <QVector>
#ifndef Q_MOC_RUN

class SharingService {
public:
    enum class Target { Twitter, Facebook, Mail, Sheet };
    struct Attachment {
        QString Name;
        QByteArray Jpeg;
    };
    virtual ~SharingService() = default;
    virtual bool Available(Target target) const = 0;
    virtual void Share(Target target, const QString &text, const QVector<Attachment> &pictures, std::function<void(Outcome)> done) = 0;
};

class SignInService {
public:
    virtual ~SignInService() = default;
    // `code` lets the server read what the scopes name. Refused: she signed in and did not allow that.
    virtual void SignIn(const QString &clientId, const QStringList &scopes, std::function<void(Outcome, QString code)> done) = 0;
    virtual void SignOut() = 0;
};

class ReviewService {
public:
    virtual ~ReviewService() = default;
    // The store's own question. Done tells nothing of what she answered, or whether she was asked at all.
    virtual void Ask(std::function<void(Outcome)> done) = 0;
};

// Which advertisement brought players who stay. Silent whatever becomes of it.
class AttributionService {
public:
    virtual ~AttributionService() = default;
    virtual void Start(const QString &developerKey, const QString &appId) = 0;
    virtual void Send(const QString &event, const QMap<QString, QString> &values) = 0;
    virtual void Log(const QString &tag, const QString &message) = 0; // only with `Debug`

    bool Debug = false;
    std::function<void(int status)> OnRequestResponse, OnInAppResponse; // to the start, and to each event
};

class CrashService {
public:
    virtual ~CrashService() = default;
    virtual void Progress(const QString &step) = 0; // what a crash from here on belongs to
};
#endif
