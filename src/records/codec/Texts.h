#pragma once

#include <QString>

#include <array>
#include <cstdint>
#include <cstring>
#include <string_view>

namespace Wire {

// Makes the texts of a document. Two thirds of those in tables are dates and kinds that were there a few rows before:
// sharing them saves most of the time and memory that a table takes.
class Texts {
public:
    QString Make(std::string_view bytes)
    {
        if (bytes.empty() || bytes.size() > sizeof(Words)) return QString::fromUtf8(bytes.data(), qsizetype(bytes.size()));
        const Words words = Pack(bytes);
        Recent &recent = texts[(words[0] * 31 + words[1] * 17 + words[2] + bytes.size()) * 0x9E3779B97F4A7C15 >> 56];
        if (recent.size != bytes.size() || recent.words[0] != words[0] || recent.words[1] != words[1] || recent.words[2] != words[2])
            recent = {QString::fromUtf8(bytes.data(), qsizetype(bytes.size())), bytes.size(), words};
        return recent.text;
    }

private:
    using Words = std::array<std::uint64_t, 3>;

    struct Recent {
        QString text;
        std::size_t size = 0;
        Words words = {};
    };

    // All of a text of up to 24 bytes, in words that may overlap: quicker to compare than the bytes.
    static Words Pack(std::string_view bytes)
    {
        const char *p = bytes.data();
        const std::size_t size = bytes.size();
        if (size >= 8) return {Load<std::uint64_t>(p), Load<std::uint64_t>(p + (size - 8) / 2), Load<std::uint64_t>(p + size - 8)};
        if (size >= 4) return {Load<std::uint32_t>(p), Load<std::uint32_t>(p + size - 4), 0};
        return {std::uint64_t(p[0]), std::uint64_t(p[size / 2]), std::uint64_t(p[size - 1])};
    }
    template<class Word> static Word Load(const char *from)
    {
        Word word;
        std::memcpy(&word, from, sizeof word);
        return word;
    }

    std::array<Recent, 256> texts;
};

} // namespace Wire
