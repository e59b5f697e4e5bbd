#pragma once
// Decodes the master document and publishes its tables to everyone. A document that does not decode, or has no
// tables, is none: the tables of before stay.
#include "masterdata/MasterData.h"
#include <QByteArray>
#include <memory>

namespace Drov {

class MasterDataDeserializer {
public:
    using MasterData = Drov::MasterData;
    using Data = MasterDocumentBody;
    using AllMasterData = MasterDocument;

    // The published tables; all of them empty until a document was published. Rows found in them stay readable
    // over one replacement, not longer: look them up again for each screen.
    static const MasterData &Instance();

    // From the bytes kept on the device (MessagePack), and from the text of a "/master/list" reply. On any thread.
    static std::shared_ptr<const AllMasterData> Decode(const QByteArray &bytes, QString *error = nullptr);
    static std::shared_ptr<const AllMasterData> DecodeReply(QByteArrayView json, QString *error = nullptr);
    // On the main thread only, where everyone reads.
    static void Publish(std::shared_ptr<const AllMasterData> document);

    // Both at once for a reply.
    static bool DeserializeAll(QByteArrayView json, QString *error = nullptr);
};

} // namespace Drov
