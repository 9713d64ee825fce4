/*
 * Makes up units, skills, buffs and summons by drawing patterns and targets from Lore until they
 * suit each other, and writes them as rows into the game's tables. The public methods choose what
 * a skill is about; SkillOf, AwakenedOf and BuffOf turn that into rows and first make the buffs
 * these name. Since a buff can name further buffs and skills, and a skill can summon creatures
 * with skills, the methods call each other in circles, and depth_ is what ends them. Choices come
 * from the caller's dice, so the order of draws is part of the result.
 */
#include "SkillDesigner.h"

#include "app/Game.h"
#include "battle/buffs/PatternSys.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/PatternHandlers.h"
#include "data/schema/GhRSC.h"
#include "support/HeroBuilder.h"

namespace gh {
namespace {

using Lore::Aim;

constexpr int32_t kOneself = 1050, kUsualEnemy = 2000;
// A buff made at depth 0 names one made at depth 1, which names one at depth 2, and that one names
// none: three in a chain at most.
constexpr int kDeepest = 2;
constexpr int32_t kImages[] = {10001, 10002, 10003, 10004, 10005, 10006, 10007, 10008,
                               10009, 10010, 20001, 20002, 20003, 20004, 20005};

// Decides whether a step gets a buff row of its own; for other steps SkillOf leaves the buff's id
// at 0.
bool LaysBuff(int32_t pattern) {
    return ActiveSkillSys::CheckBuffAndDebuffPattern(pattern, true);
}

// Needs a row for the pattern, as the result is used unchecked. That is why the constructor
// completes the table before anything is drawn.
bool IsOfType(int32_t pattern, Pattern::PATTERN_TYPE type) {
    return PatternSys::GetRSC(pattern)->PatternType() == type;
}

// These buffs name two awakened skills, which BuffOf makes along with them. AnyLasting keeps them
// out of nested rows, so that the nesting stays small.
bool BringsSkills(int32_t buffPattern) {
    using enum SkillPatternInfo::PATTERN;
    return buffPattern == FOX_BURN || buffPattern == FOX_RAIN || buffPattern == AMBITION;
}

}  // namespace

SkillDesigner::SkillDesigner(Dice& dice) : dice_(dice) {
    Lore::CompletePatternTable();
    // Collects eight, and the same one may come twice. Left out are buffs that could as well be
    // awakened skills, unless they protect.
    while (favourites_.size() < 8) {
        const Lore::Lasting lasting = dice_.Pick(Lore::LastingPatterns());
        const bool isPlain = lasting.mayBeAwakened && lasting.type != Pattern::PATTERN_TYPE::PROTECT;
        if (lasting.mayBeBuff && !isPlain) favourites_.push_back(lasting);
    }
}

// --- Units

Unit SkillDesigner::Body(Unit::PurposeType purpose) {
    // Two units in three get 0, the others 1 up to the given most. The draws below keep their
    // order because C++ evaluates a braced list from left to right, and NormalAttack, which draws
    // too and adds a row, is one of them.
    const auto sometimes = [this](int32_t most) { return dice_.OneIn(3) ? static_cast<float>(In({1, most})) : 0; };
    return {.img_id = InTurn(kImages, bodies_++),
            .attribute = In({1, 5}),
            .class_index = In({1, 3}),
            .purpose = static_cast<int32_t>(purpose),
            .exp_table_id = 1,
            .atk_lv1 = In({150, 400}),
            .hp_lv1 = In({500, 1500}),
            .def_lv1 = In({0, 400}),
            .speed = In({70, 160}),
            .critical = static_cast<float>(In({0, 60})),
            .normal_skill = NormalAttack(),
            .penetrate = sometimes(50),
            .dodge = sometimes(40),
            .critical_bonus = 50,
            .crihit_resistance = sometimes(40),
            .healing_over_turn = dice_.OneIn(8) ? 5.f : 0,
            .counterattack_chance = sometimes(30),
            .debuff_resistance = sometimes(40)};
}

// --- Active skills

int32_t SkillDesigner::NormalAttack() {
    using namespace ActivePattern;
    // Five attacks in six are the ordinary hit; the sixth is one of three special ones.
    const int32_t pattern =
        dice_.OneIn(6) ? dice_.Pick({HIT_PERCENT_NORMAL_MULTI_N_BY_TURNCOUNT, HIT_PERCENT_AND_DEBUFF, HIT_PERCENT_DEF})
                       : HIT_PERCENT_NORMAL;
    std::vector<Step> steps{{dice_.OneIn(8) ? 2002 : kUsualEnemy, pattern, 100, 100}};
    if (dice_.OneIn(8)) steps.push_back(StepOf(DBUFF_APPLY, Step::LEGACYTARGET_INDEX));
    ActiveSkill& skill = SkillOf(steps);
    // SkillOf answers a reference to the new row, so a change made here still reaches it.
    skill.bNormalSkill = true;
    return skill.active_skill_rsc_id;
}

// Most patterns hit, and the others need buffs to work on.
int32_t SkillDesigner::AnySkill() {
    if (dice_.OneIn(3)) return SkillWithBuff(AnyLasting([](const auto& lasting) { return lasting.mayBeBuff; }));
    return SkillWithPattern(PatternFor(dice_.Pick({Aim::Opponents, Aim::Opponents, Aim::Opponents, Aim::Opponents,
                                                   Aim::Allies, Aim::Allies, Aim::Fallen, Aim::FreePlaces})));
}

int32_t SkillDesigner::SkillWithPattern(int32_t pattern) {
    std::vector<Step> steps{StepOf(pattern, TargetFor(Lore::AimOfPattern(pattern)))};
    // This pattern builds on a hit, so one is put before it. The early return keeps the swap below
    // from turning the two round.
    if (pattern == ActivePattern::HIT_PERCENT_BASE_PATTERN1_DAMAGE) {
        steps.insert(steps.begin(), StepOf(ActivePattern::HIT_PERCENT, kUsualEnemy));
        return SkillOf(steps).active_skill_rsc_id;
    }
    if (dice_.OneIn(2)) steps.push_back(SecondStep());
    // The wanted pattern may thus also come second. A step that follows an earlier one must not
    // move to the front, where it would have nothing to follow.
    if (steps.size() > 1 && !Lore::FollowsEarlierStep(steps[1].target) && dice_.OneIn(3)) std::swap(steps[0], steps[1]);
    return SkillOf(steps).active_skill_rsc_id;
}

int32_t SkillDesigner::SkillWithTarget(int32_t target) {
    if (target == Step::PREVETARGET_INDEX) return AnySkill();  // It is for awakened skills.
    std::vector<Step> steps{StepOf(PatternFor(Lore::AimOfTarget(target)), target)};
    // Such a target needs a step before it. That step gets the same aim, and TargetFor never
    // answers a target that itself follows another.
    if (Lore::FollowsEarlierStep(target)) {
        const Aim aim = Lore::AimOfTarget(target);
        const int32_t pattern = PatternFor(aim);
        steps.insert(steps.begin(), StepOf(pattern, TargetFor(aim)));
    }
    return SkillOf(steps).active_skill_rsc_id;
}

int32_t SkillDesigner::SkillWithBuff(const Lore::Lasting& lasting) {
    const int32_t pattern = lasting.isDebuff ? ActivePattern::DBUFF_APPLY : ActivePattern::BUFF_APPLY;
    const int32_t everybody = lasting.isDebuff ? 2047 : 1047;
    std::vector<Step> steps{StepOf(pattern, dice_.OneIn(2) ? everybody : TargetFor(Lore::AimOfPattern(pattern)))};
    if (dice_.OneIn(2)) steps.push_back(SecondStep());
    ActiveSkill& skill = SkillOf(steps);
    // Replaces what SkillOf has picked for the first step. The steps must not be swapped here as
    // in SkillWithPattern, for buff1 belongs to the first.
    skill.buff1_rsc_id = BuffOf(lasting);
    return skill.active_skill_rsc_id;
}

// The order counts from 0 and the row from 1, so order 0 becomes skill_order 1. The skill must
// already have its row.
void SkillDesigner::Enhance(int32_t skillId, int32_t order) {
    const ActiveSkill& skill = *ActiveSkillSys::GetRSC(skillId);
    const Step& main = skill.MainSPI();
    EnhancedActiveSkill row{.active_skill_rsc_id = skillId, .skill_order = order + 1};
    if (dice_.OneIn(2)) row.value1 = Lore::ValuesOf(main.pattern).most;
    // Only a skill that already has a first buff gets another one, chosen to harm or help as the
    // main step does.
    if (dice_.OneIn(2) && skill.buff1_rsc_id != 0) row.buff1_rsc_id = BuffFor(main);
    // A skill with two steps has its second place taken, so the cure is offered only to those with
    // one.
    if (dice_.OneIn(2) && skill.activeSkillPatternInfo.size() == 1) {
        row.target2 = TargetFor(Aim::Allies);
        row.pattern2 = ActivePattern::CURE_PERCENT;
        row.value2 = 50;
    }
    Game::RSC().enhanced_active_skill->dic.Set(skillId, row);
}

// Creatures summon nobody in their turn.
int32_t SkillDesigner::PatternFor(Aim aim) {
    // Below the top level the loop turns summons away, so a wish for free places might be searched
    // for in vain. It becomes an attack on opponents instead.
    if (aim == Aim::FreePlaces && depth_ > 0) aim = Aim::Opponents;
    // Half the calls refuse attacks, which gives the rarer patterns a fair share.
    const bool avoidsHits = dice_.OneIn(2);
    // Draws until something fits and has no other way out, so Lore must know a pattern for each
    // aim that is no attack.
    for (;;) {
        const int32_t pattern = dice_.Pick(Lore::ActivePatterns());
        if (pattern == ActivePattern::HIT_PERCENT_BASE_PATTERN1_DAMAGE) continue;  // It needs a hit before it.
        if (avoidsHits && IsOfType(pattern, Pattern::PATTERN_TYPE::ATTACK)) continue;
        if (depth_ > 0 && IsOfType(pattern, Pattern::PATTERN_TYPE::SUMMON)) continue;
        if (Lore::AimOfPattern(pattern) == aim) return pattern;
    }
}

int32_t SkillDesigner::TargetFor(Aim aim) {
    for (;;) {
        const int32_t target = dice_.Pick(Lore::Targets());
        // Targets that lean on an earlier step are refused, which makes the answer fit for a
        // skill's first step too.
        if (Lore::AimOfTarget(target) == aim && !Lore::FollowsEarlierStep(target)) return target;
    }
}

SkillDesigner::Step SkillDesigner::StepOf(int32_t pattern, int32_t target) {
    return {target, pattern, In(Lore::ValuesOf(pattern)), 100};
}

SkillDesigner::Step SkillDesigner::SecondStep() {
    const Aim aim = dice_.OneIn(12) ? Aim::Fallen : dice_.Pick({Aim::Opponents, Aim::Allies});
    const int32_t pattern = PatternFor(aim);
    // Two times in three, and for the fallen always, the step finds a target of its own instead of
    // the inherited index.
    Step step = StepOf(pattern, aim != Aim::Fallen && dice_.OneIn(3) ? Step::LEGACYTARGET_INDEX : TargetFor(aim));
    if (dice_.OneIn(4)) step.prob = 50;
    return step;
}

// The steps must not be empty. The first step's buff goes to buff1 and the second's to buff2: a
// hit followed by a debuff leaves buff1 at 0 and fills buff2.
ActiveSkill& SkillDesigner::SkillOf(std::vector<Step> steps) {
    const auto buffOf = [&](size_t step) {
        return step < steps.size() && LaysBuff(steps[step].pattern) ? BuffFor(steps[step]) : 0;
    };
    const bool hits = IsOfType(steps[0].pattern, Pattern::PATTERN_TYPE::ATTACK);
    // Drawn ahead because two fields need it. With 4, four skills in five start at 4 and the fifth
    // anywhere from 0 to 4.
    const int32_t cooltime = In({2, 6});
    ActiveSkill& skill = Build::ActiveRow({.icon_id = 101,
                                           .cooltime = cooltime,
                                           .count = hits || dice_.OneIn(6) ? dice_.Pick({1, 1, 2, 3}) : 1,
                                           .activeSkillPatternInfo = steps,
                                           .buff1_rsc_id = buffOf(0),
                                           .buff1_prob = dice_.Pick({50, 100, 100}),
                                           .ui_target_id = 202,
                                           .init_coolval = dice_.OneIn(5) ? In({0, cooltime}) : cooltime,
                                           .buff2_rsc_id = buffOf(1),
                                           .buff2_prob = dice_.Pick({50, 100, 100})});
    // The look and the creatures are filed under the skill's id, so they have to wait until the
    // row has one. The reference is used after ProvideCreatures has added more skills, so the
    // table must keep its rows in place.
    skill.effect_rsc_id = LookOf(skill);
    for (const Step& step : steps) {
        if (IsOfType(step.pattern, Pattern::PATTERN_TYPE::SUMMON)) ProvideCreatures(skill.active_skill_rsc_id);
    }
    return skill;
}

// The effects are those of the sample's five elements.
int32_t SkillDesigner::LookOf(const ActiveSkill& skill) {
    const Step& main = skill.MainSPI();
    const bool isHostile = Lore::AimOfTarget(main.target) == Aim::Opponents;
    // Of the skills against opponents with a one-sided target a third shoot, half move (3/4 of the
    // other 2/3) and a sixth do neither.
    const bool shoots = isHostile && !Lore::ReachesBothSides(main.target) && dice_.OneIn(3);
    const bool moves = isHostile && !shoots && !dice_.OneIn(4);
    const int32_t element = In({11, 15});
    const SkillEffect look{
        .skill_effect_id = skill.active_skill_rsc_id,
        .move_type = moves ? dice_.OneIn(2) ? 1 : In({3, 11}) : 2,
        .application_type = Lore::IsArea(main.target) && dice_.OneIn(2) ? 2 : 1,
        .animation = dice_.Pick({"B_attack", "B_skill", "B_skill2", "B_skill3"}),
        .attack_effect_id = element,
        .bolt_delay = 0.25f,
        .bolt_effect_id = shoots ? element : 0,
        .main_effect_id = dice_.OneIn(4) ? element : 0,
        .target_delay = dice_.Pick({0.f, 0.25f, 0.4f}),
        .target_effect_id = element,
        .main_type = In({1, 2}),
        .ani_repeat = In({0, 1}),
        .ani_timing = moves && dice_.OneIn(4) ? In({1, 4}) : 0,
        .bolt_duration = 0.35f,
        .bolt_multiple_delay = dice_.Pick({0.f, 0.1f}),
    };
    return Game::RSC().skill_effect->dic.Set(look.skill_effect_id, look).skill_effect_id;
}

// The raised depth holds while the creature's own skills are made: they summon nobody, and their
// buffs name fewer further buffs. It is lowered again before the summon row is filled.
void SkillDesigner::ProvideCreatures(int32_t skillId) {
    ++depth_;
    Unit creature = Body(Unit::PurposeType::SUMMON);
    // From 500 to 1500 hit points this leaves about 167 to 500.
    creature.hp_lv1 /= 3;
    if (dice_.OneIn(2)) creature.active_skill_id_list.push_back(AnySkill());
    if (dice_.OneIn(2)) creature.awakened_skill_id_list.push_back(Triggered(dice_.Pick(Lore::TriggeredTimings()), {}));
    --depth_;

    SummonItem item{.summon_rsc_id = skillId,
                    .unit_id = Build::UnitRow(creature).unit_rsc_id,
                    .level_type = In({0, 3}),
                    .level_value = In({1, 5}),
                    .summon_number = In({1, 3}),
                    .dependency = In({0, 1}),
                    .location_Type = dice_.Pick({0, 0, 1, 2})};
    while (std::ssize(item.positions) < item.summon_number) item.positions.push_back(dice_.OneIn(3) ? In({1, 9}) : 0);
    Game::RSC().summon->tDic.Set(skillId, {item});
}

// --- Buffs

Lore::Lasting SkillDesigner::AnyLasting(auto fits) {
    // Goes on until fits accepts one, so some buff must suit, and in nested rows one that brings
    // no skills. One draw in eight comes from the favourites.
    for (;;) {
        const Lore::Lasting lasting = dice_.OneIn(8) ? dice_.Pick(favourites_) : dice_.Pick(Lore::LastingPatterns());
        if (!fits(lasting) || (depth_ > 0 && BringsSkills(lasting.pattern))) continue;
        if (!lasting.mayBeAwakened || dice_.OneIn(3)) return lasting;  // Few buffs with rules, many with a number.
    }
}

int32_t SkillDesigner::BuffFor(const Step& step) {
    // Goes by the pattern's aim and not by the step's target, so any target will do in the step
    // passed in.
    const bool harms = Lore::AimOfPattern(step.pattern) == Aim::Opponents;
    return BuffOf(AnyLasting([=](const auto& lasting) { return lasting.mayBeBuff && lasting.isDebuff == harms; }));
}

int32_t SkillDesigner::BuffOf(const Lore::Lasting& lasting) {
    using enum SkillPatternInfo::PATTERN;
    const int32_t pattern = lasting.pattern;
    // Three patterns always stack, and one in ten of those that could be awakened skills. They
    // last 10,000 so that they pile up to their maximum instead of running out.
    const bool stacks = pattern == OBSERVATION || pattern == DIVERSITY || pattern == SHARP ||
                        (lasting.mayBeAwakened && dice_.OneIn(10));
    Buff row{.buff_type = lasting.isDebuff,
             .pattern_rsc_id = pattern,
             .value = In(lasting.values),
             .duration = stacks ? 10'000 : In({1, 4}),
             .cycle = 1,
             .exception = !lasting.isDebuff && dice_.OneIn(10),
             .stack = stacks,
             .stack_max = stacks ? In({2, 4}) : 0};
    // The deepest buff is built without naming another; this is where the chain ends.
    if (depth_ >= kDeepest) return Build::BuffRow(row).buff_rsc_id;

    ++depth_;
    // The blessing always leads to the same kind of shield. Other buffs get a debuff, and the step
    // here serves only to ask BuffFor for a harmful one.
    row.invoke_rsc_id = pattern == BLESSING_SHIELD
                            ? Build::BuffRow({.pattern_rsc_id = SHIELD_BY_DAMAGED, .duration = 2}).buff_rsc_id
                            : BuffFor(StepOf(ActivePattern::DBUFF_APPLY, kUsualEnemy));
    if (BringsSkills(pattern)) {
        const auto brought = [this](int32_t action, int32_t target) {
            return AwakenedOf(Lore::Timing::STATIC, {}, StepOf(action, target)).awakened_skill_rsc_id;
        };
        // The burning one harms with a debuff and a hit to hit points, the other two help with a
        // buff and a cure.
        const bool burns = pattern == FOX_BURN;
        row.awakend_skill_rsc_id_1 = brought(burns ? ActivePattern::DBUFF_APPLY : ActivePattern::BUFF_APPLY, 1505);
        row.awakend_skill_rsc_id_2 = brought(burns ? ActivePattern::HP_PERCENT : ActivePattern::CURE_PERCENT, kOneself);
    }
    // No return stands between the raising and this line, so the depth is always balanced. The row
    // itself is built last, when the ids it names exist.
    --depth_;
    return Build::BuffRow(row).buff_rsc_id;
}

// --- Awakened skills

int32_t SkillDesigner::AnyAwakened() {
    switch (In({0, 2})) {
        case 0: return Passive(AnyLasting([](const auto& lasting) { return lasting.mayBeAwakened; }));
        case 1: return Reacting(dice_.Pick(Lore::Reactions()));
        default: {
            const Lore::Timing timing = dice_.Pick(Lore::TriggeredTimings());
            return Triggered(timing, AnyCondition());
        }
    }
}

int32_t SkillDesigner::Passive(const Lore::Lasting& lasting) {
    // Three in four hold without a condition; the fourth has one and so needs the timing at which
    // it is checked.
    const bool isConditional = dice_.OneIn(4);
    const Step step{kOneself, lasting.pattern, In(lasting.values), 100};
    AwakenedSkill& skill = isConditional ? AwakenedOf(Lore::Timing::CAL_BASE_STAT, AnyCondition(), step)
                                         : AwakenedOf(Lore::Timing::STATIC, {}, step);
    if (dice_.OneIn(3)) skill.range = In({1, 7});
    return skill.awakened_skill_rsc_id;
}

int32_t SkillDesigner::Triggered(Lore::Timing timing, Lore::Condition condition) {
    // A third of the skills give a lasting effect instead of an action, except at the one timing
    // named here.
    if (dice_.OneIn(3) && timing != Lore::Timing::ENEMY_REBIRTH_BY_ACTIVESKILL) {
        const Lore::Lasting effect = AnyLasting([](const auto& lasting) { return lasting.mayBeAwakened; });
        // A debuff must not fall on the skill's own holder, so it goes by another index than a
        // buff.
        const int32_t holder = effect.isDebuff ? Step::LEGACYTARGET_OWNER_INDEX : kOneself;
        return AwakenedOf(timing, condition, {holder, effect.pattern, In(effect.values), 100}).awakened_skill_rsc_id;
    }

    const Aim aim = dice_.Pick({Aim::Opponents, Aim::Allies});
    Step step = StepOf(PatternFor(aim), 0);
    // A statement of its own, since C++ leaves open which argument of a call is evaluated first,
    // and both calls draw.
    step.target = TargetFor(aim);
    // Where the action's targets may be taken over, half the skills do so, a sixth take the
    // previous index (1/3 of the rest) and a third keep the drawn target.
    if (!Lore::FindsItsOwnTargets(step.pattern)) {
        if (dice_.OneIn(3)) step.target = Step::PREVETARGET_INDEX;
        if (Lore::HasActionTargets(timing) && dice_.OneIn(2)) step.target = Step::LEGACYTARGET_INDEX;
    }
    return AwakenedOf(timing, condition, step).awakened_skill_rsc_id;
}

int32_t SkillDesigner::Reacting(const Lore::Reaction& reaction) {
    // A pattern with a handler gets a value from its range in Lore; without one it gets a fixed
    // 30.
    const bool isAction = PatternHandlers::Find(reaction.pattern) != nullptr;
    const Step step =
        isAction ? StepOf(reaction.pattern, reaction.target) : Step(reaction.target, reaction.pattern, 30, 100);
    return AwakenedOf(reaction.timing, reaction.condition, step).awakened_skill_rsc_id;
}

int32_t SkillDesigner::BuffingEverybody() {
    const Lore::Timing timing = dice_.Pick({Lore::Timing::WAVE_START, Lore::Timing::DEFENCE_AFTER});
    const Step step =
        dice_.OneIn(3) ? StepOf(ActivePattern::DBUFF_APPLY, 2047) : StepOf(ActivePattern::BUFF_APPLY, 1047);
    return AwakenedOf(timing, {}, step).awakened_skill_rsc_id;
}

// Works on a copy, so the first skill stays as it was. With its id cleared the copy becomes a row
// of its own.
int32_t SkillDesigner::UpgradeOf(int32_t awakenedId) {
    AwakenedSkill upgrade = *AwakenedSkillSys::GetRSC(awakenedId);
    upgrade.awakened_skill_rsc_id = 0;
    upgrade.checkval_upgrade = upgrade.check_pattern == static_cast<int32_t>(Lore::Condition::RANDOM_UNDER);
    upgrade.applyval_upgrade = In({0, 2});
    // A quarter in whole numbers, but at least 1: 30 becomes 7, and 3, which would become 0,
    // becomes 1.
    upgrade.apply_value = std::max(upgrade.apply_value / 4, 1);
    return Build::AwakenedRow(upgrade).awakened_skill_rsc_id;
}

AwakenedSkill& SkillDesigner::AwakenedOf(Lore::Timing timing, Lore::Condition condition, const Step& step) {
    using namespace ActivePattern;
    const Lore::CheckValues checked = Lore::CheckValuesOf(condition);
    // Two patterns are named beside LaysBuff because they do something else as well as laying a
    // buff, and need its row too.
    const bool needsBuff = LaysBuff(step.pattern) || step.pattern == RESURRECT_AND_DEBUFF ||
                           step.pattern == HP_STATIC_X_AND_UNSPELL_AND_BUFF;
    AwakenedSkill& skill = Build::AwakenedRow({.icon_id = 1,
                                               .check_timing = static_cast<int32_t>(timing),
                                               .check_value = In(checked.first),
                                               .check_pattern = static_cast<int32_t>(condition),
                                               .apply_target = step.target,
                                               .apply_value = step.value,
                                               .apply_pattern = step.pattern,
                                               .buff_rsc_id = needsBuff ? BuffFor(step) : 0,
                                               .buff_prob = dice_.Pick({50, 100, 100}),
                                               .check_value2 = In(checked.second),
                                               .awakend_skill_max_count = In({1, 2})});
    // Comes after the row is built, since the creatures are filed under its new id.
    if (IsOfType(step.pattern, Pattern::PATTERN_TYPE::SUMMON)) ProvideCreatures(skill.awakened_skill_rsc_id);
    return skill;
}

// Half the answers are drawn from the whole list; the other half are split between no condition
// and mere chance, which keeps many skills easy to set off.
Lore::Condition SkillDesigner::AnyCondition() {
    if (dice_.OneIn(2)) return dice_.Pick(Lore::Conditions());
    return dice_.Pick({Lore::Condition::NONE, Lore::Condition::RANDOM_UNDER});
}

}  // namespace gh
