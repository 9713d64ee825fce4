/*
 * Gives the skill handlers their common tools: checked access to a slot's unit, stats and squads,
 * the making and queueing of damage and healing numbers, and side effects that several skills
 * share. Handlers walk the targets of a SkillUse, build a number with HarmOf or HealingOf, and
 * pass it to HandOver, which gives it to the unit's display. Steps that must wait for the end of
 * the action are left with the running battlefield's log manager. A missing unit or squad raises,
 * whereas a missing row of static data is logged and its effect left out.
 */
#include "battle/skills/SkillUse.h"

#include "battle/buffs/BuffSys.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "battle/targeting/TargetingPattern.h"
#include "engine/base/Log.h"

namespace gh {

// Targets and LivingTargets filter the entries before they get here. AllTargets does not, so an
// entry without a slot raises during that walk.
SkillTarget SkillTarget::Of(BattleTargetSquad& entry) {
    return {entry, Required(entry.GetBSS(), "The slot of a target")};
}

bool SkillTarget::IsOnField(const BattleTargetSquad& entry) {
    return entry.GetBSS() != nullptr;
}

bool SkillTarget::IsLiving(const BattleTargetSquad& entry) {
    const BattleSquadSlot* slot = entry.GetBSS();
    return slot && slot->IsLivingUnit();
}

// A skill without an effect row counts as not magic.
bool SkillUse::IsMagic() const {
    constexpr int32_t kMagicType = 2;
    const SkillEffect* effect = ActiveSkillSys::GetEffect(skill);
    return effect && effect->main_type == kMagicType;
}

// --- Of a slot

const QFUnitInstance& UnitIn(const BattleSquadSlot& slot) {
    return Required(slot.Unit(), "The unit of a slot");
}

const FinalAbility& FinalStats(const BattleSquadSlot& slot) {
    return UnitIn(slot).ability.fEnvAbility;
}

BattleSquad& SquadOf(const BattleSquadSlot& slot) {
    return Required(slot.GetBattleSquad(), "The squad of a slot");
}

BattleSquad& OpponentsOf(const BattleSquadSlot& slot) {
    return Required(slot.GetOpponentBattleSquad(), "The opposing squad");
}

bool HasHigherATK(const BattleSquadSlot& first, const BattleSquadSlot& second) {
    // This value is read in a statement of its own because C++ does not fix which operand of a
    // comparison is evaluated first.
    const int32_t own = FinalStats(first).ATK();
    return own > FinalStats(second).ATK();
}

bool HasHigherDEF(const BattleSquadSlot& first, const BattleSquadSlot& second) {
    const int32_t own = FinalStats(first).DEF();
    return own > FinalStats(second).DEF();
}

bool IsBeyondHealing(const BattleSquadSlot& slot) {
    return slot.HP() >= slot.MAX_HP() || TargetingPattern::IsUnrecoverable(slot);
}

// --- Numbers

BattleDamageInfo HarmOf(int32_t amount) {
    // An amount of -5 becomes 0, so a calculation that falls below zero cannot turn harm into
    // healing.
    return {.degree = std::max(amount, 0), .is_unit_action_damage = true, .is_use_death_before_timing = true};
}

// Starts from HarmOf, so the floor of 0 and the timing flags are the same. What marks it as
// healing is is_positive, not the sign of the amount.
BattleDamageInfo HealingOf(int32_t amount, bool magic) {
    BattleDamageInfo number = HarmOf(amount);
    number.is_positive = true;
    number.is_masic_damage = magic;
    return number;
}

void HandOver(const BattleSquadSlot& unit, const BattleDamageInfo& number, BattleSquadSlot* attacker) {
    // A unit without a display gets no number, and nothing is raised.
    if (QFBattleDamage* display = unit.BattleDamage()) display->SetDamage(true, {&number, 1}, attacker);
}

void HandOverNumbers(SkillTarget target, BattleSquadSlot& attacker) {
    if (auto* display = target.slot.BattleDamage()) display->SetDamage(true, target.entry.degree_list, &attacker);
    // The list is emptied even if there was no display, so a second call for the same entry cannot
    // queue the same numbers again.
    target.entry.degree_list.clear();
}

// --- The battle

void AfterLastHit(std::function<void()> step) {
    // The step runs later than the call that leaves it, so whatever it captures by reference must
    // still exist by then.
    Battlefield::Running().logManager.SetFinalAttackAction(std::move(step));
}

void RunStepsAfterLastHit() {
    Battlefield::Running().logManager.DoFinalAttackAction();
}

// --- Side effects

void ResetGlobalCoolTime(BattleSquadSlot& caster) {
    if (caster.use_type == SquadUse::FOR_PREVIEW) return;  // Its squads have none.
    BattleATB& scheduler = Battlefield::Running().ATB;
    scheduler.PanelOf(SquadOf(caster)).ResetGlobalCooltimeEffect();
    scheduler.choice.GetGlobalCoolTime(SquadOf(caster)).Reset();
    caster.ShowText(EffectText::GLOBAL_COOLTIME_INIT);
}

// Ends quietly if the caster has no other skill, if that skill has no cooldown, or if the
// reduction comes to less than 1. The text and the refreshed buttons therefore appear just when
// something has changed.
void HastenOtherSkill(const SkillUse& use, int32_t turns) {
    const ActiveSkill* other = use.caster.GetOtherSkill(use.skill);
    SkillCoolTime* coolTime = other ? use.caster.GetSkillCooltime(*other) : nullptr;
    if (!coolTime || coolTime->ReduceCoolTime(turns) < 1) return;
    use.caster.ShowText(EffectText::COOLTIME_REDUCE);
    use.caster.buttons.DiscoverSkillButtons();
}

void DelaySkills(BattleSquadSlot& caster, SkillTarget target, float turns) {
    // The result is written either way, so a delay that fails also clears a mark left on the entry
    // by an earlier effect.
    target.entry.isApplyed = ActiveSkillSys::ACTIVESKILL_COOLTIME_UP(caster, target.slot, turns);
    if (target.entry.isApplyed) target.slot.ShowText(EffectText::COOLTIME_EXTEND);
}

// Neither the buff's chance nor the target's resistance is rolled here. The row is looked up
// first, so a missing buff answers false without reaching Spell. The caster's ATK is read at the
// moment of casting.
bool CastWithoutRoll(const SkillUse& use, int32_t buffRscId, BattleSquadSlot& target) {
    return NeededBuffRow(buffRscId) && target.buffDish.Spell({.buff_rsc_id = buffRscId,
                                                              .attacker_atk = FinalStats(use.caster).ATK(),
                                                              .attacker_slot = &use.caster,
                                                              .bActiveSkill = use.skill.bMadeByAwaken,
                                                              .bSeedOfLifeBuff = true});
}

// The first hook gets the dispelled unit in both places, and the second gets the caster and the
// unit, so the two arguments must not be unified.
void FireDispelHooks(BattleSquadSlot& caster, BattleSquadSlot& unit) {
    ActiveSkillSys::Check_Unspell_After(&unit, &unit);
    ActiveSkillSys::Check_UnSpell_Skill_AFTER(&caster, &unit);
}

void FireRebirthHooks(const SkillUse& use, int32_t revived) {
    // Skills made by an awakening fire neither hook.
    if (use.skill.bMadeByAwaken) return;
    ActiveSkillSys::Check_EnemyRebirth_After(use.caster, revived);
    ActiveSkillSys::Check_HeroRebirth_After(use.caster, use.skill, revived);
}

// --- Bad data

void ReportBadSkillData(std::string_view what, int32_t id) {
    Log::Error("The static data has no " + std::string(what) + " " + std::to_string(id));
}

// An id of 0 stands for no buff in the data, which is why it gives null without a report.
const Buff* NeededBuffRow(int32_t buffRscId) {
    const Buff* row = BuffSys::GetRSC(buffRscId);
    if (!row && buffRscId != 0) ReportBadSkillData("buff", buffRscId);
    return row;
}

}  // namespace gh
