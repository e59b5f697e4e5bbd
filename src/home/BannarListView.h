#pragma once
// The carousel of the home screen. The template turns it; this loads the pictures, keeps the time and answers taps.
#include "engine/core/Objects.h"
#include "home/BannerData.h"

#include <QVariantList>

class HttpCall;

namespace Drov {
class BannarListView : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList panels READ Panels NOTIFY panelsChanged) // pictures; two banners stand twice, to turn endlessly
    Q_PROPERTY(int dots READ Dots NOTIFY panelsChanged)
    Q_PROPERTY(bool pressed MEMBER pressed)
public:
    static constexpr double AUTO_FEEDING_TIME = 6;

    explicit BannarListView(QQuickItem *parent = nullptr) : GameItem(parent) { SetUpdating(true); }

    Task Init(std::vector<BannerData> rows);
    Q_INVOKABLE void onClickBanner(int panel);

    QVariantList Panels() const;
    int Dots() const { return int(dataList.size()); }
    void OnUpdate() override;

signals:
    void panelsChanged();
    void goToNextBannar();

private:
    struct Banner {
        BannerData data;
        QString picture; // source of an Image; empty: none
    };
    // The picture of a finished download, also kept for the next time.
    QString Keep(const HttpCall &call, const QString &cacheName);

    std::vector<Banner> dataList;
    double feedTimer = 0;
    bool pressed = false;
};
} // namespace Drov
