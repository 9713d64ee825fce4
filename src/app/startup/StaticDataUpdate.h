#pragma once

#include <cstdint>

#include "app/startup/DataUpdate.h"
#include "engine/scene/Routine.h"

namespace gh {

// Loads the static data of the announced version into Game::ghRSC: from the device, or else from the content server.
class StaticDataUpdate : public DataUpdate {
public:
    Routine Run(int32_t version);
};

}  // namespace gh
