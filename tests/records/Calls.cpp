/*
 * Turns the compile-time list of request types into a table that can be searched by path. Each
 * entry points to functions made for one request and its response, so a caller who knows only the
 * path still gets the typed reading.
 */
#include "records/Calls.h"

#include "records/Codec.h"
#include "records/endpoints/All.h"

#include <algorithm>

namespace Api {
namespace {

template<class Record> QString Text(QByteArrayView json, QString *error)
{
    Record record;
    return FromJson(json, record, error) ? FullText(record) : QString();
}

template<class Request> QByteArray Complete(QByteArrayView json, QString *error)
{
    Request request;
    return FromJson(json, request, error) ? ToJson(request) : QByteArray();
}

} // namespace

std::span<const Call> AllCalls()
{
    // Built at the first call and not changed afterwards, so spans and the pointers from FindCall
    // stay valid.
    static const std::vector<Call> calls = [] {
        std::vector<Call> calls;
        AllRequests::ForEach(
            [&]<class Request> { calls.push_back({Request::Path, Text<Request>, Text<ResponseOf<Request>>, Complete<Request>}); });
        return calls;
    }();
    return calls;
}

const Call *FindCall(QByteArrayView path)
{
    auto calls = AllCalls();
    auto found = std::ranges::find(calls, path, &Call::path);
    return found == calls.end() ? nullptr : &*found;
}

} // namespace Api
