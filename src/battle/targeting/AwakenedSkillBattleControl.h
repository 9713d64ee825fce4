#pragma once

#include <cstdint>
#include <span>

#include "battle/targeting/AwakenedSkillInstance.h"

namespace gh {

class BattleSquadSlot;
class QFUnitInstance;
struct AwakenedSkill;

// Gathers the awakened skills that are in force for a hero, and readies the slots of a squad for the battle.
class AwakenedSkillBattleControl {
public:
    using Slots = std::span<BattleSquadSlot* const>;

    static void ClearAwakenedSkill(QFUnitInstance& unit);
    // A skill whose unique number the hero has already becomes an upgrade of that one.
    static void AddAwakenedSkill(QFUnitInstance& unit, const AwakenedSkill& addSkill,
                                 AwakenedSkillInstance::CREATE_TYPE create_type, int64_t enableTime = 0);
    static bool IsHaveAwakenedSkill(const QFUnitInstance& unit, const AwakenedSkill& skill);

    static void SetupAwakenedSkill(QFUnitInstance& unit);           // Outside a battle: what it carries itself.
    static void SetupAwakenedSkillForBattle(QFUnitInstance& unit);  // With its squad's buffs and its hidden skills.

    // These pass over empty slots.
    static void SetupAwakenedSkill(Slots slots);
    static void SetupAwakenedSkill(BattleSquadSlot& slot);
    static void SetupActiveSkillCooltimes(Slots slots);
    static void SetSkillCooltimes(BattleSquadSlot& slot);
    static void SetupStat(Slots slots);
    static void SetDefalutStat(BattleSquadSlot& slot);
};

}  // namespace gh
