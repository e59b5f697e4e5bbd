/*
 * Turns packed bytes or a JSON reply into a shared document with its indexes built, and keeps two
 * generations of tables alive. A reply is first converted to packed bytes, so both sources pass
 * through the same Decode and its checks. Publish then swaps the result in; the two pointers have
 * no lock, which is why it belongs to the main thread.
 */
#include "masterdata/MasterDataDeserializer.h"
#include "records/Codec.h"

#include <QThreadPool>

namespace Drov {

namespace {
std::shared_ptr<const MasterData> published, before;
}

void MasterData::Publish()
{
    auto &[MASTER_TABLES] = *this;
    auto publish = [](auto &...tables) { (tables.Publish(), ...); };
    publish(MASTER_TABLES);
}

const MasterData &MasterDataDeserializer::Instance()
{
    static const MasterData none;
    return published ? *published : none;
}

std::shared_ptr<const MasterDocument> MasterDataDeserializer::Decode(const QByteArray &bytes, QString *error)
{
    auto document = std::make_shared<MasterDocument>();
    if (!FromPack(bytes, *document, error)) return nullptr;
    if (!document->data || !document->data->master) {
        if (error) *error = QStringLiteral("the document has no tables");
        return nullptr;
    }
    document->data->master->Publish();
    return document;
}

std::shared_ptr<const MasterDocument> MasterDataDeserializer::DecodeReply(QByteArrayView json, QString *error)
{
    QByteArray bytes;
    return JsonToPack(json, bytes, error) ? Decode(bytes, error) : nullptr;
}

void MasterDataDeserializer::Publish(std::shared_ptr<const AllMasterData> document)
{
    // Freeing thousands of rows would be felt in the frame.
    if (before) QThreadPool::globalInstance()->start([old = std::move(before)]() mutable { old.reset(); });
    // The current tables move back one place, so rows found in them outlive this swap. After
    // documents A, B and C, published is C, before is B, and A has been let go.
    before = published;
    // An aliasing pointer: it points at the tables inside but shares ownership of the whole
    // document.
    published = std::shared_ptr<const MasterData>(document, &*document->data->master);
}

bool MasterDataDeserializer::DeserializeAll(QByteArrayView json, QString *error)
{
    const auto document = DecodeReply(json, error);
    if (document) Publish(document);
    return document != nullptr;
}

} // namespace Drov
