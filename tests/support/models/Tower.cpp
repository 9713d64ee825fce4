/*
 * Tells how far the player has climbed in the normal, hard and hell towers, and what hell mode
 * keeps besides. The three modes are asked the same questions through TowerInfoDB. The hell fields
 * come from HellModeInfo and stand beside the modes, not within the one for hell.
 */
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerInfoDB.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject TellTower() {
    // The pointer is followed without a check, so the tower information must be there before this
    // model is told.
    const TowerInfoDB& tower = *UserStat::MyStat().tower_info;
    auto told = JSONObject::Object();
    for (const int32_t mode : {TowerInfoDB::NORMAL, TowerInfoDB::HARD, TowerInfoDB::HELL}) {
        auto floors = JSONObject::Object();
        // The floor the player stands on is not among them: at floor 4, the clear states of 1, 2
        // and 3 are told, and at floor 1 none.
        for (int32_t floor = 1; floor < tower.GetFloorIdByTowerMode(mode); ++floor)
            floors.AddField(std::to_string(floor), tower.GetTowerClearStateByTowerMode(mode, floor));
        told.AddField(std::to_string(mode), JSONObject::Object({{"open", tower.IsTowerOpenByTowerMode(mode)},
                                                                {"floor", tower.GetFloorIdByTowerMode(mode)},
                                                                {"stage", tower.GetStageIdByTowerMode(mode)},
                                                                {"floors", floors}}));
    }
    const HellModeInfo& hell = tower.Hell();
    told.AddField("hell heroes", hell.ChallengeUnitRscIds());
    told.AddField("hell draws", hell.ResetCountAllAndSingle());
    told.AddField("hell floors today", hell.ClearCountToday());
    told.AddField("highest hell floor", hell.EnterHighestFloor());
    return told;
}

const ClientModel tower("tower", TellTower);

}  // namespace
}  // namespace gh
