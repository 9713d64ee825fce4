#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// Players' profiles on the account platform.
class AmbrelUserDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static AmbrelUserDB& Instance() { return PerRun<AmbrelUserDB>(); }

    AmbrelUserDB();
};

}  // namespace gh
