#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// The secret dungeons that are open to the player.
class SecretDB : public AbstractDB {
public:
    enum class SubDB { State, ListDetail, EventState, EventDetail, Max };

    static SecretDB& Instance() { return PerRun<SecretDB>(); }

    SecretDB();
};

}  // namespace gh
