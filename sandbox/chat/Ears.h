#pragma once
// A small model that hears how serious her words are, where no pattern knows them. content/texts/ears teaches it.
#include <QByteArray>
#include <QString>
#include <string>
#include <unordered_map>

namespace Sandbox {

enum class Weight { Light, Sad, Grave }; // sad: nothing to joke about

class Ears {
public:
    // From the file that the content build makes. Without it, or when it is damaged, everything sounds light.
    explicit Ears(const QByteArray &file = {});

    bool Works() const { return !gates.isEmpty(); }
    Weight Hear(const QString &text) const;

private:
    Weight Weigh(const QString &text) const;

    QByteArray gates;                                   // each: the sum to reach, then the weights
    std::unordered_map<std::u32string, char32_t> signs; // of words that mean much the same
};

} // namespace Sandbox
