#pragma once

#include <bit>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

namespace Wire {

class JsonOut {
public:
    std::string Text;

    void Null() { Begin() += "null"; }
    void Bool(bool value) { Begin() += value ? "true" : "false"; }
    void Integer(std::int64_t value)
    {
        char digits[24];
        Begin().append(digits, std::to_chars(digits, std::end(digits), value).ptr);
    }
    // Seven digits are all that a float holds; more would only look exact.
    void Real(float value)
    {
        char digits[32];
        if (!std::isfinite(value)) return Null();
        Begin().append(digits, std::to_chars(digits, std::end(digits), value, std::chars_format::general, 7).ptr);
    }
    // Keeps the fraction, which tells 1.0 from 1.
    void Real(double value)
    {
        char digits[32];
        if (!std::isfinite(value)) return Null();
        std::string_view number(digits, std::to_chars(digits, std::end(digits), value).ptr - digits);
        Begin() += number;
        if (number.find_first_of(".e") == number.npos) Text += ".0";
    }
    void String(std::string_view value)
    {
        Begin() += '"';
        std::size_t written = 0;
        for (std::size_t i = 0; i < value.size(); ++i) {
            unsigned char c = value[i];
            if (c >= ' ' && c != '"' && c != '\\') continue;
            Text.append(value, written, i - written);
            written = i + 1;
            Escape(c);
        }
        Text.append(value, written);
        Text += '"';
    }
    void Key(std::string_view name)
    {
        String(name);
        Text += ':';
        comma = false;
    }
    std::size_t Open(bool object)
    {
        Begin() += object ? '{' : '[';
        comma = false;
        return 0;
    }
    void Close(bool object, std::size_t, std::size_t)
    {
        Text += object ? '}' : ']';
        comma = true;
    }

private:
    std::string &Begin()
    {
        if (comma) Text += ',';
        comma = true;
        return Text;
    }
    void Escape(unsigned char c)
    {
        constexpr std::string_view plain = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
        auto short_form = plain.find(char(c));
        if (short_form != plain.npos) {
            Text += {'\\', letters[short_form]};
            return;
        }
        constexpr char hex[] = "0123456789abcdef";
        Text += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
    }

    bool comma = false;
};

// Every value in its smallest form.
class PackOut {
public:
    std::string Text;

    void Null() { Text += char(0xC0); }
    void Bool(bool value) { Text += char(value ? 0xC3 : 0xC2); }
    void Integer(std::int64_t value)
    {
        if (value >= -32 && value < 128)
            Text += char(value);
        else if (value >= 0)
            value <= 0xFF         ? Tagged(0xCC, value, 1)
            : value <= 0xFFFF     ? Tagged(0xCD, value, 2)
            : value <= 0xFFFFFFFF ? Tagged(0xCE, value, 4)
                                  : Tagged(0xCF, value, 8);
        else
            value >= INT8_MIN    ? Tagged(0xD0, value, 1)
            : value >= INT16_MIN ? Tagged(0xD1, value, 2)
            : value >= INT32_MIN ? Tagged(0xD2, value, 4)
                                 : Tagged(0xD3, value, 8);
    }
    void Real(float value) { Tagged(0xCA, std::bit_cast<std::uint32_t>(value), 4); }
    void Real(double value) { Tagged(0xCB, std::bit_cast<std::uint64_t>(value), 8); }
    void String(std::string_view value)
    {
        auto size = value.size();
        if (size < 32)
            Text += char(0xA0 | size);
        else
            size <= 0xFF ? Tagged(0xD9, size, 1) : size <= 0xFFFF ? Tagged(0xDA, size, 2) : Tagged(0xDB, size, 4);
        Text += value;
    }
    void Key(std::string_view name) { String(name); }

    // The count is known at the end only: one byte is kept for it and widened then.
    std::size_t Open(bool)
    {
        Text += '\0';
        return Text.size() - 1;
    }
    void Close(bool object, std::size_t place, std::size_t count)
    {
        if (count < 16) {
            Text[place] = char((object ? 0x80 : 0x90) | count);
            return;
        }
        PackOut header;
        header.Tagged((object ? 0xDE : 0xDC) + (count > 0xFFFF), count, count > 0xFFFF ? 4 : 2);
        Text.replace(place, 1, header.Text);
    }

private:
    void Tagged(int tag, std::uint64_t value, int size)
    {
        Text += char(tag);
        while (size--) Text += char(value >> 8 * size);
    }
};

} // namespace Wire
