#pragma once
// The desktop's share screen: her mail program, her browser, or the clipboard. No address holds a picture, so that goes by
// the clipboard and she pastes it there.
#include "engine/services/Outside.h"
#include "engine/services/SystemPage.h"

#include <QVariantList>

class ShareSheet : public SystemPage {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(QVariantList pictures MEMBER pictures NOTIFY changed) // image sources of the first ones
    Q_PROPERTY(QVariantList ways MEMBER ways NOTIFY changed)         // name, label, sign, color
    Q_PROPERTY(QString trouble MEMBER trouble NOTIFY changed)        // why the last way did not open
public:
    using SystemPage::SystemPage;
    // All ways that the device has, or the one of `target`. The clipboard is always there.
    void Offer(SharingService::Target target, const QString &text, const QVector<SharingService::Attachment> &pictures);
    Q_INVOKABLE void Choose(const QString &way);
    bool Shared() const { return shared; }

signals:
    void changed();

private:
    void Copy() const;

    QString text, trouble;
    QByteArray first; // picture
    QVariantList pictures, ways;
    bool shared = false;
};
