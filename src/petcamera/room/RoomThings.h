#pragma once
// What each of the two rooms is made of, and which track of its timelines moves what.
#include <QString>

#include <vector>

namespace Drov {
struct RoomThings {
    struct Thing {
        const char *role, *model, *place; // the place is empty for things that move
        bool inFront = false;             // he can be behind it
    };
    QString group, hisTimeline, petTimeline, model;
    std::vector<Thing> things;
    std::vector<std::pair<const char *, const char *>> hisTracks, petTracks; // track and role; "/face" names its face
    std::vector<const char *> hidden;                                        // until they are needed

    static const RoomThings &Of(int boyfriendId); // anybody but Ibe lives in the first
    static const std::vector<const char *> His;   // shown whenever he is there
};
} // namespace Drov
