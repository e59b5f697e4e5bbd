/*
 * Parses JSON on demand, straight from the caller's bytes, which must outlive the reader. Peek
 * tells what kind of value comes next, and the call for that kind takes it; a container is opened
 * with Open and then stepped through with NextItem or NextKey until Done. The caller keeps the
 * Span of each open container, so the reader itself knows nothing about nesting. Texts without
 * escapes are views into the input; the others are built in `decoded`.
 */
#pragma once

#include "records/codec/Token.h"

#include <bit>
#include <charconv>
#include <cstring>
#include <string>
#include <string_view>

namespace Wire {

// Reads JSON text value by value. A call that returns false has not moved.
class JsonIn {
public:
    explicit JsonIn(std::string_view text) : at(text.data()), end(text.data() + text.size()) {}

    Token Peek()
    {
        Space();
        if (at == end) return Token::End;
        // The first byte decides, except for numbers, which are scanned to tell integers from
        // fractions. A word like "nul" still counts as Null here and is refused by Null().
        switch (*at) {
        case 'n':
            return Token::Null;
        case 't':
        case 'f':
            return Token::Bool;
        case '"':
            return Token::Text;
        case '[':
            return Token::Array;
        case '{':
            return Token::Object;
        }
        bool integer;
        return !Number(integer) ? Token::Broken : integer ? Token::Integer : Token::Float;
    }

    bool Null()
    {
        Space();
        return Word("null");
    }

    bool Bool(bool &value)
    {
        Space();
        if (Word("true")) return value = true;
        if (!Word("false")) return false;
        value = false;
        return true;
    }

    [[gnu::always_inline]] bool Integer(std::int64_t &value)
    {
        Space();
        // The quick path takes up to 18 digits, which always fit in 64 bits, so it needs no check
        // for overflow. A 19th digit, a leading zero, a fraction or an exponent goes to Number and
        // from_chars below, which accept 9223372036854775807 and refuse one more.
        const char *p = at + (at < end && *at == '-'), *first = p;
        std::int64_t digits = 0;
        while (p < end && Digit(*p) && p - first < 18) digits = digits * 10 + (*p++ - '0');
        bool plain = p > first && (*first != '0' || p == first + 1) && (p == end || !(Digit(*p) || *p == '.' || *p == 'e' || *p == 'E'));
        if (plain) {
            value = *at == '-' ? -digits : digits;
            at = p;
            return true;
        }
        bool integer;
        const char *last = Number(integer);
        if (!last || !integer || std::from_chars(at, last, value).ec != std::errc()) return false;
        at = last;
        return true;
    }

    bool Real(double &value)
    {
        Space();
        bool integer;
        // Number checks the grammar first, since from_chars alone would also take "inf" or ".5".
        const char *last = Number(integer);
        if (!last || std::from_chars(at, last, value).ec != std::errc()) return false;
        at = last;
        return true;
    }

    // The text stays valid until the next call.
    [[gnu::always_inline]] bool Text(std::string_view &value)
    {
        Space();
        if (at == end || *at != '"') return false;
        // A text that runs straight to its closing quote is returned without a copy.
        const char *start = at + 1, *last = Plain(start);
        if (last < end && *last == '"') {
            value = {start, std::size_t(last - start)};
            at = last + 1;
            return true;
        }
        return Escaped(start, last, value);
    }

    bool Open(Token container, Span &span)
    {
        if (Peek() != container) return false;
        ++at;
        span = {0, 0};
        return true;
    }
    Next NextItem(Span &span) { return Advance(span, ']'); }

    std::size_t Left() const { return end - at; }
    // Rows that seem to follow in this array, each of `size` bytes: up to the next "}]".
    std::size_t RowsAhead(const Span &, std::size_t size) const
    {
        // Just an estimate: a nested array of records or a text may hold the same two characters,
        // and with a space between them they are not found. The byte at `at` must exist, as it
        // does after NextItem returned Item, and `size` must not be 0.
        const char *close = at;
        do close = static_cast<const char *>(std::memchr(close + 1, ']', end - close - 1));
        while (close && close[-1] != '}');
        return close ? (close - at) / size + 1 : 0;
    }
    // `guess` is the key that most likely comes next.
    [[gnu::always_inline]] Next NextKey(Span &span, std::string_view &key, std::string_view guess = {})
    {
        Next next = Advance(span, '}');
        if (next != Next::Item) return next;
        // Looks for the quoted name as it stands, and needs one byte behind it for the colon. The
        // closing quote is tested first, so the guess "id" fails on "id_x" without comparing the
        // rest. Keys with escapes take the way through Text.
        const bool guessed = !guess.empty() && std::size_t(end - at) > guess.size() + 2 && *at == '"' && at[guess.size() + 1] == '"' &&
                             !std::memcmp(at + 1, guess.data(), guess.size());
        if (guessed) {
            // Points at the caller's own name instead of the input, so Find knows it by its
            // address.
            key = guess;
            at += guess.size() + 2;
        } else if (!Text(key)) {
            return Next::Broken;
        }
        Space();
        return at < end && *at++ == ':' ? Next::Item : Next::Broken;
    }

private:
    [[gnu::always_inline]] void Space()
    {
        while (at < end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
    }

    // Does not look at what follows: after "nullx" the x is left, and the next step refuses it as
    // neither comma nor end.
    bool Word(std::string_view word)
    {
        if (!std::string_view(at, end - at).starts_with(word)) return false;
        at += word.size();
        return true;
    }

    static bool Digit(char c) { return c >= '0' && c <= '9'; }

    const char *Digits(const char *from) const
    {
        while (from < end && Digit(*from)) ++from;
        return from;
    }

    // The end of the number that starts here, none when there is no number.
    const char *Number(bool &integer) const
    {
        // `integer` is meaningful only when the result is not null. A leading zero ends the whole
        // part, so "01" is read as 0 and the 1 is left over as an error for the next step.
        const char *p = at + (at < end && *at == '-');
        if (p == end || !Digit(*p)) return nullptr;
        p = *p == '0' ? p + 1 : Digits(p);
        integer = true;
        if (p < end && *p == '.') {
            integer = false;
            if (++p == end || !Digit(*p)) return nullptr;
            p = Digits(p);
        }
        if (p < end && (*p == 'e' || *p == 'E')) {
            integer = false;
            if (++p < end && (*p == '+' || *p == '-')) ++p;
            if (p == end || !Digit(*p)) return nullptr;
            p = Digits(p);
        }
        return p;
    }

    // The first quotation mark, backslash or control character: eight bytes at a time, since texts are most of a reply.
    const char *Plain(const char *p) const
    {
        constexpr std::uint64_t ones = 0x0101010101010101, high = 0x8080808080808080;
        for (; end - p >= 8; p += 8) {
            std::uint64_t bytes;
            std::memcpy(&bytes, p, 8);
            // XOR turns the sought character into a zero byte, and subtracting 1 from a zero byte
            // sets its top bit. The last term marks bytes below the space; bytes from 0x80 up, as
            // in UTF-8, are masked out.
            std::uint64_t quote = bytes ^ (ones * '"'), backslash = bytes ^ (ones * '\\');
            std::uint64_t hit = (((quote - ones) & ~quote) | ((backslash - ones) & ~backslash) | ((bytes - ones * ' ') & ~bytes)) & high;
            if constexpr (std::endian::native == std::endian::little) {
                // Borrows can raise false marks only above a true one, so the lowest is right, and
                // here that is the first in the text. A mark in the third byte is bit 23, and 23 /
                // 8 = 2. In the other byte order the loop below searches one by one.
                if (hit) return p + std::countr_zero(hit) / 8;
            } else if (hit) {
                break;
            }
        }
        while (p < end && *p != '"' && *p != '\\' && static_cast<unsigned char>(*p) >= ' ') ++p;
        return p;
    }

    bool Escaped(const char *start, const char *p, std::string_view &value)
    {
        decoded.assign(start, p);
        while (p < end && *p != '"') {
            // Plain also stops at control characters, which JSON does not allow within a text;
            // they end up here.
            if (*p != '\\' || end - p < 2) return false;
            p += 2;
            switch (p[-1]) {
            case '"':
            case '\\':
            case '/':
                decoded += p[-1];
                break;
            case 'b':
                decoded += '\b';
                break;
            case 'f':
                decoded += '\f';
                break;
            case 'n':
                decoded += '\n';
                break;
            case 'r':
                decoded += '\r';
                break;
            case 't':
                decoded += '\t';
                break;
            case 'u':
                if (!Unicode(p)) return false;
                break;
            default:
                return false;
            }
            const char *next = Plain(p);
            decoded.append(p, next);
            p = next;
        }
        if (p == end) return false;
        value = decoded;
        // Moved only now, so a text that fails halfway leaves the position as it was.
        at = p + 1;
        return true;
    }

    // Comparing the end pointer demands four hex digits; "12G4" stops early.
    bool Hex(const char *p, unsigned &code) const { return end - p >= 4 && std::from_chars(p, p + 4, code, 16).ptr == p + 4; }

    // Half of a pair of surrogates, as a cut text leaves it, becomes the replacement character.
    bool Unicode(const char *&p)
    {
        unsigned code = 0, second = 0;
        if (!Hex(p, code)) return false;
        p += 4;
        if (code >= 0xD800 && code < 0xE000) {
            // `p` is just past the first four digits. D83D and DE00 give 0x10000 + 0xF400 + 0x200
            // = 0x1F600. If the second half does not fit, it is left alone and decoded by itself.
            bool pair = code < 0xDC00 && end - p >= 6 && p[0] == '\\' && p[1] == 'u' && Hex(p + 2, second) && (second & 0xFC00) == 0xDC00;
            code = pair ? 0x10000 + ((code & 0x3FF) << 10) + (second & 0x3FF) : 0xFFFD;
            if (pair) p += 6;
        }
        if (code < 0x80) {
            decoded += char(code);
            return true;
        }
        int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        // `more` is the number of bytes that follow. For E9 it is 1: the first byte becomes C0 | 3
        // = C3, the next 80 | 29 = A9.
        decoded += char(0xFF << (7 - more) | code >> 6 * more);
        while (more--) decoded += char(0x80 | (code >> 6 * more & 0x3F));
        return true;
    }

    [[gnu::always_inline]] Next Advance(Span &span, char close)
    {
        Space();
        if (at == end) return Next::Broken;
        if (*at == close) {
            ++at;
            return Next::Done;
        }
        // Counts the items handed out, so at Done `read` is their number, which Copy passes on.
        // The first needs no comma.
        if (span.read++ == 0) return Next::Item;
        if (*at++ != ',') return Next::Broken;
        Space();
        // A bracket right after a comma is refused, as in [1,].
        return at < end && *at != close ? Next::Item : Next::Broken;
    }

    const char *at;
    const char *end;
    std::string decoded;
};

} // namespace Wire
