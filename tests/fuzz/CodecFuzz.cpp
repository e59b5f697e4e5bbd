// Arbitrary bytes as a reply. What can be read must survive being written and read again.
#include "records/Codec.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Chat.h"
#include "records/endpoints/Home.h"

using namespace Api;

namespace {

void Expect(bool holds)
{
    // Traps rather than asserts, so it also stops the run in builds with NDEBUG.
    if (!holds) __builtin_trap();
}

template<class Record> void Check(const Record &record)
{
    // Packed bytes are compared, so a record needs no equality operator of its own.
    QByteArray pack = ToPack(record);
    Record again;
    Expect(FromPack(pack, again) && ToPack(again) == pack);
    Expect(FromJson(ToJson(record), again));
    if constexpr (!std::is_same_v<Record, UserLocationRequest>) Expect(ToPack(again) == pack); // JSON rounds a float
    DebugText(record);
    FullText(record);
}

template<class Record> void Read(QByteArrayView bytes)
{
    Record record;
    QString error;
    if (FromJson(bytes, record, &error))
        Check(record);
    else
        Expect(!error.isEmpty());
    if (FromPack(bytes, record)) Check(record);
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size)
{
    // The first byte picks the record, so empty input has nothing to pick with, and size - 1 would
    // wrap round.
    if (!size) return 0;
    QByteArrayView bytes(data + 1, qsizetype(size - 1));
    // A remainder of 4, as from a first byte of 9, reads no record and leaves the bytes to the
    // converters below.
    switch (*data % 5) {
    case 0:
        Read<ChatInfoResponse>(bytes);
        break;
    case 1:
        Read<UserInfoResponse>(bytes);
        break;
    case 2:
        Read<LoginbonusResponse>(bytes);
        break;
    case 3:
        Read<UserLocationRequest>(bytes);
        break;
    }
    QByteArray pack, json, again;
    // Compared with the first result, not with the input, which may write the same content in
    // another way.
    if (JsonToPack(bytes, pack)) Expect(PackToJson(pack, json) && JsonToPack(json, again) && again == pack);
    if (PackToJson(bytes, json)) Expect(JsonToPack(json, pack) && PackToJson(pack, again) && again == json);
    return 0;
}
