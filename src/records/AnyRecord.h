#pragma once
// A record that is read by the names of its fields, for what many kinds of replies share. Valid as long as the record.
#include "records/Record.h"
#ifndef Q_MOC_RUN

class AnyRecord {
public:
    AnyRecord() = default;
    template<class T> explicit AnyRecord(const T &record) : type(&Wire::TypeOf<T>), at(&record) {}

    // None where it has no field of that name and kind.
    template<class T> const T *Get(std::string_view name) const
    {
        const Wire::Field *field = Find(name);
        return field && field->type == &Wire::TypeOf<T> ? static_cast<const T *>(At(*field)) : nullptr;
    }
    // The record in a Maybe, of any kind; one without fields where there is none.
    AnyRecord In(std::string_view name) const
    {
        AnyRecord inner;
        std::size_t count = 0;
        const Wire::Field *field = Find(name);
        if (!field || field->type->kind != Wire::Kind::Maybe || field->type->inner->kind != Wire::Kind::Record) return inner;
        inner.at = field->type->data(At(*field), count);
        if (inner.at) inner.type = field->type->inner;
        return inner;
    }

private:
    const Wire::Field *Find(std::string_view name) const
    {
        for (std::uint32_t i = 0; type && i < type->count; ++i)
            if (std::string_view(type->fields[i].name, type->fields[i].length) == name) return &type->fields[i];
        return nullptr;
    }
    const void *At(const Wire::Field &field) const { return static_cast<const std::byte *>(at) + field.offset; }

    const Wire::Type *type = nullptr;
    const void *at = nullptr;
};
#endif
