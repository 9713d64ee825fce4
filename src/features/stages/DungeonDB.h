#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/stages/DungeonSet.h"

namespace gh {

// One floor of a farming dungeon.
struct SpecialDungeonListData {
    Stage* stage = nullptr;
    int32_t floor = 0;  // From 1.
};

// The dungeon tree, and the player's progress in the tower and the farming dungeons.
class DungeonDB : public AbstractDB {
public:
    enum class SubDB { Equipment, Jewel, Tower, Pet, MythologyEquipment, Rune, Event, UnitAdvance, Max };

    static DungeonDB& Instance() { return PerRun<DungeonDB>(); }

    DungeonDB();
    void Init() override;

    DungeonSet dungeonSet;

    // --- The floors, taken from the tree at each call; none when the static data lacks the dungeon.

    using Floors = std::vector<SpecialDungeonListData>;

    Floors jewelStageDataList() const;
    Floors equipmentStageDataList() const;
    Floors petStageDataList() const;
    Floors runeStageDataList() const;
    Floors godEquipmentStageDataList() const;
    Floors unitAdvanceStageDataList() const;
    Floors goldStageDataList() const;
    Floors powerupStoneStageDataList() const;
    Floors blessedUnitStageDataList() const;
    Floors FloorsOf(DUNGEON_CATEGORY category, size_t dungeonIndex = 0) const;

    // As replies tell the player's progress: a floor that the dungeon does not have means that all are cleared.
    void ClearFloorsBelow(int32_t nextFloor, DUNGEON_CATEGORY category, size_t dungeonIndex = 0) const;

    // --- Today's entries into the event dungeons. What is left is negative when more were used than are allowed.

    int32_t goldDungeonEnterCount = 0, goldDungeonLimitCount = 0;
    int32_t powerupDungeonEnterCount = 0, powerupDungeonLimitCount = 0;
    int32_t blessedDungeonEnterCount = 0, blessedDungeonLimitCount = 0;

    int32_t goldDungeonEnterableCount() const { return Left(goldDungeonLimitCount, goldDungeonEnterCount); }
    int32_t powerupDungeonEnterableCount() const { return Left(powerupDungeonLimitCount, powerupDungeonEnterCount); }
    int32_t blessedDungeonEnterableCount() const { return Left(blessedDungeonLimitCount, blessedDungeonEnterCount); }

private:
    static int32_t Left(int32_t limit, int32_t used) { return std::max(limit, 0) - std::max(used, 0); }
};

}  // namespace gh
