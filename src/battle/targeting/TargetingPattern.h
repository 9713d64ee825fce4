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
        TARGET_OUR_SQUAD = 1047,
        TARGET_MYSLEF = 1050,
        TARGET_ENEMY = 2047,
        TARGET_SPLASH = 2227,
        TARGET_SPLASH_MULTY = 2286,
        TARGET_SPLASH_MULTY_FROM_OPPOSITE = 2716,
        TARGET_ALL = 3007,
        TARGET_RANDOM_BOX = 20116,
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
