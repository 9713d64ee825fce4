/*
 * Spreads freshly loaded static data over the objects that use it. TakeOverStaticData runs the
 * three setters and then sets up GameDBManager. The general row goes group by group into
 * GeneralData, with a few values for EquipmentSys, RankData and the player's UserStat. These are
 * copies, so they follow a new load only when the takeover runs again. A repeated run overwrites
 * them and adds only those jewels that are still lacking.
 */
#include "data/RSCSetters.h"

#include <cstdint>

#include "app/Game.h"
#include "data/GameDBManager.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "features/arena/RankData.h"
#include "features/equipment/EquipmentSys.h"
#include "features/stages/DungeonDB.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// An expansion quantity of 0 for heroes, gear, runes or cards makes GeneralData::ExpansionCost
// throw. Step and cap for runes are not copied, as calcRuneSlotExpandCost reads them from the
// static data.
void CopySlots(const GeneralProtocol& general, GeneralData& data) {
    data.max_hero_total_slot = general.unit_slot_limit_max;
    data.hero_total_slot_expand_qty = general.unit_slot_limit_expand_quantity;
    data.max_equip_total_slot = general.equipment_slot_limit_max;
    data.equip_total_slot_expand_qty = general.equipment_slot_limit_expand_quantity;
    data.max_jewel_total_slot = general.jewel_slot_limit_max;
    data.jewel_total_slot_expand_qty = general.jewel_slot_limit_expand_quantity;
    data.max_rune_total_slot = general.rune_slot_limit_max;
    // The source field ends in "quality" but holds the number of slots that an expansion adds.
    data.rune_total_slot_expand_qty = general.rune_slot_limit_expand_quality;
    data.max_card_total_slot = general.card_slot_limit_max;
    data.card_total_slot_expand_qty = general.card_slot_limit_expand_quantity;
    data.unit_slot_balance_A = general.unit_slot_balance_A;
    data.unit_slot_balance_B = general.unit_slot_balance_B;
    data.equipment_slot_balance_A = general.equipment_slot_balance_A;
    data.equipment_slot_balance_B = general.equipment_slot_balance_B;
    data.card_slot_balance_A = general.card_slot_balance_A;
    data.card_slot_balance_B = general.card_slot_balance_B;
    data.jewel_slot_expand_cost = general.jewel_slot_expand_cost;
}

// Mind the names: powerup_master_lv is the limit of power-ups, while the row's master_lv becomes
// unit_basic_max_lv.
void CopyHeroGrowth(const GeneralProtocol& general, GeneralData& data) {
    data.unit_powerup_cost_const = general.unit_powerup_cost_const;
    data.powerup_master_lv = general.unit_powerup_limit;
    data.unit_max_lv = general.max_lv;
    data.unit_basic_max_lv = general.master_lv;
    data.BreakOutLevel = general.break_out_level_normal;
    data.BreakOutCount = general.break_out_count_normal;
    data.initial_rep_unit_rsc_id = general.initial_leader_unit_rsc_id;
}

void CopyLimits(const GeneralProtocol& general, GeneralData& data) {
    data.frd_reuse_term = general.refresh_term_use_friend_unit;
    data.FriendshipPointLimit = general.max_friendship_point;
    data.max_reward_invite_friend = general.max_reward_invite_friend;
    data.world_boss_max_try_count = general.max_chance_boss_raid;
    // This cost sits inside blackMarketInfo, so whoever replaces that whole struct must carry it
    // over.
    data.blackMarketInfo.blackmarket_refresh_cost = general.refresh_cost_blackmarket_goods;
}

// The setters convert units: a skill time of 150 hundredths becomes 1.5 seconds, a bonus of 30
// percent becomes 0.3, and a delay of 500 milliseconds becomes 0.5 seconds.
void CopyBattle(const GeneralProtocol& general, GeneralData& data) {
    data.SetBATTLE_NORMAL_SKILL_TIME(general.Normal_Skill_time);
    data.SetBATTLE_REDUCE_VAL1(general.Reduceval1);
    data.SetBATTLE_ATTRIBUTE_BONUS(general.Attribute_bonus);
    data.SetBATTLE_GLOBAL_DELAY_TIME(static_cast<float>(general.global_delay_time));
    data.SetBATTLE_TURN_DELAY_TIME(static_cast<float>(general.turn_delay_time));
    // From here on the values are taken as they are, without a change of unit.
    data.BATTLE_DAMAGE_VAL1 = general.Damageval1;
    data.BATTLE_REDUCE_VAL2 = general.Reduceval2;
    data.BATTLE_TURN_DELAY_VALUE = general.turn_delay_const_val;
    data.BATTLE_CONST_DOT_BASE = general.battle_const_dotrr_base;
    data.BATTLE_CONST_DOT_POWER = general.battle_const_dotrr_power;
}

// The hard and hell towers each have a stage that opens them and a last one. The normal tower has
// only its last.
void CopyStages(const GeneralProtocol& general, GeneralData& data) {
    data.treasure_tower_normal_end_stage_id = general.last_floor_tower_stage_id;
    data.treasure_tower_hard_open_stage_id = general.tower_hard_open_stage_id;
    data.treasure_tower_hard_end_stage_id = general.last_floor_tower_hard_stage_id;
    data.treasure_tower_hell_open_stage_id = general.tower_hell_open_stage_id;
    data.treasure_tower_hell_end_stage_id = general.last_floor_tower_hell_stage_id;
    data.equipment_dungeon_end_stage_id = general.last_floor_equipment_stage_id;
    data.jewel_dungeon_end_stage_id = general.last_floor_jewel_stage_id;
}

// The heroes are numbered in the row and named by attribute in GeneralData. Number 4 is light and
// 5 is dark, although GeneralData declares dark first.
void CopyTutorial(const GeneralProtocol& general, GeneralData& data) {
    data.tutorial_stage_id = general.tutorial_stage_id;
    data.tutorial_boss_id = general.tutorial_boss_id;
    data.tutorial_gold_rune_id = general.tutorial_gold_rune_id;
    data.tutorial_unit_fire = general.tutorial_unit_1;
    data.tutorial_unit_water = general.tutorial_unit_2;
    data.tutorial_unit_wood = general.tutorial_unit_3;
    data.tutorial_unit_light = general.tutorial_unit_4;
    data.tutorial_unit_dark = general.tutorial_unit_5;
}

// The limits and times are set first, so that the display and the timer start with the new values.
void SetUpPlayer(const GeneralProtocol& general, UserStat& player) {
    player.StarLimit = general.open_cost_secret_dungeon;
    player.EnergyPlusTime = general.add_time_action_point;
    player.BPPlusTime = general.add_time_battle_point;
    player.AutoPlayPDefaultLimit = general.limit_auto_start;
    player.Update_UserStatUI();
    player.StartTimer();
}

}  // namespace

void QFReqGetRscGeneral::SetDataFromRSC() {
    const GeneralProtocol& general = *Game::RSC().general;
    // Makes the component if there is none yet, so this can be the first use of GeneralData.
    GeneralData& data = GeneralData::GetGeneralData();
    CopySlots(general, data);
    CopyHeroGrowth(general, data);
    CopyLimits(general, data);
    CopyBattle(general, data);
    CopyStages(general, data);
    CopyTutorial(general, data);
    EquipmentSys::powerup_lv_max = general.equip_powerup_limit;
    RankData::Instance().arenaTurnLimit = general.turn_limit;
    SetUpPlayer(general, UserStat::MyStat());
}

void QFReqGetRscDungeon::SetDataFromRSC() {
    DungeonDB::Instance().dungeonSet.Init();
}

// Completes the loaded table itself, so that each shape has two basic jewels. Shape 3, for
// instance, gets the ids 300 and 310, each with its own id as the image.
void QFReqGetRscJewel::SetDataFromRSC() {
    auto& jewels = Game::RSC().jewel->dic;
    for (int32_t shape = 1; shape <= Jewel::SHAPE_MAX; ++shape) {
        for (const int32_t id : {shape * 100, shape * 100 + 10}) {
            // A row that came with the static data takes precedence, and one added by an earlier
            // run is not added twice.
            if (jewels.ContainsKey(id)) continue;
            jewels.Add(id, {.jewel_rsc_id = id, .img_id = id, .shape_type = shape, .option_type = 1});
        }
    }
}

// To be called after each load of the static data, and not before, since every step reads from it.
// Without it the cost functions of GeneralData would mix old copies with new tables.
void TakeOverStaticData() {
    QFReqGetRscGeneral().SetDataFromRSC();
    QFReqGetRscDungeon().SetDataFromRSC();
    QFReqGetRscJewel().SetDataFromRSC();
    GameDBManager::SetupManagerbyRSC();
}

}  // namespace gh
