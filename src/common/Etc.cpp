/*
 * Turns keys into finished texts, shortens numbers, sizes Qt Quick items and hands a few requests
 * to the device's System service. A text passes through fixed stages: lookup, line breaks,
 * spacing, marking, tag values and last the debug prefix. Where a function has a short form, that
 * form only prepares arguments for the full one, so each rule stands in one place. The web check
 * likewise stands before every address that OpenAddress hands on.
 */
#include "common/Etc.h"
#include "common/Coloured.h"
#include "common/GlobalVariables.h"
#include "common/Localization.h"
#include "engine/services/Device.h"

#include <QCryptographicHash>
#include <QQuickItem>

namespace Drov::Etc {
using namespace Qt::StringLiterals;

QString FillTextByKey(const QString &key, QString &text, bool autoDetectNewLine, bool addSpaceBetweenText, const QString &dynamicValueTag1,
                      const QString &dynamicValue1, const QString &dynamicValueTag2, const QString &dynamicValue2)
{
    using Localization::LocalizationManager;
    // A missing key comes back as the placeholder sentence, not as an empty text, so the
    // comparison below must use the same constant as GetInitializeValue.
    const QString found = LocalizationManager::GetInitializeValue(key);
    const bool known = found != GlobalVariables::TextNotFoundPlacementText;
    // A default from the caller survives an unknown key, and then line breaks and spacing are not
    // applied to it; marking, tags and the debug prefix still are.
    if (known || text.isEmpty()) {
        text = known ? found : LocalizationManager::GetBuiltInValue(key);
        // Turns a written-out backslash and n, and three spellings of the HTML break, into real
        // line feeds.
        if (autoDetectNewLine)
            for (const auto &mark : {"\\n"_L1, "<br>"_L1, "<br />"_L1, "<br/>"_L1}) text.replace(mark, "\n"_L1);
        if (addSpaceBetweenText) {
            QString spaced;
            for (const QChar c : std::as_const(text)) {
                spaced += c;
                // Surrogate pairs must stay together, so no space follows the first half. "AB"
                // grows to "A B " and the trim below leaves "A B".
                if (!c.isHighSurrogate()) spaced += u' ';
            }
            text = spaced.trimmed();
        }
    }
    text = Coloured::Marked(text); // before anything is put into it
    // A null value leaves its tag standing, while an empty one that is not null removes it. The
    // second tag is looked for after the first is filled in, so it is also replaced inside
    // dynamicValue1.
    if (!dynamicValueTag1.isEmpty() && !dynamicValue1.isNull()) text.replace(dynamicValueTag1, dynamicValue1);
    if (!dynamicValueTag2.isEmpty() && !dynamicValue2.isNull()) text.replace(dynamicValueTag2, dynamicValue2);
    // Tells whether the current table had the key; a text taken from the built-in table still gets
    // the error prefix.
    if (GlobalVariables::LocalizedTextDebugOn)
        text.prepend(known ? GlobalVariables::LocalizedTextDebugOkPrefix : GlobalVariables::LocalizedTextDebugErrorPrefix);
    return text;
}

QString FillTextByKey(const QString &key, const QString &defaultText, bool autoDetectNewLine, bool addSpaceBetweenText,
                      const QString &dynamicValueTag1, const QString &dynamicValue1, const QString &dynamicValueTag2,
                      const QString &dynamicValue2)
{
    // The other form writes into its argument, so it gets a copy and the caller's default stays as
    // it was.
    QString text = defaultText;
    return FillTextByKey(key, text, autoDetectNewLine, addSpaceBetweenText, dynamicValueTag1, dynamicValue1, dynamicValueTag2,
                         dynamicValue2);
}

// The limits differ: here 100 already becomes "99+", while below 200 is still written out and only
// 201 becomes "200+".
QString NumberTo99Plus(int number) { return number < 100 ? QString::number(number) : u"99+"_s; }
QString NumberTo200Plus(int number) { return number <= 200 ? QString::number(number) : u"200+"_s; }
QString NumberTo9999Plus(int number) { return number < 10000 ? QString::number(number) : u"9999+"_s; }

QString Md5Sum(const QByteArray &bytes) { return QString::fromLatin1(QCryptographicHash::hash(bytes, QCryptographicHash::Md5).toHex()); }

// Shifts the instant itself by nine hours, so 0 reads as 1970-01-01 09:00. Use the result for its
// calendar fields only; turning it back into seconds gives a value 32400 too high.
QDateTime UnixTimeStampToJpDateTimeObj(qint64 seconds) { return QDateTime::fromSecsSinceEpoch(seconds + 9 * 3600, Qt::UTC); }

void AdjustSizeOfUI(QQuickItem *item, double width, double height)
{
    if (item) item->setSize({width, height});
}

// The item's present size is the room here, so padding adds up over calls: a square picture of 100
// with padding 0.1 becomes 90, then 81.
QSizeF SizeToParent(QQuickItem *image, double padding) { return SizeToParent(image, padding, image); }

QSizeF SizeToParent(QQuickItem *image, double padding, QQuickItem *reference)
{
    if (!image) return {};
    const QSizeF texture(image->implicitWidth(), image->implicitHeight());
    // Without an implicit size there is no shape to keep, so the item collapses, even when no
    // reference was given.
    if (texture.isEmpty()) {
        image->setSize({0, 0});
    } else if (reference) {
        QSizeF room = reference->size();
        // The remainder of a negative angle is negative in C++, so a full turn is added: -90
        // becomes 270. At a quarter turn the item's width lies along the reference's height, hence
        // the swapped room.
        const int turned = ((qRound(image->rotation()) % 360) + 360) % 360;
        if (turned == 90 || turned == 270) room.transpose();
        // Padding is a share of the room, not pixels. A 200 by 100 picture in a 100 by 100 room
        // with padding 0.1 becomes 90 by 45.
        image->setSize(texture.scaled(room * (1 - padding), Qt::KeepAspectRatio));
    }
    return image->size();
}

void ApplySafeArea(QQuickItem *canvas, QQuickItem *item, const QRectF &safeArea)
{
    // An empty canvas has to be turned away before the divisions below; the item then keeps its
    // place and size.
    if (!item || !item->parentItem() || !canvas || canvas->size().isEmpty()) return;
    const QSizeF room = item->parentItem()->size();
    // Scale from canvas to parent: with a canvas 1000 wide and a parent 500 wide, a safe area at
    // 100 with width 800 puts the item at 50 with width 400.
    const double x = room.width() / canvas->width(), y = room.height() / canvas->height();
    item->setPosition({safeArea.x() * x, safeArea.y() * y});
    item->setSize({safeArea.width() * x, safeArea.height() * y});
}

void ShowOSSettingDialog() { Device::Get().System->OpenAppSettings(); }

// A little is kept back, since the system never gives away its last bytes.
double GetFreeSpace() { return Device::Get().System->FreeMegabytes() * 0.97; }

bool IsWebAddress(const QString &address)
{
    const QUrl url(address, QUrl::StrictMode);
    // QUrl lowers the case of the scheme, so capital letters in it make no difference. An address
    // without a scheme has no host and fails.
    return url.isValid() && !url.host().isEmpty() && (url.scheme() == "https"_L1 || url.scheme() == "http"_L1);
}

bool OpenAddress(const QString &address)
{
    if (!IsWebAddress(address)) {
        qWarning("An address that is not of the web was not opened.");
        return false;
    }
    // Parsed in the same strict mode as in the check, so what is opened is what was tested.
    return Device::Get().System->OpenAddress(QUrl(address, QUrl::StrictMode));
}
} // namespace Drov::Etc

QString StringEx::HanToZenNum(const QString &text)
{
    QString wide = text;
    for (QChar &c : wide)
        if (c >= u'0' && c <= u'9') c = QChar(c.unicode() + 0xFEE0);
    return wide;
}
