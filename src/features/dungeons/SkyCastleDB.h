#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// The player's progress in the sky castle.
class SkyCastleDB : public AbstractDB {
public:
    enum class SubDB { State, Max };

    static SkyCastleDB& Instance() { return PerRun<SkyCastleDB>(); }

    SkyCastleDB();
};

}  // namespace gh
