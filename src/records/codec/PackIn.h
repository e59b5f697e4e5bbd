#pragma once

#include "records/codec/Token.h"

#include <algorithm>
#include <bit>
#include <string_view>

namespace Wire {

// Reads MessagePack value by value. A call that returns false has not moved.
class PackIn {
public:
    explicit PackIn(std::string_view bytes) : at(reinterpret_cast<const unsigned char *>(bytes.data())), end(at + bytes.size()) {}

    Token Peek() const
    {
        if (at == end) return Token::End;
        unsigned tag = *at;
        if (tag < 0x80 || tag >= 0xE0 || (tag >= 0xCC && tag <= 0xD3)) return Token::Integer;
        if (tag < 0x90 || tag == 0xDE || tag == 0xDF) return Token::Object;
        if (tag < 0xA0 || tag == 0xDC || tag == 0xDD) return Token::Array;
        if (tag < 0xC0 || (tag >= 0xD9 && tag <= 0xDB)) return Token::Text;
        if (tag == 0xC2 || tag == 0xC3) return Token::Bool;
        if (tag == 0xCA || tag == 0xCB) return Token::Float;
        return tag == 0xC0 ? Token::Null : Token::Broken;
    }

    bool Null()
    {
        if (Peek() != Token::Null) return false;
        ++at;
        return true;
    }

    bool Bool(bool &value)
    {
        if (Peek() != Token::Bool) return false;
        value = *at++ & 1;
        return true;
    }

    bool Integer(std::int64_t &value)
    {
        if (Peek() != Token::Integer) return false;
        unsigned tag = *at;
        if (tag < 0x80 || tag >= 0xE0) {
            value = static_cast<signed char>(tag);
            ++at;
            return true;
        }
        std::uint64_t bits;
        std::size_t size = std::size_t(1) << (tag & 3); // CC to CF: 1 to 8 bytes without a sign, D0 to D3: with one
        if (!Bytes(size, bits)) return false;
        if (tag >= 0xD0)
            value = std::int64_t(bits << (64 - 8 * size)) >> (64 - 8 * size);
        else if (bits > std::uint64_t(INT64_MAX))
            return false;
        else
            value = std::int64_t(bits);
        at += 1 + size;
        return true;
    }

    bool Real(double &value)
    {
        std::uint64_t bits;
        if (Peek() == Token::Float) {
            std::size_t size = *at == 0xCA ? 4 : 8;
            if (!Bytes(size, bits)) return false;
            value = size == 4 ? std::bit_cast<float>(std::uint32_t(bits)) : std::bit_cast<double>(bits);
            at += 1 + size;
            return true;
        }
        std::int64_t integer;
        if (Integer(integer)) {
            value = double(integer);
            return true;
        }
        if (at == end || *at != 0xCF || !Bytes(8, bits)) return false;
        value = double(bits);
        at += 9;
        return true;
    }

    bool Text(std::string_view &value)
    {
        if (Peek() != Token::Text) return false;
        std::uint64_t length = *at & 31;
        std::size_t header = 1;
        if (*at >= 0xD9) {
            std::size_t size = std::size_t(1) << (*at - 0xD9);
            if (!Bytes(size, length)) return false;
            header += size;
        }
        if (length > std::size_t(end - at) - header) return false;
        value = {reinterpret_cast<const char *>(at + header), std::size_t(length)};
        at += header + length;
        return true;
    }

    bool Open(Token container, Span &span)
    {
        if (Peek() != container) return false;
        std::uint64_t count = *at & 15;
        std::size_t size = 0;
        if (*at >= 0xDC) {
            size = *at & 1 ? 4 : 2;
            if (!Bytes(size, count)) return false;
        }
        at += 1 + size;
        span = {0, std::size_t(count)};
        return true;
    }
    Next NextItem(Span &span)
    {
        if (span.read == span.count) return Next::Done;
        ++span.read;
        return at < end ? Next::Item : Next::Broken;
    }
    std::size_t Left() const { return end - at; }
    std::size_t RowsAhead(const Span &span, std::size_t) const { return std::min(span.count - span.read, Left()); }

    Next NextKey(Span &span, std::string_view &key, std::string_view = {})
    {
        Next next = NextItem(span);
        if (next != Next::Item || Text(key)) return next;
        key = {};
        return Null() ? Next::Item : Next::Broken;
    }

private:
    // The number in the bytes behind the tag.
    bool Bytes(std::size_t size, std::uint64_t &value) const
    {
        if (std::size_t(end - at) <= size) return false;
        value = 0;
        for (std::size_t i = 1; i <= size; ++i) value = value << 8 | at[i];
        return true;
    }

    const unsigned char *at;
    const unsigned char *end;
};

} // namespace Wire
