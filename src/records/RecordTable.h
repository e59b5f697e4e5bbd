/*
 * Describes structs at compile time, so that one codec can read, write and print them without code
 * for each. RECORD_FIELDS gives a struct a nested table of names, offsets and types; Of turns a
 * C++ type into a Type, and TypeOf holds the result. Maybe and Array carry small functions that
 * work on untyped pointers, because their layout cannot be described by offsets. Static assertions
 * compare the lists with the struct, so a mistake in them stops the build.
 */
#pragma once

// What RECORD_FIELDS makes of a struct: a constant table that the one codec walks. Included by Record.h only.

namespace Wire {

// The order matters: the codec takes kinds up to Text for scalars.
enum class Kind : std::uint8_t { Int32, Int64, Bool, Float, Text, Maybe, Array, Record };

struct Type;

struct Field {
    const char *name;
    std::uint32_t length;
    std::uint32_t offset;
    const Type *type;
};

struct Type {
    Kind kind;
    std::string_view name;
    std::uint32_t count = 0;  // fields of a record
    std::uint32_t stride = 0; // bytes of an array's element
    const Field *fields = nullptr;
    const Type *inner = nullptr;                    // of Maybe and Array
    std::string_view secrets = {};                  // "token, user_code"
    // The pointer into an array holds until the next append, which may move the elements.
    void *(*add)(void *) = nullptr;                 // Maybe: makes the value; Array: appends an element
    void (*reserve)(void *, std::size_t) = nullptr; // Array
    void (*reset)(void *, bool present) = nullptr;
    const void *(*data)(const void *, std::size_t &count) = nullptr; // null when the value is missing
};

// Cuts the name out of the compiler's description of this function: from "[T =
// Api::LoginResponse]" it keeps what stands between "T = " and the last bracket.
template<class T> constexpr std::string_view NameOf()
{
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.rfind(']'));
}

// Compares whole names: in "token, user_code", "user" is not found. The part up to the comma is
// tested, then comma and spaces are dropped before the next one.
constexpr bool ListHas(std::string_view list, std::string_view name)
{
    while (!list.empty()) {
        auto comma = list.find(',');
        if (list.substr(0, comma) == name) return true;
        if (comma == list.npos) return false;
        list.remove_prefix(comma + 1);
        while (list.starts_with(' ')) list.remove_prefix(1);
    }
    return false;
}

// Has no general definition, so a field of an unsupported type does not compile.
template<class T> struct Of;
// One object for each type in the whole program, so the address of a Type can be compared to tell
// whether two types are the same.
template<class T> inline constexpr Type TypeOf = Of<T>::Make();

template<class T>
concept IsRecord = requires { T::template RecordTable<T>::fields; };

template<> struct Of<std::int32_t> {
    static constexpr Type Make() { return {Kind::Int32, "int32"}; }
};
template<> struct Of<std::int64_t> {
    static constexpr Type Make() { return {Kind::Int64, "int64"}; }
};
template<> struct Of<bool> {
    static constexpr Type Make() { return {Kind::Bool, "bool"}; }
};
template<> struct Of<float> {
    static constexpr Type Make() { return {Kind::Float, "float"}; }
};
template<> struct Of<QString> {
    static constexpr Type Make() { return {Kind::Text, "text"}; }
};

// Bears the name of the inner type, so that an error speaks of the value that was expected.
template<class T> struct Of<std::optional<T>> {
    using Value = std::optional<T>;
    static constexpr Type Make()
    {
        Type type{Kind::Maybe, TypeOf<T>.name};
        type.inner = &TypeOf<T>;
        type.add = [](void *at) -> void * { return &static_cast<Value *>(at)->emplace(); };
        type.reset = [](void *at, bool) { static_cast<Value *>(at)->reset(); };
        type.data = [](const void *at, std::size_t &count) -> const void * {
            auto &value = *static_cast<const Value *>(at);
            count = value.has_value();
            return value ? &*value : nullptr;
        };
        return type;
    }
};

template<class T> struct Of<::Array<T>> {
    using Value = ::Array<T>;
    static constexpr Type Make()
    {
        Type type{Kind::Array, TypeOf<T>.name};
        type.stride = sizeof(T);
        type.inner = &TypeOf<T>;
        type.add = [](void *at) -> void * { return &static_cast<Value *>(at)->emplace_back(); };
        type.reserve = [](void *at, std::size_t rows) { static_cast<Value *>(at)->reserve(rows); };
        type.reset = [](void *at, bool present) { *static_cast<Value *>(at) = present ? Value::Empty() : Value(); };
        type.data = [](const void *at, std::size_t &count) -> const void * {
            // The data pointer of an empty vector may be null, which would read as missing. The
            // address of `none` says "present"; with a count of 0 it is not read.
            static constexpr char none = 0;
            auto &rows = *static_cast<const Value *>(at);
            count = rows.size();
            return rows.IsNull() ? nullptr : rows.empty() ? &none : static_cast<const void *>(rows.data());
        };
        return type;
    }
};

// The table is a template over the struct because offsets and member types can be had only once
// the struct is complete, which it is by the time this is used.
template<IsRecord T> struct Of<T> {
    using Table = typename T::template RecordTable<T>;
    // Asking for the return type, which is `auto`, makes the compiler work through the body of
    // Complete, and with it the check.
    static_assert(std::is_void_v<decltype(Table::Complete(std::declval<T &>()))>);

    static constexpr bool Ordered()
    {
        // Offsets must rise strictly: 0, 8, 4 fails at the third field, and a field listed twice
        // fails as well.
        for (std::size_t i = 1; i < std::size(Table::fields); ++i)
            if (Table::fields[i].offset <= Table::fields[i - 1].offset) return false;
        return true;
    }
    static_assert(Ordered(), "RECORD_FIELDS lists the fields in the order in which they are declared");

    static constexpr std::string_view Secrets()
    {
        if constexpr (requires { T::RecordSecrets; }) return T::RecordSecrets;
        return {};
    }
    static constexpr bool SecretsExist()
    {
        // One name more than there are commas must be found: "token, user_code" lists 2, and with
        // one of them misspelt only 1 field matches.
        std::size_t found = 0, listed = Secrets().empty() ? 0 : 1;
        for (auto &field : Table::fields) found += ListHas(Secrets(), {field.name, field.length});
        for (char c : Secrets()) listed += c == ',';
        return found == listed;
    }
    static_assert(SecretsExist(), "RECORD_SECRETS names a field that does not exist");

    static constexpr Type Make()
    {
        Type type{Kind::Record, NameOf<T>()};
        type.count = std::size(Table::fields);
        type.fields = Table::fields;
        type.secrets = Secrets();
        return type;
    }
};

} // namespace Wire

#define RECORD_PARENS ()
// Each scan moves the list on by one field. Three layers of four nest to at least 64 scans; a list
// that outgrows them leaves macro names behind and does not compile.
#define RECORD_EXPAND(...) RECORD_EXPAND3(RECORD_EXPAND3(RECORD_EXPAND3(RECORD_EXPAND3(__VA_ARGS__))))
#define RECORD_EXPAND3(...) RECORD_EXPAND2(RECORD_EXPAND2(RECORD_EXPAND2(RECORD_EXPAND2(__VA_ARGS__))))
#define RECORD_EXPAND2(...) RECORD_EXPAND1(RECORD_EXPAND1(RECORD_EXPAND1(RECORD_EXPAND1(__VA_ARGS__))))
#define RECORD_EXPAND1(...) __VA_ARGS__
#define RECORD_EACH(macro, ...) __VA_OPT__(RECORD_EXPAND(RECORD_EACH1(macro, __VA_ARGS__)))
// A macro cannot expand within itself, so this leaves RECORD_EACH2 and its parentheses apart, and
// they meet in the next scan. With (a, b), the first round emits a, the next one b, and then
// __VA_OPT__ leaves nothing.
#define RECORD_EACH1(macro, first, ...) macro(first) __VA_OPT__(RECORD_EACH2 RECORD_PARENS(macro, __VA_ARGS__))
#define RECORD_EACH2() RECORD_EACH1
// For `token` the literal takes 6 bytes with its final zero, hence a length of 5.
#define RECORD_FIELD(field) ::Wire::Field{#field, sizeof(#field) - 1, offsetof(Self, field), &::Wire::TypeOf<decltype(Self::field)>},

// Complete() takes the struct apart: it does not compile unless every field is listed.
#define RECORD_FIELDS(...)                                                                                                                 \
    template<class Self> struct RecordTable {                                                                                              \
        static constexpr ::Wire::Field fields[] = {RECORD_EACH(RECORD_FIELD, __VA_ARGS__)};                                                \
        static auto Complete(Self &self) { [[maybe_unused]] auto &[__VA_ARGS__] = self; }                                                  \
    };

// Being static, it does not count as a field when Complete takes the struct apart.
#define RECORD_SECRETS(...) static constexpr std::string_view RecordSecrets = #__VA_ARGS__;
