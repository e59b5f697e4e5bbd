#pragma once
// Replies name rows by id. This pairs each entry of a reply with its row, in the order of the reply, and leaves out
// entries whose row is missing, so that odd data costs one line and not the list.
//
//     for (auto &[entry, offer] : SortedBy(Join(reply.present, &Api::StoreListResponseDataPresent::mst_exchange_item_id,
//                                               master.mst_exchange_items), &Mst_exchange_items::order))
#include "masterdata/Table.h"

namespace Drov {

template<class Entry, class Row> struct Joined {
    const Entry *entry;
    const Row *row;
};

template<class Entry, class Row>
std::vector<Joined<Entry, Row>> Join(const Array<Entry> &entries, int32_t Entry::*id, const Table<Row> &table)
{
    std::vector<Joined<Entry, Row>> pairs;
    for (const Entry &entry : entries) {
        if (const Row *row = table.Find(entry.*id)) pairs.push_back({&entry, row});
    }
    return pairs;
}

// Ascending; equal ones keep their order.
template<class Entry, class Row, class Key> std::vector<Joined<Entry, Row>> SortedBy(std::vector<Joined<Entry, Row>> pairs, Key Row::*key)
{
    std::stable_sort(pairs.begin(), pairs.end(), [key](auto &a, auto &b) { return a.row->*key < b.row->*key; });
    return pairs;
}

template<class Row, class Key> std::vector<const Row *> SortedBy(std::vector<const Row *> rows, Key Row::*key)
{
    std::stable_sort(rows.begin(), rows.end(), [key](auto *a, auto *b) { return a->*key < b->*key; });
    return rows;
}

} // namespace Drov
