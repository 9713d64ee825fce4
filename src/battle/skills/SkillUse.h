#pragma once

#include <cstdint>
#include <functional>
#include <ranges>
#include <span>
#include <string_view>

#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "engine/base/Math.h"

namespace gh {

using EffectText = BattleSquadSlot::InvocationType;

// A unit that an entry reaches, with the action's record of it.
struct SkillTarget {
    BattleTargetSquad& entry;
    BattleSquadSlot& slot;

    static SkillTarget Of(BattleTargetSquad& entry);  // Raises when the unit has left the field.
    static bool IsOnField(const BattleTargetSquad& entry);
    static bool IsLiving(const BattleTargetSquad& entry);
};

// One entry of one skill, while it is applied. This is what every pattern's handler gets.
struct SkillUse {
    BattleSquadSlot& caster;
    BattleLog& log;
    const ActiveSkill& skill;
    const ActiveSkillPatternInfo& entry;

    int32_t Value() const { return entry.value_cypher; }
    bool IsMainEntry() const { return &entry == &skill.MainSPI(); }
    bool IsNormalAttack() const { return entry.pattern == ActivePattern::HIT_PERCENT_NORMAL; }
    bool IsMagic() const;
    int32_t BuffRscId() const { return ActiveSkillSys::GetBuffRscId(skill, entry); }

    // --- The targets in their order. Each is looked at when the walk gets to it, for earlier ones may change it.
    auto Entries() const { return std::span(log.targetSet.targetDic.begin(), log.targetSet.targetDic.end()); }
    int32_t EntryCount() const { return static_cast<int32_t>(log.targetSet.targetDic.size()); }
    auto AllTargets() const { return Entries() | std::views::transform(SkillTarget::Of); }
    auto Targets() const { return TargetsWhere(SkillTarget::IsOnField); }
    auto LivingTargets() const { return TargetsWhere(SkillTarget::IsLiving); }

private:
    using Filter = std::ranges::filter_view<std::span<BattleTargetSquad>, bool (*)(const BattleTargetSquad&)>;
    std::ranges::transform_view<Filter, SkillTarget (*)(BattleTargetSquad&)> TargetsWhere(
        bool (*matches)(const BattleTargetSquad&)) const {
        return {Filter(Entries(), matches), SkillTarget::Of};
    }
};

// --- Of a slot. These raise a NullReferenceError when there is none.
const QFUnitInstance& UnitIn(const BattleSquadSlot& slot);
const FinalAbility& FinalStats(const BattleSquadSlot& slot);
BattleSquad& SquadOf(const BattleSquadSlot& slot);
BattleSquad& OpponentsOf(const BattleSquadSlot& slot);

// Reading a stat can draw, so these keep the order: the first slot's, then the second's.
bool HasHigherATK(const BattleSquadSlot& first, const BattleSquadSlot& second);
bool HasHigherDEF(const BattleSquadSlot& first, const BattleSquadSlot& second);

bool IsBeyondHealing(const BattleSquadSlot& slot);  // It is unhurt, or a curse keeps it from being healed.

// --- Numbers that the unit reacts to. None is below 0.
BattleDamageInfo HarmOf(int32_t amount);
BattleDamageInfo HealingOf(int32_t amount, bool magic);

// Queues them on the unit as a skill's.
void HandOver(const BattleSquadSlot& unit, const BattleDamageInfo& number, BattleSquadSlot* attacker);
void HandOverNumbers(SkillTarget target, BattleSquadSlot& attacker);  // Those of its entry, which is left without any.

void AfterLastHit(std::function<void()> step);  // Once the action's numbers have been shown.
void RunStepsAfterLastHit();                    // For the actions of awakened skills, which show no hits.

// --- Side effects that several families have
void ResetGlobalCoolTime(BattleSquadSlot& caster);
void HastenOtherSkill(const SkillUse& use, int32_t turns);                   // The caster's.
void DelaySkills(BattleSquadSlot& caster, SkillTarget target, float turns);  // Noted and shown when it takes hold.
bool CastWithoutRoll(const SkillUse& use, int32_t buffRscId, BattleSquadSlot& target);
void FireDispelHooks(BattleSquadSlot& caster, BattleSquadSlot& unit);
void FireRebirthHooks(const SkillUse& use, int32_t revived);

// Static data that a skill cannot do without is missing: the effect is left out, and the battle goes on.
void ReportBadSkillData(std::string_view what, int32_t id);
const Buff* NeededBuffRow(int32_t buffRscId);  // None without one; reported unless the id is 0.

}  // namespace gh
