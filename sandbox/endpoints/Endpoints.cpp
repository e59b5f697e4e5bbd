#include "sandbox/endpoints/Endpoints.h"

#include <initializer_list>

namespace Sandbox {

void AddEndpoints(Server &server)
{
    for (auto add : {AddStart, AddAccount, AddProfile, AddHome, AddMissions, AddTodaysWord, AddMemories, AddChat, AddStories, AddPresentBox,
                     AddRoom, AddPresents, AddStore, AddPhotos})
        add(server);
}

} // namespace Sandbox
