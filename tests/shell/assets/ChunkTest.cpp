/*
 * Checks that Chunk cuts a list into rows of a given size without losing or reordering elements:
 * 12 elements by 5 give rows of 5, 5 and 2.
 */
#include "common/DrovLinqEx.h"

#include <gtest/gtest.h>
#include <numeric>

TEST(Chunk, CutsIntoRowsAndKeepsTheRest)
{
    const struct {
        int elements, size;
        std::vector<int> lengths;
    } cases[] = {{12, 5, {5, 5, 2}}, {10, 5, {5, 5}}, {0, 5, {}}, {3, 1, {1, 1, 1}}, {2, 9, {2}}};
    for (const auto &test : cases) {
        std::vector<int> source(size_t(test.elements));
        std::iota(source.begin(), source.end(), 0);
        std::vector<int> lengths, joined;
        for (const auto row : Drov::DrovLinqEx::Chunk(source, test.size)) {
            lengths.push_back(int(row.size()));
            joined.insert(joined.end(), row.begin(), row.end());
        }
        EXPECT_EQ(lengths, test.lengths);
        EXPECT_EQ(joined, source);
    }
    const std::vector<int> source{1};
    const auto rows = Drov::DrovLinqEx::Chunk(source, 0);
    // A size of zero is reported when the iteration begins, not by the call to Chunk.
    EXPECT_THROW(rows.begin(), std::invalid_argument);
}
