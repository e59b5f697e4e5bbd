#pragma once
// How a request to the device ended. Each gets exactly one answer, in a later frame, whether or not the app was put away
// meanwhile; only a stand-in that is told to stay silent gives none.
#include "engine/core/FrameLoop.h"
#ifndef Q_MOC_RUN
#include <tuple>

enum class Outcome { Done, Cancelled, Refused, Failed, Silent };

// For tasks. An answer that comes after the task has ended finds nobody, which a captured local would not survive:
//
//     const auto [outcome, place] = co_await AnswerOf<Outcome, Place>([&](auto done) { device.Location->Find(7, 7, done); });
template<class... Values, class Ask> TaskOf<std::tuple<Values...>> AnswerOf(Ask ask)
{
    const auto answer = std::make_shared<std::optional<std::tuple<Values...>>>();
    ask([answer](Values... values) { answer->emplace(std::move(values)...); });
    co_await Until([answer] { return answer->has_value(); });
    co_return std::move(**answer);
}
#endif
