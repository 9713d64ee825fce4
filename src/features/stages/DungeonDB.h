#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/stages/DungeonSet.h"

namespace gh {

// The dungeon tree, and the player's progress in the tower and the farming dungeons.
class DungeonDB : public AbstractDB {
public:
    enum class SubDB { Equipment, Jewel, Tower, Pet, MythologyEquipment, Rune, Event, UnitAdvance, Max };

    static DungeonDB& Instance() { return PerRun<DungeonDB>(); }

    DungeonDB();

    DungeonSet dungeonSet;
};

}  // namespace gh
