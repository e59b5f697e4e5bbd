#pragma once

#include <QByteArrayView>
#include <QString>
#include <span>

namespace Api {

// A call known by its path alone, for logs and tools. Secrets are masked in the texts; a text is empty when the JSON
// does not fit.
struct Call {
    QByteArrayView path;
    QString (*requestText)(QByteArrayView json, QString *error);
    QString (*responseText)(QByteArrayView json, QString *error);
    QByteArray (*completeRequest)(QByteArrayView json, QString *error); // with the fields that the JSON leaves out
};

std::span<const Call> AllCalls();
const Call *FindCall(QByteArrayView path);

} // namespace Api
