#pragma once
// A table of the master document. Rows keep the document's order, which is content: it orders lists, pages and
// days, and where two rows fit, the first one counts.
#include "records/Record.h"
#include <algorithm>

namespace Drov {

template<class Row> class Table {
public:
    Table() = default;
    Table(std::initializer_list<Row> rows) : rows(rows) { Publish(); }

    auto begin() const { return rows.begin(); }
    auto end() const { return rows.end(); }
    size_t size() const { return rows.size(); }
    bool empty() const { return rows.empty(); }
    const Row &operator[](size_t place) const { return rows[place]; }

    // None when there is no such row; the reader then leaves out what the row would have shown.
    const Row *Find(int32_t id) const
    {
        auto found = std::lower_bound(places.begin(), places.end(), std::pair(id, 0u));
        return found != places.end() && found->first == id ? &rows[found->second] : nullptr;
    }

    template<class Test> const Row *First(Test fits) const
    {
        auto found = std::find_if(begin(), end(), fits);
        return found == end() ? nullptr : &*found;
    }
    template<class Value> const Row *First(Value Row::*field, const std::type_identity_t<Value> &value) const
    {
        return First([&](const Row &row) { return row.*field == value; });
    }

    template<class Test> std::vector<const Row *> All(Test fits) const
    {
        std::vector<const Row *> found;
        for (const Row &row : rows) {
            if (fits(row)) found.push_back(&row);
        }
        return found;
    }
    template<class Value> std::vector<const Row *> All(Value Row::*field, const std::type_identity_t<Value> &value) const
    {
        return All([&](const Row &row) { return row.*field == value; });
    }

    // Prepares the look-up by id, once, before anyone reads.
    void Publish()
    {
        places.clear();
        places.reserve(rows.size());
        for (const Row &row : rows) places.emplace_back(row.id, uint32_t(places.size()));
        std::sort(places.begin(), places.end());
    }

private:
    Array<Row> rows;                                  // stays the first member: the codec reads a table as this array
    std::vector<std::pair<int32_t, uint32_t>> places; // id and place, sorted
};

} // namespace Drov

#ifndef Q_MOC_RUN
template<class Row> struct Wire::Of<Drov::Table<Row>> : Wire::Of<Array<Row>> {};
#endif
