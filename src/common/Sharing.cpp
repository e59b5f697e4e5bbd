// Pictures in from the gallery and out to other apps.
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/services/Device.h"

#include <QBuffer>
#include <QImageReader>

namespace Drov::Etc {
using namespace Qt::StringLiterals;
using Enums::ImagePickerStatus;
using Enums::SocialShareResult;
using Enums::SocialType;

static constexpr int LargestPicture = 1024;

// Scales while decoding, so that a huge photo never lies in memory whole.
static QImage LoadPicture(const QString &file)
{
    // The reader only opens the header at first, so the size is known before any pixel is decoded.
    QImageReader reader(file);
    reader.setAutoTransform(true);
    const QSize size = reader.size();
    // Only a longer side above 1024 is scaled: 4000 x 3000 becomes 1024 x 768. A strip of 20000 x
    // 10 would come to 1024 x 0, hence at least one pixel each way. An unreadable file has the
    // size -1 x -1, is not scaled and gives a null picture from read.
    if (qMax(size.width(), size.height()) > LargestPicture)
        reader.setScaledSize(size.scaled(LargestPicture, LargestPicture, Qt::KeepAspectRatio).expandedTo({1, 1}));
    return reader.read();
}

void PickImage(std::function<void(QImage, ImagePickerStatus)> callback)
{
    auto &gallery = *Device::Get().Gallery;
    // A gallery in use is not asked a second time; the caller gets its answer before this function
    // returns.
    if (gallery.Busy()) return callback({}, ImagePickerStatus::CannotAccess);
    gallery.Pick(u"image/*"_s, [callback](Outcome outcome, const QString &file) {
        if (outcome == Outcome::Refused) return callback({}, ImagePickerStatus::CannotAccess);
        if (outcome == Outcome::Cancelled) return callback({}, ImagePickerStatus::UserCancelled);
        // A null picture stands for two failures alike: an outcome other than Done, and a file
        // that could not be decoded. Both end as Error.
        const QImage picture = outcome == Outcome::Done ? LoadPicture(file) : QImage();
        callback(picture, picture.isNull() ? ImagePickerStatus::Error : ImagePickerStatus::Ok);
    });
}

static QVector<SharingService::Attachment> Attachments(const QVector<QImage> &images, int limit)
{
    QVector<SharingService::Attachment> attachments;
    // first must not be asked for more than the list holds, hence the smaller number. With six
    // images and a limit of four, the files are Tavimore1.jpg to Tavimore4.jpg.
    for (const QImage &image : images.first(qMin<qsizetype>(images.size(), limit))) {
        SharingService::Attachment attachment{u"Tavimore%1.jpg"_s.arg(attachments.size() + 1), {}};
        // The buffer writes straight into the attachment's own bytes, so the attachment joins the
        // list only after the image is saved.
        QBuffer buffer(&attachment.Jpeg);
        buffer.open(QBuffer::WriteOnly);
        image.save(&buffer, "JPG", 90);
        attachments << attachment;
    }
    return attachments;
}

void ShareToSocial(const QString &text, const QVector<QImage> &images, SocialType type, std::function<void(bool, int)> onTooManyImages,
                   std::function<void(SocialShareResult)> callback)
{
    struct Channel {
        SharingService::Target target;
        int limit;
    };
    // Filled on the first call; the limits read then hold for all later ones.
    static const QHash<SocialType, Channel> channels{
        {SocialType::Twitter, {SharingService::Target::Twitter, GlobalVariables::TwitterImageLimit}},
        {SocialType::Facebook, {SharingService::Target::Facebook, GlobalVariables::FacebookImageLimit}},
        {SocialType::Mail, {SharingService::Target::Mail, GlobalVariables::MailImageLimit}},
        {SocialType::ShareSheet, {SharingService::Target::Sheet, GlobalVariables::ShareSheetImageLimit}}};
    if (!channels.contains(type)) return;
    auto &sharing = *Device::Get().Sharing;
    if (!sharing.Available(channels[type].target)) {
        if (!GlobalVariables::AllowSNSShareSheetFallback) {
            if (callback) callback(SocialShareResult::AppNotSetup);
            return;
        }
        // The type changes before the channel is looked up, so that the limit and the result below
        // are those of the share sheet.
        type = SocialType::ShareSheet;
    }
    const Channel channel = channels[type];
    // Called for every share, not just for too many images: five with a limit of four give true
    // and 4. Sharing goes on with the first four.
    if (onTooManyImages) onTooManyImages(images.size() > channel.limit, channel.limit);
    const auto opened = type == SocialType::ShareSheet ? SocialShareResult::FallbackShareSheetOpened : SocialShareResult::ShareScreenOpened;
    sharing.Share(channel.target, text, Attachments(images, channel.limit), [callback, opened](Outcome outcome) {
        if (callback) callback(outcome == Outcome::Cancelled ? SocialShareResult::Cancelled : opened);
    });
}

void OpenTwitter(const QString &accountName, std::function<void(bool)> callback)
{
    auto &device = Device::Get();
    // Takes the pattern by value, as replace changes it in place. The name is percent-encoded, so
    // "a b" goes in as "a%20b".
    const auto address = [&](QString pattern) {
        return pattern.replace(u"{0}"_s, QString::fromLatin1(QUrl::toPercentEncoding(accountName)));
    };
    // The app's link has a scheme of its own; it comes from the settings alone. An app without one counts as not there.
    const QUrl link(address(GlobalVariables::TwitterAppLink));
    // The order counts: the link is opened only if the app is there and the link is not empty. The
    // callback's true means the app, so it gets false even when the web page opens instead.
    const bool inApp = device.Sharing->Available(SharingService::Target::Twitter) && !link.isEmpty() && device.System->OpenAddress(link);
    if (!inApp && GlobalVariables::AllowSNSShareSheetFallback) OpenAddress(address(GlobalVariables::TwitterWebUrl));
    if (callback) callback(inApp);
}
} // namespace Drov::Etc
