/*
 * Turns lists of words into faults, keeps one for each path, and hands them out call by call. Set
 * writes a path's entry, and Take reads it and counts it down.
 */
#include "sandbox/Fault.h"

namespace Sandbox {

bool Faults::Set(const QString &path, const QStringList &words, QString &error)
{
    Fault fault;
    for (const QString &word : words) {
        // The value is everything after the first equals sign, so "message=a=b" gives the message
        // "a=b".
        const QString name = word.section(QLatin1Char('='), 0, 0), value = word.section(QLatin1Char('='), 1);
        const QHash<QString, std::function<void()>> effects{
            {"code", [&] { fault.codes = value.split(QLatin1Char(',')); }},
            {"message", [&] { fault.message = value; }},
            {"status", [&] { fault.status = value.toInt(); }},
            {"html", [&] { fault.html = true; }},
            {"delay", [&] { fault.delay = value.toDouble(); }},
            {"drop", [&] { fault.drop = true; }},
            {"lose", [&] { fault.lose = true; }},
            {"broken", [&] { fault.broken = true; }},
            {"empty", [&] { fault.empty = true; }},
            {"stall", [&] { fault.stall = true; }},
            {"no", [&] { fault.no = true; }},
            {"once", [&] { fault.times = 1; }},
            {"times", [&] { fault.times = value.toInt(); }},
            {"always", [&] { fault.times = -1; }},
            {"off", [&] { fault.times = 0; }},
        };
        if (!effects.contains(name)) {
            error = QStringLiteral("No such fault: ") + name;
            return false;
        }
        effects[name]();
    }
    // Reached only when every word was known: a bad word leaves the path's earlier fault as it
    // was.
    faults[path] = fault;
    return true;
}

Fault Faults::Take(const QString &path)
{
    // An entry for the path hides the one for "*", even when its own count is used up.
    const auto found = faults.find(faults.contains(path) ? path : QStringLiteral("*"));
    if (found == faults.end() || found->times == 0) return {};
    if (found->times > 0) --found->times;
    return *found;
}

} // namespace Sandbox
