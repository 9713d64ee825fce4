/*
 * Picks the request that starts a battle from the current dungeon category and, in the tower, from
 * the stage's level. Stage id, floor, repeat flag and party are gathered once and bound into the
 * returned StartRequest. Sending it a second time therefore repeats the same arguments, even if
 * the player's selection has changed since.
 */
#include "battle/setup/requests/StartRequest.h"

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleStartRequests.h"
#include "data/schema/DungeonRows.h"
#include "features/parties/PartyDB.h"
#include "features/worldraid/requests/RaidBattleRequests.h"

namespace gh {

StartRequest StartRequest::OfCurrentStage() {
    using enum DUNGEON_CATEGORY;
    const Stage& stage = Battle::CurrentStage();
    const int32_t id = stage.stage_id, floor = BattleInfo::Instance().CurrentFloor();
    const bool repeats = BattleInfo::Instance().AutoRepeatPlay() == BattleInfo::AutoRepeatPlayState::Active;
    const JSONObject party = PartyDB::Instance().partySet.CurParty().GetPartyAbilityInfo();
    switch (Battle::Category()) {
        case TOWER_OF_TREASURE:
            // Level 3 is hell, 2 is hard and any other level is the normal tower. Hell has no
            // repeat flag among its arguments.
            if (stage.lv == 3) return Of<QFReqBattleStartTowerHell>(id, floor, party);
            if (stage.lv == 2) return Of<QFReqBattleStartTowerHard>(id, floor, repeats, party);
            return Of<QFReqBattleStartTower>(id, floor, repeats, party);
        case EQUIPMENT: return Of<QFReqBattleStartEquipment>(id, floor, repeats, party);
        case JEWEL: return Of<QFReqBattleStartJewel>(id, floor, repeats, party);
        case PET: return Of<QFReqBattleStartPet>(id, floor, repeats, party);
        case GOD_EQUIPMENT: return Of<QFReqBattleStartMythologyEquipment>(id, floor, repeats, party);
        case RUNE: return Of<QFReqBattleStartRune>(id, floor, repeats, party);
        case EVENT: return Of<QFReqBattleStartEvent>(id, floor, repeats, party);
        case ADVANCE: return Of<QFReqBattleStartAdvances>(id, floor, repeats, party);
        // The raid is sent without floor and repeat flag.
        case WORLD_RAID: return Of<QFReqBattleStartRaid>(id, party);
        // Categories not named above also end up here, so a new one needs its own case unless it
        // starts like a story stage.
        default: return Of<QFReqBattleStartNormal>(id, repeats, party);
    }
}

}  // namespace gh
