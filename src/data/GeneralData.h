#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "data/schema/HeroRows.h"
#include "engine/scene/Component.h"
#include "features/arena/ArenaInfo.h"
#include "features/dungeons/PetDungeonInfo.h"
#include "features/shop/BlackMarketInfo.h"
#include "features/worldboss/WorldBossInfo.h"

namespace gh {

struct Dungeon;

// What the player has asked for on the way out of a battle. The village takes it as it is entered, whichever way.
struct ShortCuts {
    bool isVillageShortCut = false;        // The map stays closed.
    bool isSecretDungeonShortCut = false;  // The map opens at the secret dungeons.
    bool isHeroPubShortCut = false;        // The hero hall opens over the screen of the battle.
};

// The balance values in ready form, the costs that follow from them, and state that several screens share.
// QFReqGetRscGeneral fills it whenever the static data has been loaded.
class GeneralData : public Component {
public:
    enum class WEEKDAY { SUN = 0, MON = 1, TUE = 2, WEN = 3, THU = 4, FRI = 5, SAT = 6 };

    struct GachaType {
        static constexpr int32_t Friend = 1, Rare = 2, Combine = 3, FixedCombine = 4, Ticket = 5, OneYearReward = 6,
                                 Ticket_Continue = 7, Advances = 8;
    };

    // In data/GeneralDataRecords.h.
    struct PowerUpRate;
    struct PowerUpRateBonus;
    struct RankInfo;
    struct Ranker;

    // The one of this run. It lives on the root object "Game".
    static GeneralData& GetGeneralData();

    // --- Costs of hero growth. A step beyond its limit costs 0; one that its table lacks raises an ArgumentError.

    static int32_t calcPowerUpPrice(int32_t level);
    static int32_t GetUnitPowerupCost(int32_t quality, int32_t powerupLevel);
    static float GetUnitPowerupRate(int32_t targetQuality, int32_t materialQuality);  // Percent.
    static int32_t GetUnitEvolutionFixCost(int32_t quality);
    static int32_t GetUnitEvolutionRandomCost(int32_t quality);
    static int32_t GetUnitBreakoutCost(int32_t breakoutCount);
    static int32_t GetUniBlessCost(int32_t blessCount);

    // --- Costs of the player's next slot expansion

    // Each expansion costs one step more than the one before, up to the cap.
    static int32_t ExpansionCost(int64_t slotsBought, int32_t slotsPerExpansion, int32_t step, int32_t cap);
    static int32_t calcSlotExpandCost();  // Heroes.
    static int32_t calcEquipmentSlotExpandCost();
    static int32_t calcJewelSlotExpandCost();
    static int32_t calcCardSlotExpandCost();
    static int32_t calcRuneSlotExpandCost();

    // --- Heroes

    int32_t powerup_master_lv = 0;
    int32_t unit_powerup_cost_const = 0;
    int32_t unit_max_lv = 0, unit_basic_max_lv = 0;
    int32_t BreakOutLevel = 0, BreakOutCount = 0;
    int32_t initial_rep_unit_rsc_id = 0;
    std::vector<std::map<std::string, int32_t>> ExceedExpList;

    // --- Slots: the most, how many an expansion adds, and the step (A) and cap (B) of its cost

    int32_t max_hero_total_slot = 0, hero_total_slot_expand_qty = 0;
    int32_t max_equip_total_slot = 0, equip_total_slot_expand_qty = 0;
    int32_t max_jewel_total_slot = 0, jewel_total_slot_expand_qty = 0;
    int32_t max_rune_total_slot = 0, rune_total_slot_expand_qty = 0;
    int32_t max_card_total_slot = 0, card_total_slot_expand_qty = 0;
    int32_t unit_slot_balance_A = 0, unit_slot_balance_B = 0;
    int32_t equipment_slot_balance_A = 0, equipment_slot_balance_B = 0;
    int32_t card_slot_balance_A = 0, card_slot_balance_B = 0;
    int32_t jewel_slot_expand_cost = 0;

    // --- Limits

    static constexpr int32_t jewel_powerup_lv_max = 6;
    int32_t ARTIFACT_MAX_LEVEL = 10;
    int32_t BlockUserLimitCount = 30;
    int32_t FriendshipPointLimit = 0;
    int32_t max_reward_invite_friend = 0;
    int32_t frd_reuse_term = 0;  // Until a friend's hero can be used again.
    int32_t world_boss_max_try_count = 0;

    // --- Stages and the tutorial

    int32_t treasure_tower_normal_end_stage_id = 0;
    int32_t treasure_tower_hard_open_stage_id = 0, treasure_tower_hard_end_stage_id = 0;
    int32_t treasure_tower_hell_open_stage_id = 0, treasure_tower_hell_end_stage_id = 0;
    int32_t equipment_dungeon_end_stage_id = 0, jewel_dungeon_end_stage_id = 0;
    int32_t tutorial_stage_id = 0, tutorial_boss_id = 0, tutorial_gold_rune_id = 0;
    int32_t tutorial_unit_fire = 0, tutorial_unit_water = 0, tutorial_unit_wood = 0;
    int32_t tutorial_unit_dark = 0, tutorial_unit_light = 0;

    // --- Battle. Where there is a setter, it takes the value in the unit of the static data.

    static constexpr int32_t BattleContinueCost = 10;
    float BATTLE_DAMAGE_VAL1 = 0;
    float BATTLE_REDUCE_VAL2 = 0;
    int32_t BATTLE_TURN_DELAY_VALUE = 100;
    int32_t BATTLE_CONST_DOT_BASE = 0, BATTLE_CONST_DOT_POWER = 0;

    float BATTLE_NORMAL_SKILL_TIME() const { return Normal_Skill_time; }
    float BATTLE_REDUCE_VAL1() const { return Reduceval1; }
    float BATTLE_ATTRIBUTE_BONUS() const { return Attribute_bonus; }
    float BATTLE_TURN_DELAY_TIME() const { return turn_delay_time; }
    float BATTLE_GLOBAL_DELAY_TIME() const { return global_delay_time; }
    void SetBATTLE_NORMAL_SKILL_TIME(float hundredths) { Normal_Skill_time = hundredths / 100; }
    void SetBATTLE_REDUCE_VAL1(float percent) { Reduceval1 = percent / 100; }
    void SetBATTLE_ATTRIBUTE_BONUS(float percent) { Attribute_bonus = percent / 100; }
    void SetBATTLE_TURN_DELAY_TIME(float milliseconds) { turn_delay_time = milliseconds / 1000; }
    void SetBATTLE_GLOBAL_DELAY_TIME(float milliseconds) { global_delay_time = milliseconds / 1000; }

    // The skill information box, which grows differently in each language.
    float mini_skill_original_height = 150, mini_skill_original_position = 310;
    float position_per_item() const;
    float height_scale_for_skill_detail() const;

    // Shows that the battle has found a secret dungeon, unless the player wants repeated battles undisturbed.
    void SetIsOpenableSecretDungeon(int32_t bossRscId);

    // --- The collection, by static hero id

    std::vector<int32_t> NewCollectedRscIDs;
    std::set<int32_t> CollectedRscIDs, MasteredRscIDs;

    int32_t GetCollectionCountByAttribute(Unit::AttributeType attribute) const;

    // --- What the screens share

    static inline const Dungeon* LastSelectedDungeon = nullptr;
    static inline const Dungeon* LastSelectedNormalDungeon = nullptr;

    WEEKDAY weekDay = WEEKDAY::SUN;  // The server's.
    ArenaInfo arenaInfo;
    WorldBossInfo worldbossInfo;
    PetDungeonInfo petDungeonInfo;
    BlackMarketInfo blackMarketInfo;
    ShortCuts shortCuts;
    bool isUpdatedGuideQuest = false;
    bool isFirstVisitBlackmarketSinceLogin = true, isFirstVisitPointmarketSinceLogin = true;

private:
    float Normal_Skill_time = 0;
    float Reduceval1 = 0;
    float Attribute_bonus = 0;
    float turn_delay_time = 20;
    float global_delay_time = 1000;
};

}  // namespace gh
