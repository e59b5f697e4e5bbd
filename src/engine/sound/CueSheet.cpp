/*
 * Opens enciphered cue sheets and hands out their sounds by name. Open checks the head and reads
 * the index; the sounds stay enciphered in memory until Read is asked for a stretch of them.
 * CueSheets keeps weak pointers to open sheets under their short names, so Register and
 * RegisterFile give back the same sheet as long as somebody holds it, and open it anew afterwards.
 */
#include "engine/sound/CueSheet.h"

#include "engine/assets/Content.h"
#include "engine/assets/TextAsset.h"

#include <QFile>
#include <QtEndian>
#include <algorithm>
#include <sodium.h>

// File: "VCUE0001", 8 bytes of salt, then enciphered: "CUES", the number of cues, and for each the length of its name,
// the name, loop flag, milliseconds, offset and size; then the sounds. Numbers are 32 bits, little-endian.
static constexpr char Magic[] = "VCUE0001";
static constexpr qint64 HeadSize = 16;
static constexpr quint32 MostCues = 10000;

std::shared_ptr<const CueSheet> CueSheet::Open(const QByteArray &file, quint64 key)
{
    if (file.size() < HeadSize + 8 || !file.startsWith(Magic)) return nullptr;
    auto sheet = std::make_shared<CueSheet>();
    sheet->file = file;
    sheet->salt = file.mid(8, 8);
    sheet->key = key;
    return sheet->ReadIndex() ? sheet : nullptr;
}

QStringList CueSheet::CueNames() const
{
    QStringList names;
    for (const CueInfo &cue : cues) names << cue.Name;
    return names;
}

// The key stream is made of numbered blocks, so that any place of the file can be read on its own.
void CueSheet::Read(qint64 offset, qint64 size, char *out) const
{
    constexpr qint64 Block = 64;
    std::copy_n(file.constData() + offset, size, out);
    if (!key) return;
    unsigned char seed[24], stream[Block];
    // The seed is key, salt and block number, 8 bytes each, so the stream for one block depends on
    // no other block.
    qToLittleEndian(key, seed);
    std::copy_n(salt.constData(), 8, seed + 8);
    for (qint64 done = 0; done < size;) {
        const qint64 at = offset + done - HeadSize;
        qToLittleEndian(quint64(at / Block), seed + 16);
        crypto_generichash(stream, Block, seed, sizeof seed, nullptr, 0);
        // Offset 100 gives at = 84: block 1, byte 20. The first turn takes at most 44 bytes, and
        // the following ones start at a block's edge.
        const qint64 first = at % Block, count = std::min(Block - first, size - done);
        for (qint64 i = 0; i < count; ++i) out[done + i] ^= char(stream[first + i]);
        done += count;
    }
}

void CueSheet::Doubt() const { Content::Get().Doubt(TextAsset::PathOf(file)); }

bool CueSheet::ReadIndex()
{
    qint64 at = HeadSize;
    bool good = true;
    // After one failure good stays false and each further read gives nothing or 0, so the fields
    // need no checks of their own. The size is held against what is left before memory is taken
    // for it.
    const auto bytes = [&](qint64 size) {
        QByteArray read;
        good = good && size >= 0 && size <= file.size() - at;
        if (!good) return read;
        read.resize(size);
        Read(at, size, read.data());
        at += size;
        return read;
    };
    const auto number = [&] {
        const QByteArray read = bytes(4);
        return good ? qFromLittleEndian<quint32>(read.constData()) : 0;
    };
    // With a wrong key this word comes out garbled, and the sheet is refused.
    if (bytes(4) != "CUES") return false;
    const quint32 count = number();
    if (count > MostCues) return false;
    for (quint32 i = 0; i < count && good; ++i) {
        CueInfo cue;
        Part part;
        cue.Name = QString::fromUtf8(bytes(number()));
        cue.Loop = number();
        cue.Seconds = number() / 1000.0;
        part.offset = number();
        part.size = number();
        // Offset and size come from 32 bits and are added in 64, so the sum cannot wrap round.
        // Read relies on this range.
        good = good && part.offset >= HeadSize && part.offset + part.size <= file.size();
        parts.insert(cue.Name, part);
        cues.push_back(std::move(cue));
    }
    return good;
}

namespace CueSheets {
static QHash<QString, std::weak_ptr<const CueSheet>> &Registered()
{
    static QHash<QString, std::weak_ptr<const CueSheet>> sheets;
    return sheets;
}

static QString Key(QString name)
{
    name = name.mid(name.lastIndexOf(u'/') + 1);
    // "SDBGM/BGM.csq.bytes" has lost its folder and now loses .bytes, then .csq; the other order
    // would leave .csq on.
    for (const auto *ending : {".bytes", ".csq"})
        if (name.endsWith(QLatin1String(ending))) name.chop(int(qstrlen(ending)));
    return name;
}

std::shared_ptr<const CueSheet> Find(const QString &name) { return Registered().value(Key(name)).lock(); }

std::shared_ptr<const CueSheet> Register(const QString &name, const QByteArray &file, quint64 key)
{
    // A sheet still in use wins: file and key are not looked at.
    if (auto sheet = Find(name)) return sheet;
    auto sheet = CueSheet::Open(file, key);
    if (sheet)
        Registered().insert(Key(name), sheet);
    else
        Content::Get().Doubt(TextAsset::PathOf(file));
    return sheet;
}

std::shared_ptr<const CueSheet> RegisterFile(const QString &name, const QString &path, quint64 key)
{
    if (auto sheet = Find(name)) return sheet;
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? Register(name, file.readAll(), key) : nullptr;
}
} // namespace CueSheets
