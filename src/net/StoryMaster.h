#pragma once
// The tables of all episodes. Whoever shows stories fetches them anew; when the server is away, the last ones serve.
#include "engine/core/Task.h"
#include "records/endpoints/Session.h"

namespace Drov::StoryMaster {
inline const QString StoryMasterSave = QStringLiteral("StoryMaster"), StoryMasterVersionSave = QStringLiteral("StoryMasterVersion");

// False: the server did not answer, and the tables are those of an earlier visit.
TaskOf<bool> ConnectToStoryMaster();
// Empty when there are none, or none that can be read.
Api::MasterStoryResponseDataMaster Load();
} // namespace Drov::StoryMaster
