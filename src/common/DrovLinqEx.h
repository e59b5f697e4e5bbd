#pragma once
// Cuts a sequence into rows of equal length, the last one shorter. Nothing is read before the rows are walked.
#ifndef Q_MOC_RUN
#include <algorithm>
#include <iterator>
#include <ranges>
#include <stdexcept>

namespace Drov::DrovLinqEx {

template<std::ranges::forward_range Source> class Chunks {
public:
    class Iterator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = std::ranges::subrange<std::ranges::iterator_t<const Source>>;

        auto operator*() const { return value_type(from, std::ranges::next(from, size, end)); }
        Iterator &operator++()
        {
            std::ranges::advance(from, size, end);
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return from == end; }

        std::ranges::iterator_t<const Source> from, end;
        int size;
    };

    Chunks(const Source &s, int n) : source(s), size(n) {}
    Iterator begin() const
    {
        if (size < 1) throw std::invalid_argument("A chunk has at least one element");
        return {std::ranges::begin(source), std::ranges::end(source), size};
    }
    std::default_sentinel_t end() const { return {}; }

private:
    const Source &source;
    int size;
};

// The source has to outlive the chunks.
template<class Source> Chunks<Source> Chunk(const Source &source, int size) { return {source, size}; }
template<class Source> void Chunk(const Source &&source, int size) = delete;

} // namespace Drov::DrovLinqEx
#endif
