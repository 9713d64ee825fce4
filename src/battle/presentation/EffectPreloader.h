#pragma once

#include <cstdint>

#include "battle/presentation/BuffConditionEffects.h"

namespace gh {

class BattleBundle;
class BattleSquad;
class QFUnitInstance;

// Fills a bundle's pools with all that the skills of some units can show, so that nothing is made during the fight.
class EffectPreloader {
public:
    EffectPreloader(BattleBundle& bundle, bool debuffsAreCopied);

    static bool CheckHaveDebuffCpoyPattern();  // Whether anybody in the running battle copies debuffs.
    static bool CheckHaveDebuffCpoyPattern(const QFUnitInstance& unit);

    // --- Whole sides, with what they can summon

    void InitBattleEF_Hero() const;
    void InitBattleEF_Enemy() const;
    void AddPetBuffEfect(SquadSide side, const BattleSquad& squad) const;

    // --- One unit

    void AddSkillResource_By_UnitRSC(SquadSide side, const QFUnitInstance& unit) const;  // The three below.
    void Add_Skill_Effect(const QFUnitInstance& unit) const;
    void Add_Enhanced_Skill_Effect(const QFUnitInstance& unit) const;
    void Add_Buff_Effect(SquadSide side, const QFUnitInstance& unit) const;

    // --- One skill

    void Add_SE_A(const ActiveSkill& skill) const;
    void Add_SE_B(const ActiveSkill& skill) const;
    void Add_SE_M(const ActiveSkill& skill) const;
    void Add_SE_T(const ActiveSkill& skill) const;
    void Add_SE_Buff(const ActiveSkill& skill) const;  // Raises for a buff on a step that casts none.
    void Add_SE_Buff_Awakened(const QFUnitInstance& unit, const AwakenedSkill& skill) const;

private:
    void AddBuffsOf(SquadSide side, const ActiveSkill& skill) const;
    void AddBuffOf(SquadSide side, const QFUnitInstance& unit, const AwakenedSkill& skill) const;
    void Add_Buff_AwakendSkill_Buff_Effect(SquadSide side, const QFUnitInstance& unit, int32_t buffId) const;
    void AddBuffCopies(int32_t buffId, int32_t count) const;

    BattleBundle& bundle_;
    BuffConditionEffects conditions_;
    bool debuffsAreCopied_;
};

}  // namespace gh
