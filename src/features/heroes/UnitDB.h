#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// The heroes of the player and of others.
class UnitDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static UnitDB& Instance() { return PerRun<UnitDB>(); }

    UnitDB();
};

}  // namespace gh
