/*
 * Defines how the kinds of hit differ. Small functions over HitTerms give the base amount, the
 * condition or the count that a kind goes by, and one table joins them with the steps from
 * HitSteps into a HitRule for each special kind. HitRule::Of spreads that table once into an array
 * indexed by kind and hands out references to it. The functions here read the battle's state and
 * leave it as it is; hits are carried out by whoever asks for the rule.
 */
#include "battle/skills/HitRules.h"

#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/skills/HitSteps.h"
#include "battle/squads/Battlefield.h"
#include "engine/base/Random.h"

namespace gh {
namespace HitSteps {
namespace {

// --- Bases

float Nothing(const HitTerms&) {
    return 0;
}

// Takes the value as points, so 500 means 500, whatever the attacker's stats. The other bases that
// use the value read it as a percentage.
float TheValue(const HitTerms& hit) {
    return hit.value;
}

// A value of 150 with a defence of 400 gives 600.
float OfOwnDefence(const HitTerms& hit) {
    return hit.value / 100 * static_cast<float>(FinalStats(hit.attacker).DEF());
}

float OfOwnDefenceAndItsLead(const HitTerms& hit) {
    const int64_t own = FinalStats(hit.attacker).DEF();
    const auto lead = static_cast<float>(own - FinalStats(hit.target).DEF());
    // A hundredth of the lead is added to the percentage. With value 100 and defences of 3000
    // against 2000, the lead of 1000 adds 10, and 110 percent of 3000 is 3300. A target with more
    // defence lowers it: 1000 against 3000 gives 80 percent, so 800.
    return (hit.value + lead / 100) / 100 * static_cast<float>(own);
}

// Goes by the full hit points, so the attacker's wounds do not weaken the hit.
float OfOwnHealth(const HitTerms& hit) {
    return hit.value / 100 * static_cast<float>(hit.attacker.MAX_HP());
}

float OfAttackAndItsLead(const HitTerms& hit) {
    // Cut off at 0, so a target with the higher attack does not lower the result. With value 150,
    // power 1200 and an attack of 1000 on the other side, 1800 and 300 make 2100.
    const float lead = std::max(hit.power - static_cast<float>(FinalStats(hit.target).ATK()), 0.0f);
    return hit.value / 100 * hit.power + hit.value / 100 * lead;
}

// The damage comes in through addDamage, which has to be filled before the hit is valued. If it is
// negative it counts as 0, and so does the base.
float OfFirstEntrysDamage(const HitTerms& hit) {
    return hit.value / 100 * static_cast<float>(std::max(hit.addDamage, 0));
}

// The total is spread evenly: value 300 and power 1000 on three targets give 1000 to each.
float DividedAmongTargets(const HitTerms& hit) {
    return hit.value / 100 * hit.power / static_cast<float>(hit.targetCount);
}

// hitIndex starts at 0, hence the 1 added. A value of 40 gives 40, 80 and 120 percent of the power
// on the first three hits. The count starts again with each target.
float GrowingWithEachHit(const HitTerms& hit) {
    return hit.value * static_cast<float>(hit.hitIndex + 1) / 100 * hit.power;
}

float GrowingWithRuneTurns(const HitTerms& hit) {
    // The turns already gone, without the current one: a total of 10 with 6 remaining makes 3, so
    // a value of 20 gives 60 percent of the power. With 9 of 10 remaining it makes 0, and so does
    // the base.
    const int32_t turns =
        BattleQueries::GetRuneBossTotalTurn() - 1 - Battlefield::Running().queries.GetRuneBossRemainTurn();
    return hit.power * (hit.value * static_cast<float>(turns) / 100);
}

// --- Conditions

bool HalfOfTheTime(const HitTerms&) {
    // The whole numbers 0 to 49 pass, which is one half of the range. Each call draws anew, so
    // asking twice for one hit could give two answers and would shift the draws that follow.
    return FloorToInt(Random::Real(0, 100)) <= 49;
}

bool IsCritical(const HitTerms& hit) {
    return hit.critical;
}

// Compares points and not percentages, and equal hit points do not pass.
bool HasMoreHP(const HitTerms& hit) {
    return hit.attacker.HP() < hit.target.HP();
}

// Rounds down, which the two limits below depend on: 309 of 1000 is 30 and counts as badly hurt,
// while 699 of 1000 is 69 and misses the limit of 70. The product is taken in 64 bits, as a
// hundredfold can exceed 32, and the divisor is at least 1.
int64_t PercentOfHP(const BattleSquadSlot& slot) {
    return int64_t{slot.HP()} * 100 / std::max(slot.MAX_HP(), 1);
}

bool IsBadlyHurt(const HitTerms& hit) {
    return PercentOfHP(hit.target) <= 30;
}

bool IsBarelyHurt(const HitTerms& hit) {
    return PercentOfHP(hit.target) >= 70;
}

// The query is a template argument, so that each state becomes a plain function of the type that a
// rule's condition needs. A lambda that captured the query would not convert to it.
template <bool (BuffDish::*holds)() const>
bool Suffers(const HitTerms& hit) {
    return (hit.target.buffDish.*holds)();
}

// Goes by the number of targets in the entry and not by the place of this one, so for one entry it
// holds for all targets or for none.
bool EvenTargets(const HitTerms& hit) {
    return hit.targetCount % 2 == 0;
}

bool OddTargets(const HitTerms& hit) {
    return !EvenTargets(hit);
}

bool IsDefender(const HitTerms& hit) {
    return UnitIn(hit.target).Row().CLASS() == Unit::ClassType::DEFENDER;
}

bool IsNoDefender(const HitTerms& hit) {
    return !IsDefender(hit);
}

// A template for the same reason as Suffers: the attribute has to be fixed when the table is
// built, as a condition gets nothing but the terms.
template <Unit::AttributeType attribute>
bool IsNot(const HitTerms& hit) {
    return UnitIn(hit.target).Row().Attribute() != attribute;
}

// Asked from the attacker's side. With the rows exchanged it would be the question whether the
// attacker is the weak one.
bool IsWeakToAttacker(const HitTerms& hit) {
    return UnitIn(hit.attacker).Row().CompareAttribute(UnitIn(hit.target).Row()) == 1;
}

// Passes on the first hit of each target and on no later one, and only if at least two attributes
// were counted. The count comes from the call, so the rule has CountAttributes as its preparation.
bool OpensOnMixedAttributes(const HitTerms& hit) {
    return hit.hitIndex == 0 && hit.attributeCount >= 2;
}

// --- What a factor grows with

int32_t EarlierTargets(const HitTerms& hit) {
    // The first target struck has 0 earlier ones and the third has 2. Skipped targets are not
    // among them, since the sequence does not advance for them.
    return hit.sequence;
}

int32_t ItsBuffs(const HitTerms& hit) {
    return hit.target.buffDish.ExistBuffCount();
}

int32_t ItsDebuffs(const HitTerms& hit) {
    return hit.target.buffDish.ExistDeBuffCount();
}

int32_t FurtherAttributes(const HitTerms& hit) {
    // The first attribute adds nothing: one gives 0 and three give 2.
    return hit.attributeCount - 1;
}

// Counts the slots of the target's squad, its own included, that carry the skill's first buff. A
// slot with several copies counts once, and a target without a squad gives 0.
int32_t MarkedInItsSquad(const HitTerms& hit) {
    const BattleSquad* squad = hit.target.GetBattleSquad();
    const auto isMarked = [&](const BattleSquadSlot* slot) {
        return slot->buffDish.GetCountBuffByBuff_RSC_id(hit.skill.buff1_rsc_id) > 0;
    };
    return squad ? static_cast<int32_t>(std::ranges::count_if(squad->squad, isMarked)) : 0;
}

// --- Targets

bool IsWater(const BattleSquadSlot& target) {
    // Used as a skip test: true means that the target is left out, not that it is struck.
    return UnitIn(target).Row().Attribute() == Unit::AttributeType::WATER;
}

bool IsNotFascinated(const BattleSquadSlot& target) {
    // The negation is needed because the rule names whom to skip: a fascinated target answers
    // false here and is therefore struck.
    return !target.buffDish.IsExistBuff_FASCINATED();
}

// Has the two parameters that a rule's critical test is called with. It does not make the hit
// land: a miss stays uncritical even with this test.
bool Always(const BattleSquadSlot&, const BattleSquadSlot&) {
    return true;
}

// --- The table. A kind that it leaves out is the plain hit.

constexpr HitRule Boosted(HIT_TYPE type, bool (*when)(const HitTerms&), float factor, EffectText text) {
    // The row names its fields in the order in which HitRule declares them, as C++ requires of
    // designated initializers. A field that is moved there has to move in the rows here too.
    return {.type = type, .when = when, .factor = factor, .text = text};
}

// Takes the row by value and returns it changed, so the other fields stay as the row gave them.
// The text is overwritten, and one given in the row would be lost.
constexpr HitRule Piercing(HitRule rule) {
    rule.penetration = 100;
    rule.text = EffectText::PENETRATION_ATK;
    return rule;
}

// Differs from Piercing in two ways: the penetration is chosen by the row, as with 50, 75 or 100,
// and the text is the attacker's, shown once before the first target. The number of hits varies,
// so it is listed.
constexpr HitRule RandomAndPiercing(HIT_TYPE type, float penetration) {
    return {.type = type,
            .penetration = penetration,
            .attackerText = EffectText::PENETRATION_UP,
            .hits = AtRandom,
            .listsHits = true};
}

std::span<const HitRule> Rules() {
    using enum HIT_TYPE;
    using enum Unit::AttributeType;
    using Text = EffectText;
    constexpr auto kOnce = HitRule::Defence::Once;
    // Static, because the returned span only refers to the array and would dangle otherwise. A row
    // names just what departs from the defaults of HitRule. Their order has no effect as long as
    // no kind has two rows; with two, the later one would replace the earlier in HitRule::Of.
    static constexpr HitRule kRules[] = {
        // Other bases
        {.type = STATIC, .base = TheValue},
        {.type = PERCENT_HP_PERCENT, .base = Nothing, .defence = HitRule::Defence::None},
        {.type = PERCENT_DEF, .base = OfOwnDefence},
        {.type = PERCENT_DEF_REPEAT_BY_HAVE_BUFF, .base = OfOwnDefence, .repeats = OneWhenBuffed},
        {.type = PERCENT_DEF_CRITICAL_BY_TARGET_DEF, .base = OfOwnDefence, .critical = HasHigherDEF},
        {.type = PERCENT_DEF_FINAL_ATTACK, .base = OfOwnDefence, .afterHits = FinishOff},
        {.type = PERCENT_HP, .base = OfOwnHealth},
        {.type = PERCENT_HP_FINAL_ATTACK_BY_TARGET_HP, .base = OfOwnHealth, .afterHits = FinishOff},
        {.type = PERCENT_HP_ADD_DAMAGE_BY_TARGET_EXCLUDE_CLASS_DEFENDER,
         .base = OfOwnHealth,
         .when = IsNoDefender,
         .factor = 1.2f,
         .text = Text::EXCEPT_FOR_DEFENCE_ADDTIVE_ATK},
        {.type = PERCENT_MULTI_N_DIVIDE, .base = DividedAmongTargets},
        {.type = PERCENT_ATTACKDAMAGE_GAP, .base = OfAttackAndItsLead},
        {.type = PERCENT_BASE_PATTERN1_DAMAGE,
         .base = OfFirstEntrysDamage,
         .prepare = TakeFirstEntrysDamage,
         .afterNumbers = PlaySecondEffect},
        {.type = PERCENT_REMAIN_RUNE_COUNT, .base = GrowingWithRuneTurns},

        // Through the defence
        Piercing({.type = PERCENT_IGNORE_TARGET_DEFENCE}),
        Piercing({.type = PERCENT_IGNORE_TARGET_DEFENCE_BY_TARGET_HP, .when = HasMoreHP}),
        Piercing({.type = PERCENT_DEF_GAP_IGNORE_TARGET_DEFENCE, .base = OfOwnDefenceAndItsLead}),
        Piercing({.type = PERCENT_HP_IGNORE_TARGET_DEFENCE, .base = OfOwnHealth}),
        Piercing({.type = PERCENT_APPLY_UNCONDITIONAL_INGNORE_TARGET_DEFENCE, .neverMisses = true}),
        Piercing(
            {.type = PERCENT_REPEAT_BY_TARGET_DEBUFF_RSC_ID_IGNORE_TARGET_DEFENCE, .prepare = RepeatOnMarkedTarget}),
        RandomAndPiercing(PERCENT_MULTI_N_BY_RANDOM_PENETRATE_50P, 50),
        RandomAndPiercing(PERCENT_MULTI_N_BY_RANDOM_PENETRATE_75P, 75),
        RandomAndPiercing(PERCENT_MULTI_N_BY_RANDOM_PENETRATE_100P, 100),

        // Stronger under a condition
        Boosted(PERCENT_ADD_DAMAGE, HalfOfTheTime, 1.5f, Text::POWERUP_ATK),
        Boosted(PERCENT_DOUBLE_DAMAGE_BY_CRITICAL, IsCritical, 2, Text::REMAINHP_ADDTIVE_ATK),
        Boosted(PERCENT_TRIPLE_DAMAGE_BY_CRITICAL, IsCritical, 3, Text::REMAINHP_ADDTIVE_ATK),
        Boosted(PERCENT_DOUBLE_DAMAGE_BY_TARGET_HP, HasMoreHP, 2, Text::REMAINHP_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_STUN, Suffers<&BuffDish::IsExistBuff_STUN>, 1.5f,
                Text::STUN_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_CONFUSION, Suffers<&BuffDish::IsExistBuff_CONFUSION>, 1.5f,
                Text::CONFUSE_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_SKILL_SEALED, Suffers<&BuffDish::IsExistBuff_SKILL_SEALED>, 1.5f,
                Text::SILENCE_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_SLEEP, Suffers<&BuffDish::IsExistBuff_SLEEP>, 1.5f,
                Text::SLEEP_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_BLEED, Suffers<&BuffDish::IsExistBuff_BLEED>, 1.5f,
                Text::BLEED_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_POISON, Suffers<&BuffDish::IsExistBuff_POISON>, 1.5f,
                Text::POISION_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_BURN, Suffers<&BuffDish::IsExistBuff_BURN>, 1.5f,
                Text::BURN_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_FROSTBITE, Suffers<&BuffDish::IsExistBuff_FROSTBITE>, 1.5f,
                Text::FROSTBITE_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_GROGGY, Suffers<&BuffDish::IsExistBuffType_GROGGY>, 1.3f,
                Text::GROGGY_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_CONT_DMG, Suffers<&BuffDish::IsExistBuffType_CONT_DMG>, 1.3f,
                Text::DOTDMG_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_WEAKEN, Suffers<&BuffDish::IsExistBuffType_WEAKEN>, 1.3f,
                Text::WEEK_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_STATE_WHOLE, Suffers<&BuffDish::IsExistDebuff>, 1.2f,
                Text::WHOLE_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EVEN, EvenTargets, 1.3f, Text::EVEN_TARGET_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_ODD, OddTargets, 1.3f, Text::ODD_TARGET_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_TANKER, IsNoDefender, 1.2f, Text::EXCEPT_FOR_DEFENCE_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_CLASS_DEFENDER, IsDefender, 1.3f, Text::DEFENCE_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_FIRE, IsNot<FIRE>, 1.2f, Text::POWERUP_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_FIRE_50P, IsNot<FIRE>, 1.5f, Text::POWERUP_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_FIRE_100P, IsNot<FIRE>, 2, Text::POWERUP_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_WATER, IsNot<WATER>, 1.2f, Text::POWERUP_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_WOOD, IsNot<WOOD>, 1.2f, Text::POWERUP_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_LIGHT, IsNot<LIGHT>, 1.2f, Text::POWERUP_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_EXCLUDE_DARK, IsNot<DARK>, 1.2f, Text::POWERUP_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_UNDER_HP30P, IsBadlyHurt, 1.3f, Text::REMAINHP30_UNDER_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_OVER_HP70P, IsBarelyHurt, 1.3f, Text::REMAINHP70_OVER_ADDTIVE_ATK),
        Boosted(PERCENT_ADD_DAMAGE_BY_TARGET_ATTRIBUTE, IsWeakToAttacker, 1.3f, Text::POSITIVE_ATTRIBUTE_ADDTIVE_ATK),

        // Stronger or weaker with a count
        {.type = PERCENT_SEQUENCE_DOWN, .defence = kOnce, .steps = EarlierTargets, .step = -0.25f},
        {.type = PERCENT_SEQUENCE_UP_25, .defence = kOnce, .steps = EarlierTargets, .step = 0.25f},
        {.type = PERCENT_SEQUENCE_UP_50, .defence = kOnce, .steps = EarlierTargets, .step = 0.5f},
        {.type = PERCENT_ADD_DAMAGE_BY_TARGET_BUFF_COUNT,
         .steps = ItsBuffs,
         .step = 0.2f,
         .text = Text::BUFF_ADDITIVE_ATK},
        {.type = PERCENT_ADD_DAMAGE_BY_TARGET_DEBUFF_COUNT,
         .steps = ItsDebuffs,
         .step = 0.2f,
         .text = Text::DEBUFF_ADDTIVE_ATK},
        {.type = PERCENT_ADD_DAMAGE_BY_TARGET_DEBUFF_RSC_ID_COUNT,
         .steps = MarkedInItsSquad,
         .step = 0.5f,
         .text = Text::DEBUFF_ADDTIVE_ATK},
        {.type = PERCENT_ADD_DAMAGE_BY_ATTRIBUTE_COUNT_25P,
         .steps = FurtherAttributes,
         .step = 0.25f,
         .text = Text::ATTACK_ADD_DAMAGE_BY_ATTRIBUTE_COUNT,
         .prepare = CountAttributes},
        {.type = PERCENT_ADD_DAMAGE_BY_ATTRIBUTE_COUNT_100P,
         .steps = FurtherAttributes,
         .step = 1,
         .text = Text::ATTACK_ADD_DAMAGE_BY_ATTRIBUTE_COUNT,
         .prepare = CountAttributes},

        // With another number of hits
        {.type = PERCENT_MULTI_N_BY_ROW_GAP, .defence = kOnce, .hits = ByGap, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_ROW_STATIC, .defence = kOnce, .hits = ByLine, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_ROW_STATIC_ACCURE_MUST_CRITICAL,
         .defence = kOnce,
         .hits = ByLine,
         .listsHits = true,
         .critical = Always},
        {.type = PERCENT_MULTI_N_BY_ROW_FIRST_TARGET,
         .defence = kOnce,
         .prepare = PlanByFrontLine,
         .hits = ByLineBehindFront,
         .listsHits = true},
        {.type = PERCENT_NORMAL_MULTI_N_BY_TURNCOUNT, .defence = kOnce, .hits = BySavedTurns, .listsHits = true},
        {.type = PERCENT_MULTI_N_REMAIN_ENEMY,
         .defence = kOnce,
         .prepare = PlanByLivingTargets,
         .hits = Planned,
         .listsHits = true},
        {.type = PERCENT_MULTI_N_REMAIN_ENEMY_AND_IGNORE_TARGET_DEFENCE,
         .defence = kOnce,
         .penetration = 100,
         .prepare = PlanByLivingTargets,
         .hits = Planned,
         .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_SPEED, .defence = kOnce, .hits = BySpeed, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_M,
         .base = GrowingWithEachHit,
         .defence = kOnce,
         .hits = AtRandom,
         .listsHits = true},
        {.type = PERCENT_MULTI_N_DEBUFF_PLUS_BY_M,
         .base = GrowingWithEachHit,
         .defence = kOnce,
         .prepare = PlanRandomWithCharm,
         .hits = Planned,
         .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_BUFF_COUNT, .prepare = PlanWithChanceByCharm, .hits = Planned},
        {.type = PERCENT_MULTI_N_BY_RANDOM, .hits = AtRandom, .listsHits = true},
        {.type = PERCENT_MULTI_N_RUSH, .prepare = PlanRush, .hits = Planned, .rushes = true},
        {.type = PERCENT_MULTI_N_BY_TARGET_COUNT, .prepare = PlanByOpponents, .hits = Planned, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_MY_UNIT_COUNT, .prepare = PlanByAllies, .hits = Planned, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_BUFF, .prepare = PlanByOwnBuffs, .hits = Planned, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_ATTRIBUTE_COUNT,
         .when = OpensOnMixedAttributes,
         .text = Text::ATTACK_BY_ATTRIBUTE_COUNT,
         .prepare = CountAttributes,
         .hits = ByAttributes,
         .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_TARGET_BUFF, .hits = ByHalfItsBuffs, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_TARGET_BUFF_FULL, .hits = ByItsBuffs, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_TARGET_DEBUFF, .hits = ByHalfItsDebuffs, .listsHits = true},
        {.type = PERCENT_MULTI_N_BY_TARGET_DEBUFF_FULL, .hits = ByItsDebuffs, .listsHits = true},
        {.type = PERCENT_MULTI_N_RANDOM_BY_TARGET,
         .prepare = ScatterHits,
         .attackerText = Text::APPLY_ACCURACY_RATE,
         .hits = Scattered,
         .accuracy = -50},
        {.type = PERCENT_MULTI_N_BY_LEVEL, .hits = MoreOnLowerLevel},
        {.type = PERCENT_MULTI_N_BY_DEBUFF_RSC_ID, .hits = MoreOnMarked},
        {.type = PERCENT_MULTI_N_BY_SQUAD_UNIT_DIFF_COUNT, .hits = MoreWhenOutnumbered},

        // With other rolls, or not on everybody
        {.type = PERCENT_APPLY_ACCURACY_RATE, .attackerText = Text::APPLY_ACCURACY_RATE, .accuracy = -50},
        {.type = PERCENT_APPLY_UNCONDITIONAL, .neverMisses = true},
        {.type = PERCENT_CRITICAL, .critical = Always},
        {.type = PERCENT_ATK_CRITICAL_BY_TARGET_ATK, .critical = HasHigherATK},
        {.type = PERCENT_ACCURE_MUST_CRITICAL_AND_TARGET_COUNT_TO_ATK_ADD, .hits = ByFewTargets, .critical = Always},
        {.type = PERCENT_ACCURE_MUST_CRITICAL_TARGET_LIVE_REPEAT_50_ONCE, .critical = Always, .repeats = OneOnSurvivor},
        {.type = PERCENT_CRITICAL_FIRST_TRARGET, .hits = MoreOnFirst, .opensCritically = true},
        {.type = PERCENT_REPEAT_IS_CRITICAL, .criticalAddsHit = true},
        {.type = PERCENT_EXCLUDE_WATER, .skips = IsWater},
        {.type = PERCENT_BY_TARGET_FASCINATED, .skips = IsNotFascinated},

        // With something more on each target
        {.type = PERCENT_FINAL_ATTACK_BY_TARGET_HP, .afterHits = FinishOff},
        {.type = PERCENT_FINAL_ATTACK_BY_TARGET_HP_REPEAT_50_OTHER_TARGET, .afterHits = FinishOff},
        {.type = PERCENT_FINAL_ATTACK_BY_TARGET_HP_REPEAT_85_OTHER_TARGET, .afterHits = FinishOff},
        {.type = PERCENT_AND_DEATH_SENTENCE, .afterHits = CarryOutSentence},
        {.type = PERCENT_UNSPELLBUFF_BY_CRITICAL, .afterHits = DispelOnCritical},
        {.type = PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL, .afterHits = DelaySkillsOnCritical},
        {.type = PERCENT_ACTIVESKILL_COOLTIME_DOWN_CURRENT_SKILL, .afterHits = HastenThisSkill},
        {.type = PERCENT_ALL_ACTIVESKILL_COOLTIME_DOWN_BY_TARGET_DIE,
         .afterNumbers = [](const HitCall& call, HitTarget& target) { HastenSkillsOnKill(call, target, 1); }},
        {.type = PERCENT_ALL_ACTIVESKILL_COOLTIME_DOWN_2_BY_TARGET_DIE,
         .afterNumbers = [](const HitCall& call, HitTarget& target) { HastenSkillsOnKill(call, target, 2); }},
        {.type = PERCENT_AND_DEBUFF, .afterNumbers = LayDebuff},

        // Repeated under a condition
        {.type = PERCENT_REPEAT_BY_TARGET_DIE, .countsDeaths = true, .repeats = OneOnKill},
        {.type = PERCENT_REPEAT_BY_TARGET_DIE_UNLIMIT, .countsDeaths = true, .repeats = TwoOnKillElseNoMore},
        {.type = PERCENT_REPEAT_BY_TARGET_DIE_OR_ALIVE, .countsDeaths = true, .repeats = OneOnKillElseSameTargets},
        {.type = PERCENT_REPEAT_BY_TARGET_DIE_COUNT, .countsDeaths = true, .repeats = OneForEachKill},
        {.type = PERCENT_REPEAT_BY_TARGET_ALIVE, .countsDeaths = true, .repeats = OneWithoutKill},
        {.type = PERCENT_REPEAT_BY_TARGET_GROGGY, .afterNumbers = RepeatOnGroggy},
        {.type = PERCENT_ATK_BUFF_COUNT_REPEAT, .repeats = OneForThreeBuffs},
        {.type = PERCENT_REPEAT_ONE_BY_MYSELF_DEBUFF,
         .prepare = [](HitCall& call) { return ShakeOffDebuffAndRepeat(call, 1); }},
        {.type = PERCENT_REPEAT_TWO_BY_MYSELF_DEBUFF,
         .prepare = [](HitCall& call) { return ShakeOffDebuffAndRepeat(call, 2); }},
    };
    return kRules;
}

}  // namespace
}  // namespace HitSteps

const HitRule& HitRule::Of(HIT_TYPE type) {
    // Filled on the first call and not changed after that, so the references handed out stay
    // valid, and the language guarantees that threads arriving together see it built once.
    static const auto byType = [] {
        // The size follows from one named kind. A row for a kind numbered above it would be
        // written past the end of the array, so a kind added after it has to take its place here.
        std::array<HitRule, static_cast<size_t>(HIT_TYPE::PERCENT_MULTI_N_BY_SQUAD_UNIT_DIFF_COUNT) + 1> rules;
        // Copies each row to the place of its kind. Places without a row keep a HitRule made of
        // defaults, which is how a kind that is not in the table becomes the plain hit.
        for (const HitRule& rule : HitSteps::Rules()) rules[static_cast<size_t>(rule.type)] = rule;
        return rules;
    }();
    // What is no kind of hit deals the least.
    const auto index = static_cast<size_t>(type);
    // Outside the array the answer is the rule with base 0 and no defence. A kind inside it that
    // merely has no row does not come to this and gets the defaults.
    return byType[index < byType.size() ? index : static_cast<size_t>(HIT_TYPE::PERCENT_HP_PERCENT)];
}

}  // namespace gh
