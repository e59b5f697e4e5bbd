#pragma once

// The records that requests and replies share.
#include "records/definitions/Boyfriend.h"
#include "records/definitions/Chat.h"
#include "records/definitions/Common.h"
#include "records/definitions/Error.h"
#include "records/definitions/Item.h"
#include "records/definitions/Memories.h"
#include "records/definitions/Mission.h"
#include "records/definitions/Pet.h"
#include "records/definitions/Progress.h"
#include "records/definitions/Story.h"
#include "records/definitions/User.h"
#include "records/definitions/Versions.h"
