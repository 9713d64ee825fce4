/*
 * Sets up the parts of the dungeon data and hands out floors by category. All the named floor
 * lists go through FloorsOf(), which numbers the stages of one dungeon in the tree.
 * ClearFloorsBelow() uses the same list to write progress back into those stages.
 */
#include "features/stages/DungeonDB.h"

#include "app/AtLogout.h"
#include "data/schema/DungeonRows.h"

namespace gh {
namespace {

// The instance is looked up when the logout happens, not when this handler is registered.
const AtLogout registered([] { DungeonDB::Instance().dungeonSet.Clear_DungeonStateSaveFile(); });

}  // namespace

DungeonDB::DungeonDB() {
    // The calls carry no key, so their order must match the SubDB enum. A new entry belongs at the
    // same position in both.
    AddSubDB({});                                                                       // Equipment
    AddSubDB({});                                                                       // Jewel
    AddSubDB({.updateMaxTimer = 3600});                                                 // Tower
    AddSubDB({});                                                                       // Pet
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateDungeonDB_MythologyEquipment)});  // MythologyEquipment
    AddSubDB({});                                                                       // Rune
    AddSubDB({});                                                                       // Event
    AddSubDB({});                                                                       // UnitAdvance
}

void DungeonDB::Init() {
    AbstractDB::Init();
    dungeonSet.Init();
    // With used and allowed entries both at 0, each event dungeon has none left until new numbers
    // are set.
    goldDungeonEnterCount = powerupDungeonEnterCount = blessedDungeonEnterCount = 0;
    goldDungeonLimitCount = powerupDungeonLimitCount = blessedDungeonLimitCount = 0;
}

DungeonDB::Floors DungeonDB::FloorsOf(DUNGEON_CATEGORY category, size_t dungeonIndex) const {
    const auto dungeons = dungeonSet.DungeonsOf(category);
    // Covers a category without dungeons too, as index 0 is then already out of range.
    if (dungeonIndex >= dungeons.size()) return {};
    Floors floors;
    // The size before the insertion gives the number, so the first stage is floor 1. The pointers
    // lead into the tree itself, not to copies, and must not be kept beyond the life of its
    // stages.
    for (Stage& stage : dungeons[dungeonIndex]->list)
        floors.push_back({&stage, static_cast<int32_t>(floors.size()) + 1});
    return floors;
}

void DungeonDB::ClearFloorsBelow(int32_t nextFloor, DUNGEON_CATEGORY category, size_t dungeonIndex) const {
    for (const auto& [stage, floor] : FloorsOf(category, dungeonIndex)) {
        // With ten floors, a next floor of 4 clears 1 to 3, and 1 clears nothing. 11 is never met,
        // so the loop runs through and clears all ten.
        if (floor == nextFloor) return;
        stage->SetStageClear(1);
    }
}

DungeonDB::Floors DungeonDB::jewelStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::JEWEL);
}

DungeonDB::Floors DungeonDB::equipmentStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::EQUIPMENT);
}

DungeonDB::Floors DungeonDB::petStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::PET);
}

DungeonDB::Floors DungeonDB::runeStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::RUNE);
}

DungeonDB::Floors DungeonDB::godEquipmentStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::GOD_EQUIPMENT);
}

DungeonDB::Floors DungeonDB::unitAdvanceStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::ADVANCE);
}

DungeonDB::Floors DungeonDB::goldStageDataList() const {
    // The event dungeons are told apart only by their position in the category: 0 here, 1 and 2 in
    // the two methods below. Reordering them in the data would swap their floors.
    return FloorsOf(DUNGEON_CATEGORY::EVENT, 0);
}

DungeonDB::Floors DungeonDB::powerupStoneStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::EVENT, 1);
}

DungeonDB::Floors DungeonDB::blessedUnitStageDataList() const {
    return FloorsOf(DUNGEON_CATEGORY::EVENT, 2);
}

}  // namespace gh
