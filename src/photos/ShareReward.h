#pragma once
// What she gets for showing him to somebody.
#include "records/definitions/Progress.h"
#include "shell/dialogs/Ask.h"

namespace Drov {
struct ShareReward {
    Words Told;           // a line and a picture for each item; without a text there is nothing to tell
    bool Complete = true; // every present is in the tables

    // `text` takes <items>.
    static ShareReward Of(const Array<Api::DefinitionPresentbox> &presents, const QString &text);
    // To the attribution service.
    static void Report(const QString &what);
};
} // namespace Drov
