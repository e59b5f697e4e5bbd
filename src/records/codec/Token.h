#pragma once

#include <cstddef>
#include <cstdint>

namespace Wire {

// What comes next in a document, told by its first bytes.
enum class Token : std::uint8_t { Null, Bool, Integer, Float, Text, Array, Object, End, Broken };

enum class Next : std::uint8_t { Item, Done, Broken };

// Place within an array or object that is being read.
struct Span {
    std::size_t read;
    std::size_t count; // known beforehand in MessagePack only
};

// Far beyond what the server sends, low enough that a damaged or hostile document costs little.
constexpr int MaxDepth = 64;
constexpr std::size_t MaxRows = 100'000;
constexpr std::size_t MaxSize = 64 << 20;

} // namespace Wire
