/*
 * Offers the ways to share a text with pictures and carries out the one chosen. Offer fills the
 * page once after it is made; Choose then opens an address, fills the clipboard or does both.
 * Success ends the sheet, which DesktopWindows::Share waits for, while failure leaves it open with
 * a message so that another way can be tried.
 */
#include "engine/services/ShareSheet.h"

#include "engine/services/Device.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QMimeData>

using namespace Qt::StringLiterals;
using Target = SharingService::Target;

namespace {
struct Way {
    QString name, label, sign, color;
    Target target;
    QString address; // the text follows, if there is a place for it
};

const QVector<Way> &Ways()
{
    static const QVector<Way> all{
        {u"mail"_s, u"Device-ShareMail-text"_s, u"✉"_s, u"#3478F6"_s, Target::Mail, u"mailto:?body="_s},
        {u"twitter"_s, u"Device-ShareTwitter-text"_s, u"t"_s, u"#1D9BF0"_s, Target::Twitter, u"https://twitter.com/intent/tweet?text="_s},
        {u"facebook"_s, u"Device-ShareFacebook-text"_s, u"f"_s, u"#3B5998"_s, Target::Facebook, u"https://www.facebook.com/"_s},
        {u"copy"_s, u"Device-ShareCopy-text"_s, u"❐"_s, u"#8E8E93"_s, Target::Sheet, {}},
    };
    return all;
}
} // namespace

void ShareSheet::Offer(Target target, const QString &words, const QVector<SharingService::Attachment> &attachments)
{
    text = words;
    for (const auto &picture : attachments.first(std::min<qsizetype>(3, attachments.size())))
        pictures << u"data:image/jpeg;base64,"_s + QString::fromLatin1(picture.Jpeg.toBase64());
    // The whole list is not kept: up to three pictures are previewed, and only this first one can
    // be copied.
    if (!attachments.isEmpty()) first = attachments.first().Jpeg;
    for (const Way &way : Ways()) {
        // Copying is offered for whatever target was asked for. Mail gives mail and copy; Sheet
        // gives all that are available.
        const bool wanted = way.target == Target::Sheet || target == Target::Sheet || target == way.target;
        if (wanted && Device::Get().Sharing->Available(way.target))
            ways << QVariantMap{{u"name"_s, way.name}, {u"label"_s, Say(way.label)}, {u"sign"_s, way.sign}, {u"color"_s, way.color}};
    }
    emit changed();
}

void ShareSheet::Copy() const
{
    auto *data = new QMimeData;
    if (!first.isEmpty()) data->setImageData(QImage::fromData(first));
    if (!text.isEmpty()) data->setText(text);
    // The clipboard takes ownership of the data, so it is not deleted here.
    QGuiApplication::clipboard()->setMimeData(data);
}

void ShareSheet::Choose(const QString &name)
{
    const auto way = std::ranges::find(Ways(), name, &Way::name);
    if (ended || way == Ways().end()) return;
    // What the address does not take is ready to be pasted.
    const bool takesText = way->address.endsWith(u'=');
    if (!first.isEmpty() || !takesText) Copy();
    // Encoded so that signs of the text cannot cut the address short: "a&b" becomes "a%26b".
    // Strict mode then keeps the encoding as it is.
    const QString address = takesText ? way->address + QString::fromLatin1(QUrl::toPercentEncoding(text)) : way->address;
    // Copying has no address, so it skips the opening and counts as shared.
    if (!address.isEmpty() && !Device::Get().System->OpenAddress(QUrl(address, QUrl::StrictMode))) {
        trouble = Say(u"Device-ShareFailed-text"_s);
        emit changed();
        return;
    }
    shared = ended = true;
}

#include "moc_ShareSheet.cpp"
