/*
 * Turns bytes into records, records into bytes, and one byte form into the other. For reading, a
 * Reader walks the Type table of the record and the tokens of a JsonIn or PackIn side by side and
 * stores each value at the offset of its field; writing walks the same table into a JsonOut or
 * PackOut. Conversion needs no table: Copy hands tokens straight from input to output, and Reader
 * borrows it, with Nowhere as the output, to step over unknown keys. Problems travel as return
 * values, and Reader puts the path to the bad value together while its calls unwind.
 */
#include "records/Codec.h"

#include "records/codec/JsonIn.h"
#include "records/codec/Out.h"
#include "records/codec/PackIn.h"
#include "records/codec/Texts.h"

#include <algorithm>
#include <array>

namespace Wire {
namespace {

constexpr const char *TooDeep = "nested too deep";
constexpr const char *Damaged = "damaged";
constexpr std::size_t Sample = 16; // rows that tell how much room the others need

// Copies one value of any shape; returns what is wrong with it, if anything.
template<class In, class Out> const char *Copy(In &in, Out &out, int depth)
{
    // The open containers are kept in a fixed array instead of on the call stack, so `depth` must
    // not exceed MaxDepth. `place` is what Out::Open returned; it goes back to Close together with
    // the number of entries.
    struct Level {
        Span span;
        std::size_t place;
        bool object;
    };
    std::array<Level, MaxDepth> levels;
    int open = 0;
    std::string_view text;
    std::int64_t integer;
    double real;
    bool flag;
    for (;;) {
        Token token = in.Peek();
        switch (token) {
        case Token::Null:
            if (!in.Null()) return Damaged;
            out.Null();
            break;
        case Token::Bool:
            if (!in.Bool(flag)) return Damaged;
            out.Bool(flag);
            break;
        case Token::Integer:
            // A refused Integer has not moved the input, so Real can read the same digits again:
            // in JSON, 9223372036854775808 is one too many for 64 bits and goes on as a double.
            if (in.Integer(integer)) {
                out.Integer(integer);
                break;
            }
            [[fallthrough]]; // too large for an integer
        case Token::Float:
            if (!in.Real(real)) return Damaged;
            out.Real(real);
            break;
        case Token::Text:
            if (!in.Text(text)) return Damaged;
            out.String(text);
            break;
        case Token::Array:
        case Token::Object:
            // With a depth of 0 a scalar still passes and a container fails, which is what
            // ReadRecord counts on when it has one level left.
            if (open == depth) return TooDeep;
            if (!in.Open(token, levels[open].span)) return Damaged;
            levels[open].object = token == Token::Object;
            levels[open].place = out.Open(token == Token::Object);
            ++open;
            break;
        case Token::End:
        case Token::Broken:
            return Damaged;
        }
        // Runs after a scalar and after an opening bracket alike. An ended container is itself a
        // finished value of its parent, so the loop closes it and asks the parent next. With
        // [[1],2]: 1 is copied, the inner array is done and closed, the outer one offers 2, then
        // it is closed too, and with nothing open the copy is complete.
        for (;; --open) {
            if (!open) return nullptr;
            Level &level = levels[open - 1];
            Next next = level.object ? in.NextKey(level.span, text) : in.NextItem(level.span);
            if (next == Next::Broken) return Damaged;
            if (next == Next::Item) {
                // The key has to go out now, because `text` is used again for the next value.
                if (level.object) out.Key(text);
                break;
            }
            out.Close(level.object, level.place, level.span.read);
        }
    }
}

// An output that drops everything. Copy still reads the value in full, so damage inside an unknown
// field fails the document as well.
struct Nowhere {
    void Null() {}
    void Bool(bool) {}
    void Integer(std::int64_t) {}
    void Real(double) {}
    void String(std::string_view) {}
    void Key(std::string_view) {}
    std::size_t Open(bool) { return 0; }
    void Close(bool, std::size_t, std::size_t) {}
};

// Compares kinds and leaves the value aside, which lets Wrong tell a wrong type from bad content.
// A float takes integers too, so 3 will do for 3.0. Maybe does not get here, since Read goes on to
// its inner type.
bool Fits(Kind kind, Token token)
{
    switch (kind) {
    case Kind::Int32:
    case Kind::Int64:
        return token == Token::Integer;
    case Kind::Bool:
        return token == Token::Bool;
    case Kind::Float:
        return token == Token::Integer || token == Token::Float;
    case Kind::Text:
        return token == Token::Text;
    case Kind::Array:
        return token == Token::Array;
    default:
        return token == Token::Object;
    }
}

// The name of an array type is that of its elements, and a record's is that of its struct, so both
// get words of their own.
std::string Expected(const Type &type)
{
    return type.kind == Kind::Array ? "an array" : type.kind == Kind::Record ? "an object" : std::string(type.name);
}

template<class In> class Reader {
public:
    explicit Reader(QByteArrayView bytes) : in({bytes.data(), std::size_t(bytes.size())}) {}

    bool ReadAll(const Type &type, void *value)
    {
        // In JSON, Peek passes over white space first, so a newline at the end of the document is
        // no error.
        return Read(type, value, MaxDepth) && (in.Peek() == Token::End || Fail("something follows the end"));
    }
    std::string Error; // ".data.items[3].number: expected int32, found text"

private:
    // Returns false so that callers can return it directly. It replaces Error, so the path is put
    // in front afterwards, by the callers further out.
    bool Fail(std::string problem)
    {
        Error = ": " + problem;
        return false;
    }

    // Call it while the input still stands before the refused value, as it peeks again to name it.
    // For an int32, 1.5 gives "expected int32, found a fraction"; for an int64,
    // 9223372036854775808 has the right kind and gives "out of range"; a text with a bad escape
    // gives "damaged". `names` is indexed by Token and must keep its order.
    bool Wrong(const Type &type)
    {
        static constexpr const char *names[] = {"null",     "bool",      "an integer", "a fraction", "text",
                                                "an array", "an object", "the end",    "no value"};
        Token found = in.Peek();
        if (Fits(type.kind, found)) return Fail(found == Token::Integer ? "out of range" : Damaged);
        return Fail("expected " + Expected(type) + ", found " + names[int(found)]);
    }

    // Handles the kinds up to Text; the others must not be passed in, because the default branch
    // writes a QString. Null is accepted for texts alone and becomes a null QString, which differs
    // from an empty one.
    [[gnu::always_inline]] bool ReadScalar(const Type &type, void *value)
    {
        switch (type.kind) {
        case Kind::Int32: {
            std::int64_t integer;
            if (!in.Integer(integer)) return Wrong(type);
            *static_cast<std::int32_t *>(value) = std::int32_t(integer);
            // Narrowing and comparing finds the overflow: 3000000000 comes back as a negative
            // number and is refused.
            return integer == std::int32_t(integer) || Fail("out of range");
        }
        case Kind::Int64:
            return in.Integer(*static_cast<std::int64_t *>(value)) || Wrong(type);
        case Kind::Bool:
            return in.Bool(*static_cast<bool *>(value)) || Wrong(type);
        case Kind::Float: {
            double real;
            if (!in.Real(real)) return Wrong(type);
            *static_cast<float *>(value) = float(real);
            // A double such as 1e300 is fine by itself but infinite as a float.
            return std::isfinite(float(real)) || Fail("out of range");
        }
        default: {
            std::string_view text;
            if (in.Text(text))
                *static_cast<QString *>(value) = texts.Make(text);
            else if (in.Null())
                *static_cast<QString *>(value) = QString();
            else
                return Wrong(type);
            return true;
        }
        }
    }

    bool Read(const Type &type, void *value, int depth)
    {
        switch (type.kind) {
        case Kind::Maybe:
            // Emptied first, so that null, or a repeated key, leaves nothing of an earlier value.
            // A Maybe is no level of the document and uses up no depth.
            type.reset(value, false);
            return in.Null() || Read(*type.inner, type.add(value), depth);
        case Kind::Array:
            return ReadArray(type, value, depth);
        case Kind::Record:
            return ReadRecord(type, value, depth);
        default:
            return ReadScalar(type, value);
        }
    }

    bool ReadArray(const Type &type, void *value, int depth)
    {
        // Null leaves the array missing; once a bracket is open, the second reset makes it
        // present, so that [] stays apart from null. Either way the rows of an earlier, repeated
        // key are gone.
        type.reset(value, false);
        if (in.Null()) return true;
        if (!depth) return Fail(TooDeep);
        Span span;
        if (!in.Open(Token::Array, span)) return Wrong(type);
        type.reset(value, true);
        const std::size_t before = in.Left();
        for (std::size_t row = 0;; ++row) {
            Next next = in.NextItem(span);
            if (next == Next::Done) return true;
            if (next == Next::Broken) return Fail(Damaged);
            // Sixteen rows have been read by now, and their average size serves to guess the rest.
            // If they took 1600 bytes and the end seems 5000 bytes away, that is 5000 / 100 + 1 =
            // 51 more, and room is made for 67. A wrong guess costs memory or time, not
            // correctness.
            if (row == Sample && type.inner->kind == Kind::Record)
                type.reserve(value, std::min(MaxRows, Sample + in.RowsAhead(span, (before - in.Left()) / Sample)));
            // Counts over the whole document, nested arrays and null rows included, so many small
            // arrays add up to the same limit as one large array.
            if (++rows > MaxRows) return Fail("too many rows");
            // Tested before add, so no empty record is left behind. `row` still counts it, which
            // keeps the index in an error that of the document.
            if (type.inner->kind == Kind::Record && in.Null()) continue;
            if (!Read(*type.inner, type.add(value), depth - 1)) {
                Error.insert(0, '[' + std::to_string(row) + ']');
                return false;
            }
        }
    }

    bool ReadRecord(const Type &type, void *value, int depth)
    {
        if (!depth) return Fail(TooDeep);
        Span span;
        if (!in.Open(Token::Object, span)) return Wrong(type);
        std::uint32_t expected = 0; // servers keep the order, so the next field is nearly always the one after the last
        for (std::string_view key;;) {
            const Field &guess = type.fields[expected];
            // The guess lets the input compare one name in place before it parses a key. A wrong
            // guess does no harm, as Find looks at the key that really came.
            Next next = in.NextKey(span, key, {guess.name, guess.length});
            if (next == Next::Done) return true;
            if (next == Next::Broken) return Fail(Damaged);
            if (const Field *field = Find(type, key, expected)) {
                // Most fields are a number or a text: those are read here, without another call.
                void *place = static_cast<char *>(value) + field->offset;
                // Relies on Kind listing the scalars first, with Text as the last of them.
                if (field->type->kind <= Kind::Text ? ReadScalar(*field->type, place) : Read(*field->type, place, depth - 1)) continue;
                Error.insert(0, '.' + std::string(field->name, field->length));
                return false;
            }
            // Copied because the key may lie in a buffer that reading the value overwrites; cut at
            // 64 bytes to keep the message short.
            std::string name(key.substr(0, 64));
            Nowhere nowhere;
            if (const char *problem = Copy(in, nowhere, depth - 1)) {
                Fail(problem);
                Error.insert(0, '.' + name);
                return false;
            }
        }
    }

    // Searches in a circle from `expected` and leaves it one past the match. With three fields and
    // `expected` at 1 it tries 1, 2, 0; when none fits, `expected` is back at 1, so an unknown key
    // does not spoil the next guess. A guessed key points at the field's own name, so comparing
    // pointers settles it.
    static const Field *Find(const Type &type, std::string_view key, std::uint32_t &expected)
    {
        for (std::uint32_t i = 0; i < type.count; ++i) {
            const Field &field = type.fields[expected];
            if (++expected == type.count) expected = 0;
            if (field.name == key.data() || key == std::string_view(field.name, field.length)) return &field;
        }
        return nullptr;
    }

    In in;
    Texts texts;
    std::size_t rows = 0;
};

// On failure `value` may be half filled. FromJson and FromPack therefore pass a fresh record and
// move it over only after success.
template<class In> bool ReadDocument(QByteArrayView bytes, const Type &type, void *value, QString *error)
{
    Reader<In> reader(bytes);
    if (std::size_t(bytes.size()) > MaxSize)
        reader.Error = ": too large";
    else if (reader.ReadAll(type, value))
        return true;
    if (error) *error = QString::fromUtf8(std::string(type.name) + reader.Error);
    return false;
}

template<class Out> void Write(Out &out, const Type &type, const void *value)
{
    switch (type.kind) {
    case Kind::Int32:
        return out.Integer(*static_cast<const std::int32_t *>(value));
    case Kind::Int64:
        return out.Integer(*static_cast<const std::int64_t *>(value));
    case Kind::Bool:
        return out.Bool(*static_cast<const bool *>(value));
    case Kind::Float:
        return out.Real(*static_cast<const float *>(value));
    case Kind::Text: {
        auto &text = *static_cast<const QString *>(value);
        if (text.isNull()) return out.Null();
        // Must outlive the call, since String gets a view into it.
        QByteArray bytes = text.toUtf8();
        return out.String({bytes.constData(), std::size_t(bytes.size())});
    }
    case Kind::Maybe: {
        std::size_t count;
        const void *inner = type.data(value, count);
        return inner ? Write(out, *type.inner, inner) : out.Null();
    }
    case Kind::Array: {
        std::size_t count;
        auto row = static_cast<const char *>(type.data(value, count));
        // An array that is present but empty gives a pointer that is not null, and is written as
        // an empty array.
        if (!row) return out.Null();
        std::size_t place = out.Open(false);
        for (std::size_t i = 0; i < count; ++i) Write(out, *type.inner, row + i * type.stride);
        return out.Close(false, place, count);
    }
    case Kind::Record: {
        std::size_t place = out.Open(true);
        // Missing fields are written as well, with null, so the number of entries is that of the
        // table.
        for (std::uint32_t i = 0; i < type.count; ++i) {
            const Field &field = type.fields[i];
            out.Key({field.name, field.length});
            Write(out, *field.type, static_cast<const char *>(value) + field.offset);
        }
        return out.Close(true, place, type.count);
    }
    }
}

template<class Out> QByteArray WriteDocument(const Type &type, const void *value)
{
    Out out;
    Write(out, type, value);
    return QByteArray(out.Text.data(), qsizetype(out.Text.size()));
}

template<class In, class Out> bool Convert(QByteArrayView bytes, QByteArray &result, QString *error)
{
    // Cleared before anything can fail, so `bytes` must not be a view into `result`.
    result.clear();
    In in({bytes.data(), std::size_t(bytes.size())});
    Out out;
    const char *problem = std::size_t(bytes.size()) > MaxSize ? "too large" : Copy(in, out, MaxDepth);
    // Copy stops after one complete value and does not look at what comes behind it.
    if (!problem && in.Peek() != Token::End) problem = "something follows the end";
    if (problem) {
        if (error) *error = QString::fromLatin1(problem);
        return false;
    }
    result = QByteArray(out.Text.data(), qsizetype(out.Text.size()));
    return true;
}

} // namespace

bool ReadJson(QByteArrayView json, const Type &type, void *value, QString *error) { return ReadDocument<JsonIn>(json, type, value, error); }
bool ReadPack(QByteArrayView pack, const Type &type, void *value, QString *error) { return ReadDocument<PackIn>(pack, type, value, error); }
QByteArray WriteJson(const Type &type, const void *value) { return WriteDocument<JsonOut>(type, value); }
QByteArray WritePack(const Type &type, const void *value) { return WriteDocument<PackOut>(type, value); }

} // namespace Wire

bool JsonToPack(QByteArrayView json, QByteArray &out, QString *error)
{
    return Wire::Convert<Wire::JsonIn, Wire::PackOut>(json, out, error);
}
bool PackToJson(QByteArrayView pack, QByteArray &out, QString *error)
{
    return Wire::Convert<Wire::PackIn, Wire::JsonOut>(pack, out, error);
}
