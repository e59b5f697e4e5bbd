#pragma once
// The one way to pay. A dialog only asks; what she chose is paid for here, also when the dialog or its screen is gone by then:
//
//     Purchase::Begin(this, Api::ExchangeRingRequest{.exchange_number = 2}, [=](const auto &answer) { ... });
//
// What follows runs only once the server has sold it. A refusal has been told to her, and everything is as it was. An answer that
// gets lost leads to the title, where every Deal ends: the next start shows what she has.
#include "net/Endpoint.h"
#include "shell/screens/Deal.h"
#include "shell/screens/UIBase.h"
#ifndef Q_MOC_RUN

namespace Drov::Purchase {
// Within a Deal that asks before or goes on afterwards. None: it was not sold.
template<class Request> TaskOf<std::optional<typename Request::Data>> Pay(Request request)
{
    Api::Endpoint<Request> call;
    call.Request = std::move(request);
    co_await call.Connect();
    if (!call.Ok()) co_return std::nullopt;
    co_return std::move(call.Response.data).value_or(typename Request::Data());
}

// From the tap to the answer. The question, if given, closes then, whatever the answer is.
template<class Request, class Follows> void Begin(UIBase *question, Request request, Follows follows)
{
    Deal::Begin([=, question = Ref(question)]() -> Task {
        const auto answer = co_await Pay(request);
        if (question) question->Hide();
        if (answer) follows(*answer);
    });
}
} // namespace Drov::Purchase
#endif
