#pragma once
// Some things the server tells all day long, and she is to see them once: the day's present, his word, what she has achieved. So
// an answer that got lost, or came when she was on her way elsewhere, costs her nothing.
#include <QString>

namespace Drov::ShownToday {
bool Has(const QString &what);
void Add(const QString &what); // when she has seen it to its end
} // namespace Drov::ShownToday
