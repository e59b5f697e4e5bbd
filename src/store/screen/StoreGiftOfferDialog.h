#pragma once
// How likely is what: plain numbers, nothing hidden.
#include "shell/dialogs/UIBase.h"

#include <QVariantList>

namespace Drov {
class StoreGiftOfferDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList draws READ Draws NOTIFY shown)       // icons, rates by rarity, which of its draws
    Q_PROPERTY(QVariantList rarities READ Rarities NOTIFY shown) // number, title, things with their rate
    Q_PROPERTY(QString title READ Title NOTIFY shown)
    Q_PROPERTY(QString note READ Note NOTIFY shown)
    Q_PROPERTY(QString closeText READ CloseText NOTIFY shown)
public:
    static inline const QString Template = QStringLiteral("StoreGiftOfferDialog");

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Close() { Hide(); }

    QVariantList Draws() const { return draws; }
    QVariantList Rarities() const { return rarities; }
    static QString Title();
    static QString Note();
    static QString CloseText();

signals:
    void shown();

private:
    QVariantList draws, rarities;
};
} // namespace Drov
