#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/dungeons/SkyCastleData.h"

namespace gh {

// The sky castle: what its schedule opens now, and the player's progress there.
class SkyCastleDB : public AbstractDB {
public:
    enum class SubDB { State, Max };

    static SkyCastleDB& Instance() { return PerRun<SkyCastleDB>(); }

    SkyCastleDB();

    void Init() override;

    SkyCastleData data;
};

}  // namespace gh
