/*
 * Compares finding a row by its id with searching the table for it, then times decoding a whole
 * sample reply. The table is decoded from JSON built here and belongs to the decoded document,
 * which therefore stays alive through both searches.
 */
#include "tests/masterdata/SampleMaster.h"

#include <QElapsedTimer>
#include <cstdio>

using namespace Drov;

void MasterBench()
{
    constexpr int Rows = 1000, Rounds = 2000;
    QByteArray items;
    // The ids are distinct but out of order: rows 0, 1, 12 and 13 get 1, 7920, 95029 and 2945.
    for (int i = 0; i < Rows; ++i) items += (i ? ",{\"id\":" : "{\"id\":") + QByteArray::number(i * 7919 % 100003 + 1) + "}";
    const auto document = MasterDataDeserializer::DecodeReply("{\"data\":{\"master\":{\"mst_items\":[" + items + "]}}}");
    const Table<Mst_items> &table = document->data->master->mst_items;

    const auto nanoseconds = [&](auto find) {
        QElapsedTimer timer;
        timer.start();
        int64_t found = 0;
        for (int round = 0; round < Rounds; ++round) {
            // Compares addresses, so a look-up counts only if it gives this very row and not an
            // equal one.
            for (const Mst_items &row : table) found += find(row.id) == &row;
        }
        const double each = double(timer.nsecsElapsed()) / Rounds / Rows;
        if (found != int64_t(Rounds) * Rows) qFatal("a look-up found another row");
        return each;
    };
    const double byId = nanoseconds([&](int id) { return table.Find(id); });
    const double byScan = nanoseconds([&](int id) { return table.First(&Mst_items::id, id); });
    std::printf("master: a row by id among %d: %.0f ns (limit 1000), by going through the table %.0f ns\n", Rows, byId, byScan);

    const QByteArray sample = SampleMasterReply();
    QElapsedTimer timer;
    timer.start();
    constexpr int Loads = 50;
    // The result is dropped in each round, so letting go of it is part of the time.
    for (int i = 0; i < Loads; ++i) MasterDataDeserializer::DecodeReply(sample);
    std::printf("master: the sample document, %.0f kB, from the reply to the published tables: %.2f ms\n", double(sample.size()) / 1000,
                double(timer.nsecsElapsed()) / 1e6 / Loads);
}
