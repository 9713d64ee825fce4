#include "features/stages/DungeonDB.h"

namespace gh {

DungeonDB::DungeonDB() {
    AddSubDB({});                                                                       // Equipment
    AddSubDB({});                                                                       // Jewel
    AddSubDB({.updateMaxTimer = 3600});                                                 // Tower
    AddSubDB({});                                                                       // Pet
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateDungeonDB_MythologyEquipment)});  // MythologyEquipment
    AddSubDB({});                                                                       // Rune
    AddSubDB({});                                                                       // Event
    AddSubDB({});                                                                       // UnitAdvance
}

}  // namespace gh
