#pragma once

#include <cstdint>
#include <span>

namespace gh {

class BattleSquadSlot;
class BattleTargetSet;
struct ActiveSkill;
struct ActiveSkillPatternInfo;

// Decides whom a skill reaches. The rule of each target id is a row in OwnSquadTargets.cpp or OpponentTargets.cpp; an
// id without one raises an ArgumentError. A confused unit strikes anybody, wherever that is said below.
class TargetingPattern {
public:
    enum class TARGET_SQUAD { OUR_SQUAD = 0, OPPONENT_SQUAD = 1, ALL_SQUAD = 2 };
    // The ids that other rules know by heart. Rows hold them as plain numbers, so they compare with numbers.
    enum TARGET_PATTERN : int32_t {
        TARGET_OUR_SQUAD_ALL = 1047,
        TARGET_MYSLEF = 1050,
        TARGET_BUFF_OUR_SQUAD_ALL = 1147,
        TARGET_DIDED_OUR_SQUAD_RANDOM_1 = 1160,
        TARGET_DIDED_OUR_SQUAD_RANDOM_2 = 1161,
        TARGET_DIDED_OUR_SQUAD_RANDOM_3 = 1162,
        TARGET_DIDED_OUR_SQUAD_RANDOM_4 = 1163,
        TARGET_DIDED_OUR_SQUAD_RANDOM_5 = 1167,
        TARGET_DIDED_OUR_SQUAD_RANDOM_N = 1168,
        TARGET_EXCLUDE_LEGACY_TARGET_OUR_SQUAD_ALL = 1357,
        TARGET_EXCLUDE_LEGACY_TARGET_OUR_SQUAD_ALL2 = 1537,
        TARGET_ENEMY = 2047,
        TARGET_BUFF_OPPONENT_SQUAD_RANDOM_1 = 2140,
        TARGET_BUFF_OPPONENT_SQUAD_ALL = 2147,
        TARGET_DEBUFF_OPPONENT_SQUAD_ALL = 2157,
        TARGET_SPLASH = 2227,
        TARGET_DEF_ATTACK_SLOT_DEF = 2247,
        TARGET_SPLASH_MULTY = 2286,
        TARGET_EXCLUDE_LEGACY_TARGET_OPPONENT_SQUAD_ALL = 2357,
        TARGET_BUFF_OPPONENT_SQUAD_FROM_OUR_SQUAD = 2527,
        TARGET_RANDOM_ONE_BY_REMAIN_ENEMY_COUNT = 2551,
        TARGET_SPLASH_MULTY_BY_EQUAL_POSITION = 2716,
        TARGET_ALL = 3007,
        TARGET_LEGACY_TARGET = 4000,
        TARGET_RECENTLY_ATTACKER = 4001,
        TARGET_ROW_INCLUDE_LEGACY_TARGET = 4002,
        TARGET_LEGACY_TARGET_STATIC = 4999,
        TARGET_BOX = 20116,
    };

    static TARGET_SQUAD GetTargetSquadType(int32_t targetId);
    static bool CheckTrargetPatternList(int32_t targetId);  // Whether it is a CHECK_TARGET_PATTERN: it can find nobody.
    // The id that an action made from an awakened skill aims at.
    static int32_t GetTargetRSCID(int32_t targetId, int32_t count, int32_t applyTiming, bool changeTarget);

    // --- For an action. These clear the markers and note new ones.

    // With confusion. The previous targets are kept for the rules that read them.
    static void DecideTargetOfSkillPattern(BattleSquadSlot& slot, BattleTargetSet& bts, const ActiveSkill& skill,
                                           const ActiveSkillPatternInfo& pattern, bool bClearPrevTarget);
    static void DecideTargetDirectSkillPattern(BattleSquadSlot& slot, BattleTargetSet& bts, const ActiveSkill& skill,
                                               const ActiveSkillPatternInfo& pattern);
    static void DecideTargetDirect(BattleSquadSlot& target, BattleTargetSet& bts);                     // If it lives.
    static void DecideTargetDirectAwakenedActiveSkill(BattleSquadSlot& target, BattleTargetSet& bts);  // Alive or not.
    static void DecideTargetList(std::span<BattleSquadSlot* const> slots, BattleTargetSet& bts);

    // --- Without markers and positions

    static void DecideTargetOfSkillPatternUseCheck(BattleSquadSlot& slot, BattleTargetSet& bts,  // With confusion.
                                                   const ActiveSkill& skill, const ActiveSkillPatternInfo& pattern);
    static void SetTargetPatternID(BattleSquadSlot& slot, BattleTargetSet& bts, int32_t targetId);

    // --- Between the steps of an action. The positions and the count stay.

    static void SiftNonHitedTargets(BattleTargetSet& bts);
    static void RemoveBuffReviveTargets(BattleTargetSet& bts, std::span<BattleSquadSlot* const> slots);

    // --- Questions

    // The living opponent above the main target, else the one below; or none.
    static BattleSquadSlot* Targeting_UpDown(BattleSquadSlot& slot, const BattleTargetSet& bts);
    static bool IsUnrecoverable(const BattleSquadSlot& slot);  // These three hold only for the living.
    static bool IsImmune(const BattleSquadSlot& slot);
    static bool IsImmuneDisturbance(const BattleSquadSlot& slot);
};

}  // namespace gh
