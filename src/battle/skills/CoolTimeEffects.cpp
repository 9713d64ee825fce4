/*
 * Runs the skill patterns that lengthen, shorten or clear cool times, along with those that set a
 * unit's normal gauge or cast a second ready skill. CoolTimeChanges ties patterns to handlers, and
 * the Reduce ones select a rule by their REDUCE_TYPE. AffectPatternREDUCE asks that rule first
 * whether it works at all, then for each living target whether to skip it, by how many turns and
 * what to do, and at last runs a closing step. One Change travels through the whole entry, so a
 * closing step can use what the targets have gained. Skill buttons are looked up again after cool
 * times have been changed.
 */
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/skills/PatternHandlers.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "engine/base/Random.h"

namespace gh {
namespace Cooling {
namespace {

// Stands for "all that is left" when handed to ReduceCoolTime. HastenLastUsed also compares with
// it: an entry whose value is exactly this shows the text of a reset instead of a reduction.
constexpr int32_t kWholeCoolTime = 100'000;

// One entry's change of cool times, on its way through the targets.
struct Change : SkillUse {
    // It is overwritten before each target, so a closing step would find the last target's number
    // here.
    int32_t turns = 0;  // For the target at hand.
    // The sum of what ReduceCoolTime reported, over skills and targets. Only HastenAll adds to it,
    // so the rules for the last used skill and the random skill leave it at zero.
    int32_t totalGain = 0;
};

// A null pointer means the default: no condition, nobody skipped, the entry's value as turns,
// nothing done.
struct Rule {
    REDUCE_TYPE type{};
    // It also keeps `after` from running.
    bool (*works)(const SkillUse&) = nullptr;  // False leaves the targets unreached.
    // A target skipped here is not marked as hit either.
    bool (*skips)(const BattleSquadSlot&) = nullptr;
    int32_t (*turns)(const SkillUse&, const BattleSquadSlot& target) = nullptr;  // In place of the entry's value.
    void (*each)(Change&, SkillTarget) = nullptr;
    // Runs once for an entry, even if no target was alive.
    void (*after)(const Change&) = nullptr;
};

// --- By how many turns

int32_t OneTurn(const SkillUse&, const BattleSquadSlot&) {
    return 1;
}

int32_t ItsBuffCount(const SkillUse&, const BattleSquadSlot& target) {
    return target.buffDish.ExistBuffCount();
}

// Rounds up: 5 buffs give 3 turns, 1 gives 1, and none gives 0.
int32_t HalfItsBuffCount(const SkillUse&, const BattleSquadSlot& target) {
    return (target.buffDish.ExistBuffCount() + 1) / 2;
}

// Counts the caster's opponents, whichever side the target is on. With three of them alive, each
// target gains three turns.
int32_t LivingOpponents(const SkillUse& use, const BattleSquadSlot&) {
    return OpponentsOf(use.caster).GetAliveSlotCount();
}

// --- Pushing skills back

// The action player shows the text of the patterns that do nothing else.
void DelaySilently(Change& change, SkillTarget target) {
    // The result replaces whatever mark the entry had, so a dodge or an immunity clears an earlier
    // one.
    target.entry.isApplyed =
        ActiveSkillSys::ACTIVESKILL_COOLTIME_UP(change.caster, target.slot, static_cast<float>(change.turns));
}

void Delay(Change& change, SkillTarget target) {
    DelaySkills(change.caster, target, static_cast<float>(change.turns));
}

// Needs both an entry that is not the main one and a skill with a debuff pattern; otherwise no
// target is reached or marked.
bool FollowsDebuff(const SkillUse& use) {
    return !use.IsMainEntry() && ActiveSkillSys::IsHaveDeBuffPattern(use.skill);
}

// Reads the mark as earlier steps left it. AffectPatternREDUCE must therefore not clear isApplyed
// before calling the hook.
void DelayUnaffected(Change& change, SkillTarget target) {
    if (!target.entry.isApplyed) Delay(change, target);
}

// Looks up the target's board index in the caster's squad: a target at index 2 is delayed only
// while the caster's side has a living unit at index 2.
void DelayFaced(Change& change, SkillTarget target) {
    const auto place = static_cast<size_t>(target.slot.GetSlotCampBoardIndex());
    if (SquadOf(change.caster).squad.at(place)->IsExistLivingUnit()) Delay(change, target);
}

void DelayWeaker(Change& change, SkillTarget target) {
    if (HasHigherATK(change.caster, target.slot)) Delay(change, target);
}

// --- Bringing them closer

// Calls back for each skill that has gained. A unit does not hasten the skill that it is using.
void HastenAll(Change& change, BattleSquadSlot& target, int32_t turns, auto onGain) {
    // Only the caster's own use is held back. A skill made by an awakened one may shorten the
    // skill with the same id.
    const bool isUser = target.unit_id == change.caster.unit_id && !change.skill.bMadeByAwaken;
    for (int index = 0; index < target.SkillCount(); ++index) {
        if (isUser && target.SkillAt(index).active_skill_rsc_id == change.skill.active_skill_rsc_id) continue;
        // The gain is what really came off, not what was asked for. If three skills gain 2, 0 and
        // 1, the total rises by 3 and onGain is called twice.
        const int32_t gain = target.GetSkillCooltime(index).ReduceCoolTime(turns);
        change.totalGain += gain;
        if (gain > 0) onGain();
    }
    target.buttons.DiscoverSkillButtons();
}

enum class TextOn { Nobody, Caster, Target };

// The text appears once for each skill that gained, so a target with three cooling skills may show
// it three times. The entry is marked as applied only for an awakened skill, and only on a gain.
template <TextOn shower>
void Hasten(Change& change, SkillTarget target) {
    HastenAll(change, target.slot, change.turns, [&] {
        if (shower != TextOn::Nobody)
            (shower == TextOn::Caster ? change.caster : target.slot).ShowText(EffectText::COOLTIME_REDUCE);
        if (change.skill.bMadeByAwaken) target.entry.isApplyed = true;
    });
}

// The entry's value plays no part here.
void MakeReady(Change& change, SkillTarget target) {
    HastenAll(change, target.slot, kWholeCoolTime, [&] { change.caster.ShowText(EffectText::COOLTIME_INIT); });
}

void HastenLastUsed(Change& change, SkillTarget target) {
    // The target may not have used a skill yet, and the one it used is looked up again among its
    // own skills. Either search may come back empty, and then nothing happens.
    const ActiveSkill* used = target.slot.awakenedSkillDish.GetBattleInfo().GetUsedActiveSkill();
    const ActiveSkill* own = used ? target.slot.GetSkill(*used) : nullptr;
    if (!own) return;
    if (target.slot.GetSkillCooltime(*own)->ReduceCoolTime(change.turns) > 0) {
        change.caster.ShowText(change.turns == kWholeCoolTime ? EffectText::COOLTIME_INIT
                                                              : EffectText::COOLTIME_REDUCE);
    }
    target.slot.buttons.DiscoverSkillButtons();
}

// Collects pointers to the target's own cool times, so the reduction below acts on the unit itself
// and not on a copy.
void HastenOneAtRandom(Change& change, SkillTarget target) {
    FixedList<SkillCoolTime*, BattleSquadSlot::active_skill_max> cooling;
    for (SkillCoolTime& coolTime : target.slot.CoolTimes()) {
        // Ready skills stay out of the draw; otherwise it could fall on one that has nothing to
        // gain.
        if (coolTime.RemainCooltime() > 0) cooling.push_back(&coolTime);
    }
    if (cooling.empty()) return;
    // The upper bound has to be exclusive, as the size is no valid index. A single candidate is
    // taken without drawing a random number.
    const int pick = cooling.size() == 1 ? 0 : Random::Int(0, static_cast<int>(cooling.size()));
    if (cooling[static_cast<size_t>(pick)]->ReduceCoolTime(change.turns) < 1) return;
    change.caster.ShowText(EffectText::COOLTIME_REDUCE);
    target.entry.isApplyed = true;
    target.slot.buttons.DiscoverSkillButtons();
}

// Used as a skip, so its rule reaches only targets at full health.
bool IsHurt(const BattleSquadSlot& target) {
    return target.HP() < target.MAX_HP();
}

// The skill itself gains what it has given. Going by way of its share of the cool time may lose a turn.
void HastenItselfByTotal(const Change& change) {
    const SkillCoolTime* coolTime = change.caster.GetSkillCooltime(change.skill);
    if (!coolTime) return;
    const auto length = static_cast<float>(coolTime->GetSkillCoolTime());
    // The callee rounds down, so a product that comes out just under 3 takes off 2 turns.
    // HastenAll has passed over this very skill if the caster was among the targets, and this is
    // where it gets its gain.
    ActiveSkillSys::ACTIVESKILL_COOLTIME_DOWN(change.caster, change.skill,
                                              static_cast<float>(change.totalGain) / length * length);
}

// Runs as a closing step, so each other skill loses one turn per entry, however many targets there
// are. The text does not depend on a gain.
void HastenCastersOthers(const Change& change) {
    BattleSquadSlot& caster = change.caster;
    for (int index = 0; index < caster.SkillCount(); ++index) {
        if (caster.SkillAt(index).active_skill_rsc_id != change.skill.active_skill_rsc_id) {
            caster.GetSkillCooltime(index).ReduceCoolTime(1);
            caster.ShowText(EffectText::COOLTIME_REDUCE);
        }
        caster.buttons.DiscoverSkillButtons();
    }
}

// --- The squad's cool time

void FreeSquadForEach(Change& change, SkillTarget) {
    ResetGlobalCoolTime(change.caster);
}

// Does its work inside the condition and then answers false: the reset happens once, needs no
// living target, and leaves the targets unmarked.
bool FreeSquadInstead(const SkillUse& use) {
    ResetGlobalCoolTime(use.caster);
    return false;
}

// A kind that the table leaves out only reaches its targets.
const Rule& RuleOf(REDUCE_TYPE type) {
    using enum REDUCE_TYPE;
    // With all pointers null, AffectPatternREDUCE still marks the living targets as hit but
    // changes no cool time.
    static constexpr Rule kIdle;
    // Static, because the function returns a reference into the table. The first row of a kind
    // wins, so a second row for it would have no effect.
    static constexpr Rule kRules[] = {
        {.type = ACTIVESKILL_COOLTIME_UP, .each = DelaySilently},
        {.type = ACTIVESKILL_COOLTIME_UP_BY_BUFF_COUNT, .turns = ItsBuffCount, .each = DelaySilently},
        {.type = ACTIVESKILL_COOLTIME_UP_NOT_APPLY_DEBUFF, .works = FollowsDebuff, .each = DelayUnaffected},
        {.type = ACITVESKILL_COOLTIME_UP_BY_EQUAL_POSITION, .turns = OneTurn, .each = DelayFaced},
        {.type = ACTIVESKILL_COOLTIME_UP_BY_TARGET_ATK, .turns = OneTurn, .each = DelayWeaker},
        {.type = ACTIVESKILL_COOLTIME_UP_1, .turns = OneTurn, .each = Delay},
        {.type = ACTIVESKILL_COOLTIME_DOWN, .each = Hasten<TextOn::Nobody>},
        {.type = ACTIVESKILL_COOLTIME_DOWN_AGAIN, .each = Hasten<TextOn::Nobody>, .after = HastenItselfByTotal},
        {.type = ACTIVESKILL_COOLTIME_DOWN_BY_REMAIN_ENEMY, .turns = LivingOpponents, .each = Hasten<TextOn::Caster>},
        {.type = ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL, .each = HastenLastUsed},
        {.type = ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT, .turns = ItsBuffCount, .each = Hasten<TextOn::Nobody>},
        {.type = ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT_2, .turns = HalfItsBuffCount, .each = Hasten<TextOn::Nobody>},
        {.type = ACTIVESKILL_COOLTIME_DOWN_1_BY_FULL_HP,
         .skips = IsHurt,
         .turns = OneTurn,
         .each = Hasten<TextOn::Target>},
        {.type = ACTIVESKILL_COOLTIME_DOWN_BY_RANDOM_SKILL, .each = HastenOneAtRandom},
        {.type = ACTIVESKILL_COOLTIME_INIT, .each = MakeReady},
        {.type = GLOBAL_COOLITME_INIT, .each = FreeSquadForEach},
        {.type = GLOBAL_COOLTIME_INIT_ATTCKET_SQUAD, .works = FreeSquadInstead},
        {.type = OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK, .after = HastenCastersOthers},
    };
    const Rule* rule = std::ranges::find(kRules, type, &Rule::type);
    return rule != std::end(kRules) ? *rule : kIdle;
}

// A skill that was waiting to be cast is no longer ready.
void WithdrawChosenSkill(BattleSquadSlot& target) {
    // Has to stand before the running battle is asked for, since a preview unit must not touch its
    // scheduler or panel.
    if (target.use_type == SquadUse::FOR_PREVIEW) return;
    BattleATB& scheduler = Battlefield::Running().ATB;
    SkillPanel& panel = scheduler.PanelOf(SquadOf(target));
    panel.HideSkillCoolGauge(target, false);
    const bool wasChosen = target.IsHeroSide() ? scheduler.choice.CancelReservedHeroActiveSkill(target)
                                               : scheduler.choice.CancelReservedEnemyActiveSkill(target);
    // The panel belongs to the squad. Its marks are cleared only when this unit's own reservation
    // was cancelled, so a choice made for a squadmate keeps them.
    if (!wasChosen) return;
    panel.UnmarkStartedSkill();
    panel.UnmarkReservedSkill();
}

}  // namespace
}  // namespace Cooling

void ActiveSkillSys::AffectPatternREDUCE(const SkillUse& use, REDUCE_TYPE type) {
    const Cooling::Rule& rule = Cooling::RuleOf(type);
    if (rule.works && !rule.works(use)) return;
    // Created once for the entry, outside the loop, so that totalGain adds up over the targets.
    Cooling::Change change{use};
    for (const SkillTarget target : use.AllTargets()) {
        if (!target.slot.IsLivingUnit() || (rule.skips && rule.skips(target.slot))) continue;
        // Worked out afresh for each target, because the number may depend on its buffs.
        change.turns = rule.turns ? rule.turns(use, target.slot) : use.Value();
        if (rule.each) rule.each(change, target);
        // Says that the target was reached, not that anything changed; isApplyed is left to the
        // hooks.
        target.entry.isHited = true;
    }
    if (rule.after) rule.after(change);
}

// True means that the delay got past immunity and the roll, not that a turn was added.
bool ActiveSkillSys::ACTIVESKILL_COOLTIME_UP(Slot& attacker, Slot& target, float turns) {
    // Checked before the roll, so an immune target shows no dodge text.
    if (AwakenedSkillSys::CheckSkillCoolTimeUpImmune(target)) return false;
    if (!IsSuccessNegativePattern(attacker, target, 0)) {
        target.ShowText(EffectText::DODGE_ATK);
        return false;
    }
    // Fractions are dropped: 1.9 turns delay by 1.
    for (SkillCoolTime& coolTime : target.CoolTimes()) coolTime.ExtendCoolTime(std::floor(turns));
    Cooling::WithdrawChosenSkill(target);
    target.buttons.DiscoverSkillButtons();
    return true;
}

// Touches one skill only, and does nothing if the caster has no cool time for it.
void ActiveSkillSys::ACTIVESKILL_COOLTIME_DOWN(Slot& caster, const ActiveSkill& skill, float turns) {
    SkillCoolTime* coolTime = caster.GetSkillCooltime(skill);
    if (!coolTime) return;
    if (coolTime->ReduceCoolTime(FloorToInt(turns)) > 0) caster.ShowText(EffectText::COOLTIME_REDUCE);
    caster.buttons.DiscoverSkillButtons();
}

void ActiveSkillSys::ACTIVESKILL_COOLTIME_DOWN_BY_TARGET(Slot& target, float turns) {
    bool gained = false;
    // The |= does not stop at the first gain, so each cool time is shortened. The text below then
    // appears once for the unit, unlike in HastenAll.
    for (SkillCoolTime& coolTime : target.CoolTimes()) gained |= coolTime.ReduceCoolTime(FloorToInt(turns)) > 0;
    if (!gained) return;
    target.buttons.DiscoverSkillButtons();
    target.ShowText(EffectText::COOLTIME_REDUCE);
}

namespace PatternHandlers {
namespace {

// PUSH fills the added action speed to its maximum and the other kind sets it to zero; neither
// adds to what was there. Only the variant with a buff writes isApplyed.
void AffectPatternNormalGauge(const SkillUse& use, NORMAL_GAUGE_TYPE type, bool laysBuff) {
    for (const auto [entry, slot] : use.AllTargets()) {
        if (!slot.IsLivingUnit()) continue;
        slot.SetADDED_ACTION_SPEED(type == NORMAL_GAUGE_TYPE::PUSH ? BattleATB::ACTION_SPEED_MAX : 0);
        if (laysBuff) entry.isApplyed = CastWithoutRoll(use, use.BuffRscId(), slot);
        entry.isHited = true;
    }
}

// One in an action, and its cool time does not start.
void CastOtherReadySkill(const SkillUse& use) {
    BattleSquadSlot& caster = use.caster;
    AwakenedSkillBattleInfo& counters = caster.awakenedSkillDish.GetBattleInfo();
    // The counter lives in the caster's battle info and not in this call, so a second run does
    // nothing until it has been set back.
    for (int index = 0; index < caster.SkillCount() && counters.MAKE_ACTIVE_SKILL_COUNT < 1; ++index) {
        const ActiveSkill& other = caster.SkillAt(index);
        if (other.active_skill_rsc_id == use.skill.active_skill_rsc_id) continue;
        if (caster.GetSkillCooltime(index).RemainCooltime() >= 1) continue;

        if (BSUIInfo* bar = caster.BSUI_INFO()) bar->SkillCastHide(false, other.field_name);
        ++counters.ACTIVE_SKILL_COUNT;
        ++counters.ACTIVE_SKILL_COUNT_FOR_CARD;
        AwakenedSkillSys::ApplyAwakenedSkill(AwakenedSkillSys::ApplyTiming::ACTIVE_READY, &caster, &caster);
        // Raised before the entries are made: should one of them lead back here, the loop ends at
        // once instead of casting again. It also ends this loop after the first skill found.
        ++counters.MAKE_ACTIVE_SKILL_COUNT;
        for (const ActiveSkillPatternInfo& entry : other.activeSkillPatternInfo) {
            AwakenedSkillSys::MakeActiveSkillByActiveSkill(caster, &caster, other, entry);
        }
    }
}

}  // namespace

Rows CoolTimeChanges() {
    using Type = REDUCE_TYPE;
    using enum NORMAL_GAUGE_TYPE;
    // Shared by two patterns that differ only in the kind of hit.
    constexpr auto kHastenOthers = Reduce<Type::OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK>;
    constexpr auto Pattern_ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL =
        Reduce<Type::ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL>;
    // Some kinds have a rule but no row here, such as ACTIVESKILL_COOLTIME_UP_1, which the copy
    // patterns use. A new kind needs a rule above as well as a row, or it will only mark its
    // targets.
    static constexpr Row kRows[] = {
        {ACTIVESKILL_COOLTIME_UP, Reduce<Type::ACTIVESKILL_COOLTIME_UP>},
        {ACTIVESKILL_COOLTIME_UP_BY_BUFF_COUNT, Reduce<Type::ACTIVESKILL_COOLTIME_UP_BY_BUFF_COUNT>},
        {ACTIVESKILL_COOLTIME_UP_NOT_APPLY_DEBUFF, Reduce<Type::ACTIVESKILL_COOLTIME_UP_NOT_APPLY_DEBUFF>},
        {ACTIVESKILL_COOLTIME_DOWN, Reduce<Type::ACTIVESKILL_COOLTIME_DOWN>},
        {ACTIVESKILL_COOLTIME_DOWN_AGAIN, Reduce<Type::ACTIVESKILL_COOLTIME_DOWN_AGAIN>},
        {ACTIVESKILL_COOLTIME_DOWN_BY_REMAIN_ENEMY, Reduce<Type::ACTIVESKILL_COOLTIME_DOWN_BY_REMAIN_ENEMY>},
        {ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL, Pattern_ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL},
        {ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL_FOR_REBIRTH, Pattern_ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL},
        {ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT, Reduce<Type::ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT>},
        {ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT_2, Reduce<Type::ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT_2>},
        {ACTIVESKILL_COOLTIME_RATE_DOWN_BY_RANDOM_SKILL, Reduce<Type::ACTIVESKILL_COOLTIME_DOWN_BY_RANDOM_SKILL>},
        {ACTIVESKILL_COOLTIME_INIT, Reduce<Type::ACTIVESKILL_COOLTIME_INIT>},
        {GLOBAL_COOLTIME_INIT, Reduce<Type::GLOBAL_COOLITME_INIT>},
        {OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK, Then<kHastenOthers, Hit<HIT_TYPE::PERCENT>>},
        {OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK_CRITICAL_ADD_ATTACK,
         Then<kHastenOthers, Hit<HIT_TYPE::PERCENT_REPEAT_IS_CRITICAL>>},
        {COOLTIME_CHECK_IMMEDIATELY_ACTIVESKILL_MAKE, CastOtherReadySkill},
        {PUSH_NORMAL_GAUGE, With<AffectPatternNormalGauge, PUSH, false>},
        {PUSH_NORMAL_GAUGE_AND_BUFF, With<AffectPatternNormalGauge, PUSH, true>},
        {PULL_NORMAL_GAUGE, With<AffectPatternNormalGauge, PULL, false>},
    };
    return kRows;
}

}  // namespace PatternHandlers
}  // namespace gh
