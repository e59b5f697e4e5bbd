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
        static inline const TextByKey Title{u"11-2-3OfferRate-text", u"提供割合"};
        static inline const TextByKey Note{u"11-2-3OfferRateNote-text",
                                           u"はじめにレア度、次に品物が決まります。\nもう持っている品は、代わりの品になります。"};
        static inline const TextByKey DrawText{u"11-2-3OfferRateDraw-text", u"{0}個め"},
            DrawsText{u"11-2-3OfferRateDraws-text", u"{0}〜{1}個め"};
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
