#pragma once
// Every call by its path alone, for tests and tools that treat all of them alike.
#include "records/Codec.h"

#include <memory>
#include <vector>

namespace Api {

struct Call {
    struct Record {
        const Wire::Type &type;
        std::unique_ptr<void, void (*)(void *)> (*make)();

        // What the JSON says, secrets masked; empty when it does not fit.
        QString Text(QByteArrayView json, QString *error) const;
        // The JSON with the fields that it leaves out; empty when it does not fit.
        QByteArray Complete(QByteArrayView json, QString *error) const;
    };

    QByteArrayView path;
    Record request, response;
};

const std::vector<Call> &AllCalls();
const Call *FindCall(QByteArrayView path);

} // namespace Api
