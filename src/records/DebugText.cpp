/*
 * Turns a record into text for people to read by walking its Type table. Describe picks one of two
 * layouts: Dump names the fields and shows just the type of an array, while DumpRows goes into the
 * rows and puts the full path before each value. Both ask Inside whether there is a value and
 * Secret whether to mask it.
 */
#include "records/Codec.h"

#include <span>

namespace Wire {
namespace {

// The same for every value, so that not even its length shows.
const QString Mask = QStringLiteral("****");

QString Scalar(const Type &type, const void *value)
{
    switch (type.kind) {
    case Kind::Int32:
        return QString::number(*static_cast<const std::int32_t *>(value));
    case Kind::Int64:
        return QString::number(*static_cast<const std::int64_t *>(value));
    case Kind::Bool:
        return *static_cast<const bool *>(value) ? QStringLiteral("True") : QStringLiteral("False");
    case Kind::Float:
        // Seven digits hide the noise of the conversion to double: 0.1f shows as 0.1.
        return QString::number(*static_cast<const float *>(value), 'g', 7);
    default:
        return *static_cast<const QString *>(value);
    }
}

// What Maybe and Array hold, and whether a value is there at all.
const void *Inside(const Type &type, const void *value, std::size_t &count)
{
    count = 1;
    // Maybe and Array have a data function; of the rest, only a text can be missing.
    if (type.data) return type.data(value, count);
    return type.kind == Kind::Text && static_cast<const QString *>(value)->isNull() ? nullptr : value;
}

// The list belongs to the record that declares the field; nested records bring their own.
bool Secret(const Type &record, const Field &field) { return ListHas(record.secrets, {field.name, field.length}); }

QString Dump(const Type &type, const void *value)
{
    std::size_t count;
    const void *inside = Inside(type, value, count);
    if (!inside) return QStringLiteral("null");
    // An empty array shows its type too; a missing one was "null" above.
    if (type.kind == Kind::Array) return QString::fromUtf8(type.name) + QStringLiteral("[]");
    if (type.kind == Kind::Maybe) return Dump(*type.inner, inside);
    if (type.kind != Kind::Record) return Scalar(type, value);
    QString text;
    for (const Field &field : std::span(type.fields, type.count)) {
        const void *part = static_cast<const char *>(value) + field.offset;
        QString shown = Dump(*field.type, part);
        // A missing secret stays "null", which tells that it was not there.
        if (Secret(type, field) && Inside(*field.type, part, count)) shown = Mask;
        // A nested record brings its own line ends: `common` with an id of 5 gives "common => id
        // => 5" and then a blank line.
        text += QLatin1String(field.name, field.length) + QStringLiteral(" => ") + shown + u'\n';
    }
    return text;
}

void DumpRows(const Type &type, const void *value, const QString &path, QString &text)
{
    std::size_t count;
    const void *inside = Inside(type, value, count);
    if (inside && type.kind == Kind::Maybe) return DumpRows(*type.inner, inside, path, text);
    if (inside && type.kind == Kind::Record) {
        for (const Field &field : std::span(type.fields, type.count)) {
            const void *part = static_cast<const char *>(value) + field.offset;
            QString name = (path.isEmpty() ? path : path + u'.') + QLatin1String(field.name, field.length);
            // Masks the whole field at once, so nothing inside a secret record or array is walked.
            if (Secret(type, field) && Inside(*field.type, part, count))
                text += name + QStringLiteral(" => ") + Mask + u'\n';
            else
                DumpRows(*field.type, part, name, text);
        }
        return;
    }
    // An empty array goes on to the end, where it gets a line with [].
    if (inside && type.kind == Kind::Array && count) {
        for (std::size_t i = 0; i < count; ++i)
            DumpRows(*type.inner, static_cast<const char *>(inside) + i * type.stride, path + u'[' + QString::number(i) + u']', text);
        return;
    }
    text += path + QStringLiteral(" => ");
    text += !inside ? QStringLiteral("null") : type.kind == Kind::Array ? QStringLiteral("[]") : Scalar(type, value);
    text += u'\n';
}

} // namespace

QString Describe(const Type &type, const void *value, bool rows)
{
    if (!rows) return Dump(type, value);
    QString text;
    DumpRows(type, value, {}, text);
    return text;
}

} // namespace Wire
