#pragma once
// How likely is what: plain numbers, nothing hidden.
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

#include <QVariantList>

namespace Drov {
class StoreGiftOfferDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList draws READ Draws NOTIFY shown)       // icons, rates by rarity, which of its draws
    Q_PROPERTY(QVariantList rarities READ Rarities NOTIFY shown) // number, title, things with their rate
public:
    static inline const QString Template = QStringLiteral("StoreGiftOfferDialog");

    struct TextHolder {
        static inline const TextByKey Title{u"11-2-3OfferRate-text"};
        static inline const TextByKey Note{u"11-2-3OfferRateNote-text"};
        static inline const TextByKey DrawText{u"11-2-3OfferRateDraw-text"}, DrawsText{u"11-2-3OfferRateDraws-text"};
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Close() { Hide(); }

    QVariantList Draws() const { return draws; }
    QVariantList Rarities() const { return rarities; }

signals:
    void shown();

private:
    QVariantList draws, rarities;
};
} // namespace Drov
