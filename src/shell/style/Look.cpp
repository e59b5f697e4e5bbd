/*
 * Publishes the current mode to QML, hands out addresses of soft shadows and sets the default
 * font. The mode is compared on each update, and modeChanged goes out only when it differs. A
 * shadow takes two steps: shadow() writes radius, blur and tint into an image address, and the
 * provider that create() registers reads them back and draws the picture.
 */
#include "shell/style/Look.h"

#include "common/Him.h"
#include "engine/assets/Packaged.h"
#include "net/PlayerDataManager.h"

#include <QFontDatabase>
#include <QGuiApplication>
#include <QPainter>
#include <QQuickImageProvider>

// Three box blurs look like a gaussian one and cost nothing at this size.
static void Blur(std::vector<int> &line, int reach)
{
    // A running sum: each step adds the value that enters the window and takes off the one that
    // leaves it, so the cost does not grow with reach. Places outside the line count as 0. With
    // reach 1, one pass turns 0, 9, 0 into 3, 3, 3.
    const int n = int(line.size()), width = 2 * reach + 1;
    std::vector<int> out(line.size());
    for (int pass = 0; pass < 3; ++pass) {
        int sum = 0;
        for (int i = -reach; i < n; ++i) {
            if (i + reach < n) sum += line[size_t(i + reach)];
            if (i - reach - 1 >= 0) sum -= line[size_t(i - reach - 1)];
            if (i >= 0) out[size_t(i)] = sum / width;
        }
        line.swap(out);
    }
}

static QImage DrawShadow(int radius, int blur, QColor color)
{
    // Two corners, the margin on both sides and 2 pixels of straight edge to stretch. Radius 10
    // and blur 6 give 34, with a shape 22 wide inside it.
    const int size = 2 * (radius + blur) + 2;
    QImage shape(size, size, QImage::Format_Alpha8);
    shape.fill(0);
    QPainter painter(&shape);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(Qt::black);
    painter.drawRoundedRect(QRect(blur, blur, size - 2 * blur, size - 2 * blur), radius, radius);
    painter.end();

    // Three passes spread three times the reach. From a blur of 3 on that stays within the margin:
    // blur 20 gives reach 6 and spreads 18.
    const int reach = std::max(1, blur / 3);
    std::vector<int> line(static_cast<size_t>(size));
    for (int y = 0; y < size; ++y) {
        // Eight extra bits keep the fractions that the whole-number divisions in Blur would
        // otherwise drop.
        for (int x = 0; x < size; ++x) line[size_t(x)] = shape.constScanLine(y)[x] << 8;
        Blur(line, reach);
        for (int x = 0; x < size; ++x) shape.scanLine(y)[x] = uchar(line[size_t(x)] >> 8);
    }
    QImage shadow(size, size, QImage::Format_ARGB32_Premultiplied);
    // The columns start from the rows already blurred; the two directions together make the blur
    // round.
    for (int x = 0; x < size; ++x) {
        for (int y = 0; y < size; ++y) line[size_t(y)] = shape.constScanLine(y)[x] << 8;
        Blur(line, reach);
        for (int y = 0; y < size; ++y)
            reinterpret_cast<QRgb *>(shadow.scanLine(y))[x] =
                qPremultiply(qRgba(color.red(), color.green(), color.blue(), line[size_t(y)] >> 8));
    }
    return shadow;
}

class ShadowProvider : public QQuickImageProvider {
public:
    ShadowProvider() : QQuickImageProvider(Image) {}
    QImage requestImage(const QString &id, QSize *size, const QSize &) override
    {
        const QStringList numbers = id.split('/');
        // The limits keep the picture at 602 pixels a side or less. A missing or unreadable number
        // counts as 0, which makes the blur 1.
        const QImage image = DrawShadow(std::clamp(numbers.value(0).toInt(), 0, 200), std::clamp(numbers.value(1).toInt(), 1, 100),
                                        numbers.value(2) == u"dark" ? QColor(0, 0, 0) : QColor(91, 58, 64));
        *size = image.size();
        return image;
    }
};

Look::Look()
{
    // The first update is run by hand, so that mode is filled before QML reads it.
    SetUpdating(true);
    OnUpdate();
}

// He changes with the login, the selection, a switch and a takeover, his mood with time: all of them are seen here.
void Look::OnUpdate()
{
    const auto *player = Drov::PlayerDataManager::Instance();
    const int chosen = Drov::PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    // An id of 0 or less means nobody is chosen, and Guest stands in. Without a player the mood
    // counts as not ill.
    const QString now = Drov::Him::Of(chosen > 0 ? chosen : Guest).Look(player && player->IsOnIllBoy.Get());
    if (now == mode) return;
    mode = now;
    emit modeChanged();
}

Look *Look::create(QQmlEngine *engine, QJSEngine *)
{
    // The engine takes ownership of the provider. Its name must match the one in the addresses
    // that shadow() builds.
    engine->addImageProvider(QStringLiteral("shadow"), new ShadowProvider);
    return new Look;
}

QString Look::shadow(int radius, int blur, bool dark) const
{
    return QStringLiteral("image://shadow/%1/%2/%3").arg(radius).arg(blur).arg(QLatin1String(dark ? "dark" : "warm"));
}

void Look::LoadFonts()
{
    for (const char *weight : {"500Medium", "700Bold", "900Black"}) {
        const QString file = Packaged::Path(QStringLiteral("fonts/ZenMaruGothic_%1.ttf").arg(QLatin1String(weight)));
        if (QFontDatabase::addApplicationFont(file) < 0) qWarning("No letters in %s", qPrintable(file));
    }
    QFont font;
    font.setFamilies({QStringLiteral("Zen Maru Gothic"), QStringLiteral("Noto Color Emoji"), QStringLiteral("Noto Sans CJK JP")});
    font.setWeight(QFont::Medium);
    QGuiApplication::setFont(font);
}

#include "moc_Look.cpp"
