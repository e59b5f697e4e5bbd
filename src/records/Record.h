#pragma once

#include <QString>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// A record is a plain struct and one line that lists its fields in the order of the wire format:
//
//     struct ChatListRequest {
//         Maybe<DefinitionCommon> common;
//         int32_t mst_boyfriend_id = 0;
//         int64_t recent_created_at = 0;
//         RECORD_FIELDS(common, mst_boyfriend_id, recent_created_at)
//     };
//
// Fields are int32_t, int64_t, bool, float, QString, Maybe<a record> and Array<any of these>. A field that the line
// forgets does not compile. RECORD_SECRETS(token) hides the value of `token` in debug texts.

template<class T> using Maybe = std::optional<T>;

// A list that may be missing. Missing reads as empty, so that nobody has to ask; on the wire null and [] differ.
template<class T> class Array {
public:
    using value_type = T;
    using iterator = typename std::vector<T>::iterator;
    using const_iterator = typename std::vector<T>::const_iterator;

    Array() = default;
    Array(std::vector<T> rows) : rows(std::move(rows)), present(true) {}
    Array(std::initializer_list<T> rows) : rows(rows), present(true) {}

    static Array Empty() { return Array(std::vector<T>()); }
    bool IsNull() const { return !present; }

    iterator begin() { return rows.begin(); }
    iterator end() { return rows.end(); }
    const_iterator begin() const { return rows.begin(); }
    const_iterator end() const { return rows.end(); }
    std::size_t size() const { return rows.size(); }
    bool empty() const { return rows.empty(); }
    T *data() { return rows.data(); }
    const T *data() const { return rows.data(); }
    T &operator[](std::size_t i) { return rows[i]; }
    const T &operator[](std::size_t i) const { return rows[i]; }
    T &front() { return rows.front(); }
    const T &front() const { return rows.front(); }
    T &back() { return rows.back(); }
    const T &back() const { return rows.back(); }
    const std::vector<T> &Rows() const { return rows; }
    operator const std::vector<T> &() const { return rows; }

    void push_back(T row) { emplace_back(std::move(row)); }
    template<class... Args> T &emplace_back(Args &&...args)
    {
        present = true;
        return rows.emplace_back(std::forward<Args>(args)...);
    }
    iterator erase(const_iterator at) { return rows.erase(at); }
    iterator erase(const_iterator from, const_iterator to) { return rows.erase(from, to); }
    void clear()
    {
        rows.clear();
        present = true;
    }
    void reserve(std::size_t count) { rows.reserve(count); }

    bool operator==(const Array &) const = default;

private:
    std::vector<T> rows;
    bool present = false;
};

#ifdef Q_MOC_RUN
#define RECORD_FIELDS(...)
#define RECORD_SECRETS(...)
#else
#include "records/RecordTable.h"
#endif
