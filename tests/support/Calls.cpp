#include "support/Calls.h"

#include "records/endpoints/All.h"

#include <algorithm>

namespace Api {

template<class T> static Call::Record RecordOf()
{
    return {Wire::TypeOf<T>,
            [] { return std::unique_ptr<void, void (*)(void *)>(new T, [](void *record) { delete static_cast<T *>(record); }); }};
}

QString Call::Record::Text(QByteArrayView json, QString *error) const
{
    const auto record = make();
    return Wire::ReadJson(json, type, record.get(), error) ? Wire::Describe(type, record.get(), true) : QString();
}

QByteArray Call::Record::Complete(QByteArrayView json, QString *error) const
{
    const auto record = make();
    return Wire::ReadJson(json, type, record.get(), error) ? Wire::WriteJson(type, record.get()) : QByteArray();
}

const std::vector<Call> &AllCalls()
{
    static const std::vector<Call> calls = [] {
        std::vector<Call> calls;
        AllRequests::ForEach(
            [&]<class Request> { calls.push_back({Request::Path, RecordOf<Request>(), RecordOf<ResponseOf<Request>>()}); });
        return calls;
    }();
    return calls;
}

const Call *FindCall(QByteArrayView path)
{
    const auto found = std::ranges::find(AllCalls(), path, &Call::path);
    return found == AllCalls().end() ? nullptr : &*found;
}

} // namespace Api
