#include "engine/storage/SavedRows.h"

#include <QFile>
#include <QtEndian>
#include <algorithm>

// The format is SQLite's own: sqlite.org/fileformat2.html. Every number here may be wrong.
namespace {
constexpr qint64 Page = SavedRow::PageSize;

struct Reader {
    const uchar *at, *end;
    bool good = true;

    qint64 Number()
    {
        quint64 value = 0;
        for (int i = 0; i < 9; ++i) {
            if (at >= end) return good = false;
            const uchar byte = *at++;
            if (i == 8) return qint64(value << 8 | byte);
            value = value << 7 | (byte & 0x7f);
            if (byte < 0x80) break;
        }
        return qint64(value);
    }
};

class File {
public:
    File(const uchar *b, qint64 p) : bytes(b), pages(p) {}

    void Read(std::vector<SavedRow> &rows) const
    {
        for (qint64 page = 1; page < pages; ++page) { // the first one holds no rows
            const uchar *start = bytes + page * Page;
            if (*start != 13) continue; // a leaf of a table
            const qint64 count = std::min<qint64>(qFromBigEndian<quint16>(start + 3), (Page - 8) / 2);
            for (qint64 i = 0; i < count; ++i) {
                const quint16 cell = qFromBigEndian<quint16>(start + 8 + 2 * i);
                SavedRow row;
                if (cell < Page && ReadRow({start + cell, start + Page}, row)) rows.push_back(std::move(row));
            }
        }
    }

private:
    bool ReadRow(Reader cell, SavedRow &row) const
    {
        const qint64 size = cell.Number();
        row.id = cell.Number();
        QByteArray record;
        if (!cell.good || size <= 0 || size > pages * Page || !Collect(cell, size, record)) return false;
        const auto *start = reinterpret_cast<const uchar *>(record.constData());
        Reader head{start, start + size};
        const qint64 headSize = head.Number(), file = head.Number(), key = head.Number(), value = head.Number();
        if (!head.good || head.at != start + headSize || !(file & key & 1) || value & 1 || std::min({file, key, value}) < 12) return false;
        const qint64 fileSize = (file - 13) / 2, keySize = (key - 13) / 2, valueSize = (value - 12) / 2;
        if (std::max({fileSize, keySize, valueSize}) > size || headSize + fileSize + keySize + valueSize != size) return false;
        row.file = QString::fromUtf8(record.constData() + headSize, fileSize);
        row.key = QString::fromUtf8(record.constData() + headSize + fileSize, keySize);
        row.value = record.last(valueSize);
        return true;
    }
    // What does not fit into the leaf goes on in a chain of pages.
    bool Collect(const Reader &cell, qint64 size, QByteArray &record) const
    {
        constexpr qint64 most = Page - 35, least = (Page - 12) * 32 / 255 - 23;
        const qint64 fitting = least + (size - least) % (Page - 4);
        const qint64 here = size <= most ? size : fitting <= most ? fitting : least;
        if (here + (here < size ? 4 : 0) > cell.end - cell.at) return false;
        record.reserve(size);
        record.append(reinterpret_cast<const char *>(cell.at), here);
        for (const uchar *link = cell.at + here; record.size() < size;) {
            const quint32 next = qFromBigEndian<quint32>(link);
            if (next < 2 || next > pages) return false;
            link = bytes + (next - 1) * Page;
            record.append(reinterpret_cast<const char *>(link + 4), std::min(size - record.size(), Page - 4));
        }
        return true;
    }

    const uchar *bytes;
    qint64 pages;
};
} // namespace

bool SavedRow::ReadAll(const QString &path, std::vector<SavedRow> &rows)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly | QIODevice::Unbuffered)) return false;
    const qint64 pages = file.size() / Page;
    QByteArray bytes(pages * Page, 0);
    for (qint64 page = 0; page < pages; ++page) // one that the disk does not give out any more stays empty
        if (file.seek(page * Page)) file.read(bytes.data() + page * Page, Page);
    File(reinterpret_cast<const uchar *>(bytes.constData()), pages).Read(rows);
    std::sort(rows.begin(), rows.end(), [](const SavedRow &a, const SavedRow &b) { return a.id < b.id; });
    return true;
}
