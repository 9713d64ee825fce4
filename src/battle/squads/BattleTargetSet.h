#pragma once

#include <cstdint>
#include <vector>

#include "battle/squads/BattleDamageInfo.h"
#include "battle/squads/SquadTypes.h"
#include "core/FixedList.h"

namespace gh {

class BattleSquad;
struct ActiveSkill;

// One target of an action. It names the unit, not the slot, and so stays true when slots are emptied or swapped.
struct BattleTargetSquad {
    enum class TARGET_TYPE { MAIN = 0, SUB = 1 };

    int64_t unit_id = 0;
    int32_t rsc_id = 0;
    TARGET_TYPE target_type = TARGET_TYPE::MAIN;
    SquadUse use_type = SquadUse::FOR_BATTLE;
    bool isHited = false;    // The effect has reached it.
    bool isApplyed = false;  // The buff or change has taken hold.
    bool isMiss = false;
    bool isInnerBuffApply = false;
    BattleDamageList degree_list;

    SquadSide SquadType() const;
    BattleSquadSlot* GetBSS() const;  // None when the unit has left the field.
    int GetSquadSlotIndex() const;    // Raises when it has.
};

// One place of a grid on which an action plays.
struct BattleSquadPos {
    BattleSquad* squad = nullptr;
    int squad_position = -1;

    BattleSquadSlot* JustTargetSlot() const;
};

// What an action hits and where it plays. Entries and positions are the set's own values, so a copy shares nothing.
class BattleTargetSet {
public:
    using Targets = FixedList<BattleTargetSquad, 18>;

    FixedList<BattleSquadPos, 36> posList;
    Targets targetDic;         // One entry a unit, in the order of adding. Walk a copy while removing.
    SlotList targetRushList;   // The further targets of a rush.
    SlotList targetSplashDic;  // Those that a bouncing bolt visits, in its order; a slot may come again.
    int32_t skill_index = -1;  // -1 for a normal attack or a counter.
    int32_t repeat_count = 0;
    const ActiveSkill* tSkill = nullptr;
    int32_t targetCount = 0;                    // As the targeting rule counts, which need not be the entries.
    std::vector<int32_t> awakendSkillOnceList;  // The awakened patterns that have had their one use in this action.
    bool isPatternChange = false;               // The rule fell back to its other choice of targets.

    void Clear();          // All but the skill's index.
    void TargetSetInit();  // The targets and positions only.
    void ClearPositions() { posList.clear(); }
    // A copy without the skill, the dead, the misses and the amounts.
    void Clone(const BattleTargetSet& other);

    void AddPosition(BattleSquad* squad, int index);  // Nothing while the markers are blocked.
    // An entry of the same unit is replaced in its place.
    BattleTargetSquad& AddTarget(int64_t unitId, int32_t rscId, BattleTargetSquad::TARGET_TYPE targetType);
    void AddTargetRush(BattleSquadSlot* slot);
    void RemoveTarget(int64_t unitId);
    void DeleteMainFirstTarget();

    // Each may be none.
    const BattleTargetSquad* FindTarget(int64_t unitId) const;
    const BattleTargetSquad* FirstTarget() const;
    const BattleTargetSquad* mainFirstTarget() const;

    SlotList TargetSlots() const;  // Of the entries whose units are on the field.
    int ToatlCountTargetRush() const { return static_cast<int>(targetRushList.size()); }
    int GetAttributeCount() const;  // Among the living.
    bool IsHaveLiveUnits() const;
    bool IsHaveSummonUnits() const;
    bool IsUseSKill() const { return skill_index != -1; }

    static int32_t JudgeRandValue();  // A draw from 1 to 10,000.
};

}  // namespace gh
