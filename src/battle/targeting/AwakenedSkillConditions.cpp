// The conditions under which awakened skills fire.

#include <algorithm>
#include <array>
#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Required.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "engine/base/Random.h"

namespace gh {
namespace conditions {
namespace {

using enum AwakenedSkillSys::ApplyCondition;
using Counters = AwakenedSkillBattleInfo;

// What one test is asked about. The target may be null, so a test that reads it looks for it first
// and fails without it. The last field is not always a damage: UNIT_PURPOSE_EQUAL compares it with
// value for equality.
struct Case {
    BattleSquadSlot& owner;
    BattleSquadSlot* target;  // Or none.
    int32_t value, value2, damage;

    Counters& OwnCounters() const { return owner.awakenedSkillDish.GetBattleInfo(); }
    const QFUnitInstance* TargetUnit() const { return target ? target->Unit() : nullptr; }
    Case WithValue2() const { return {owner, target, value2, value2, damage}; }
};
using Test = bool (*)(const Case&);

// --- Joining tests

template <Test first, Test second>
bool Both(const Case& c) {
    return first(c) && second(c);
}

// Lets a test written for value read value2 instead. RANDOM_UNDER_AND_HP_OVER with value 30 and
// value2 50 rolls against 30, then wants the owner's hit points at 50 percent or more.
template <Test test>
bool OfValue2(const Case& c) {
    return test(c.WithValue2());
}

// --- Chance

int32_t Roll() {
    // The cast drops the fraction, so 29.9 becomes 29. A chance of 30 therefore passes on 0 to 29,
    // while RANDOM_OVER with 30 needs at least 31; a roll of 30 passes neither.
    return static_cast<int32_t>(Random::Real(0, 100));
}

bool RollUnder(const Case& c) {
    return Roll() < c.value;
}

// --- Hit points and stats

int64_t PercentOfMaxHP(int32_t amount, const BattleSquadSlot& slot) {
    const QFUnitInstance* unit = slot.Unit();
    const int32_t most = unit ? unit->MAX_HP() : 0;
    // Widened to 64 bits first, since the product could overflow 32 bits. The division rounds
    // down: 499 of 1000 gives 49. Without a unit, or with a maximum of zero, the answer is 0.
    return most > 0 ? int64_t{amount} * 100 / most : 0;
}

int64_t HPPercent(const BattleSquadSlot& slot) {
    return PercentOfMaxHP(slot.HP(), slot);
}

// Both bounds are inclusive, so at exactly value percent HPOver and HPUnder both hold. Rounding
// down favours HPUnder: 499 of 1000 counts as 49 and passes a limit of 49.
bool HPOver(const Case& c) {
    return HPPercent(c.owner) >= c.value;
}

bool HPUnder(const Case& c) {
    return HPPercent(c.owner) <= c.value;
}

// The owner's is read first: reading a stat may roll.
template <auto stat, class Order>
bool OwnStatIs(const Case& c) {
    if (!c.owner.Unit() || !c.TargetUnit()) return false;
    const auto own = (c.owner.Unit()->ability.fEnvAbility.*stat)();
    return Order()(own, (c.TargetUnit()->ability.fEnvAbility.*stat)());
}

using FinalStats = std::remove_cvref_t<decltype(UnitAbility::fEnvAbility)>;
// The orders are strict, so equal attack satisfies neither HasMoreAttack nor HasLessAttack.
constexpr Test HasMoreAttack = OwnStatIs<&FinalStats::ATK, std::greater<>>;
constexpr Test HasLessAttack = OwnStatIs<&FinalStats::ATK, std::less<>>;
constexpr Test HasLessDefence = OwnStatIs<&FinalStats::DEF, std::less<>>;

// --- What the owner has done and suffered

template <int32_t Counters::* counter>
bool UseUp(const Case& c) {
    // A reference, because passing the test spends the count. With value 3 the counts 1 and 2 fail
    // and stay, while 3 passes and goes back to 0; a count of 5 also goes to 0, not to 2. Zero
    // never passes, even when value is 0. Skills of one owner that watch the same counter share
    // it, so the first to pass leaves nothing for the next.
    int32_t& count = c.OwnCounters().*counter;
    if (count == 0 || count < c.value) return false;
    count = 0;
    return true;
}

bool HitsTargetAgain(const Case& c) {
    if (!c.target) return false;
    const int place = c.target->GetSlotCampBoardIndex();
    // Passing also writes: the place is noted once in HITED_PREV_ATTACK_TARGET_SLOT, which
    // AwakenedSkillDish::DeletePrevAttackList reads when it decides whether to forget the old
    // targets. Places on the board are compared, not units.
    if (std::ranges::count(c.OwnCounters().PREV_ATTACK_TARGET_SLOT, place) == 0) return false;
    std::vector<int>& again = c.OwnCounters().HITED_PREV_ATTACK_TARGET_SLOT;
    if (std::ranges::count(again, place) == 0) again.push_back(place);
    return true;
}

bool IsLastAttacker(const Case& c) {
    return c.target && c.OwnCounters().CheckAttackedTarget(c.target->GetSlotCampBoardIndex());
}

bool HasCoolingSkills(const Case& c) {
    const auto isCooling = [](const SkillCoolTime& time) { return time.RemainCooltime() > 0; };
    return c.owner.IsExistUnit() && std::ranges::count_if(c.owner.CoolTimes(), isCooling) >= c.value;
}

// --- Who the target is

bool IsInOtherRow(const Case& c) {
    constexpr int kRows = BattleSquad::BATTLE_SQUAD_ROW;
    // The remainder by the number of rows names the row. If there were three rows, places 1 and 4
    // would share the remainder 1 and fail, while 1 and 5 would pass.
    return c.target && c.owner.GetSlotCampBoardIndex() % kRows != c.target->GetSlotCampBoardIndex() % kRows;
}

bool HasBetterAttribute(const Case& c) {
    return c.owner.Unit() && c.TargetUnit() && c.owner.Unit()->Row().CompareAttribute(c.TargetUnit()->Row()) == 1;
}

bool HasSameAttribute(const Case& c) {
    return c.owner.Unit() && c.TargetUnit() && c.owner.Unit()->Row().attribute == c.TargetUnit()->Row().attribute;
}

bool IsOfClass(const Case& c) {
    return c.TargetUnit() && c.TargetUnit()->Row().class_index == c.value;
}

bool IsOfOtherClass(const Case& c) {
    // Not the plain opposite of IsOfClass: without a target unit both fail.
    return c.TargetUnit() && !IsOfClass(c);
}

// --- Buffs

template <bool (BuffDish::*holds)() const>
bool Target(const Case& c) {
    return c.target && (c.target->buffDish.*holds)();
}

template <bool (BuffDish::*holds)() const>
bool Owner(const Case& c) {
    return (c.owner.buffDish.*holds)();
}

bool TargetHasPattern(const Case& c) {
    // Here value is the id of a pattern, not a number to reach. DEBUFF_CHECK_RANDOM_UNDER
    // therefore keeps its chance in value2, and rolls before it looks at the target.
    return c.target && c.target->buffDish.IsExistBuffPattern(c.value);
}

// --- The owner's squad

bool HasLivingAllies(const Case& c) {
    // The owner is subtracted only while it lives. With four alive, the owner among them, three
    // allies remain, so value 3 passes and 4 fails.
    return c.owner.GetBattleSquad()->SquadAliveCount() - (c.owner.IsExistLivingUnit() ? 1 : 0) >= c.value;
}

bool HasLivingAttackers(const Case& c) {
    // The owner is left out by address, so an owner of the ATTACKER class does not count towards
    // its own condition.
    return std::ranges::count_if(c.owner.GetBattleSquad()->Living(), [&](const BattleSquadSlot* ally) {
               return ally != &c.owner && ally->UnitRSC()->CLASS() == Unit::ClassType::ATTACKER;
           }) >= c.value;
}

// Of two joined tests, the second is made only when the first holds. That decides when a roll is drawn.
constexpr std::pair<AwakenedSkillSys::ApplyCondition, Test> kRules[] = {
    {NONE, [](const Case&) { return true; }},
    {RANDOM_UNDER, RollUnder},
    {RANDOM_OVER, [](const Case& c) { return Roll() > c.value; }},
    {HP_OVER, HPOver},
    {HP_UNDER, HPUnder},
    {ENEMY_HP_OVER, [](const Case& c) { return c.TargetUnit() && HPPercent(*c.target) >= c.value; }},
    {ENEMY_HP_UNDER, [](const Case& c) { return c.TargetUnit() && HPPercent(*c.target) <= c.value; }},
    {FINAL_DAMAGE_HP_OVER_RATE, [](const Case& c) { return PercentOfMaxHP(c.damage, c.owner) >= c.value; }},
    {FINAL_DAMAGE_HP_UNDER_RATE, [](const Case& c) { return PercentOfMaxHP(c.damage, c.owner) <= c.value; }},
    {ATTACK_NORMAL_COUNT, UseUp<&Counters::ATTACK_COUNT>},
    {ACTIVE_SKILL_COUNT, UseUp<&Counters::ACTIVE_SKILL_COUNT>},
    {ATTACKED_COUNT, UseUp<&Counters::ATTACKED_COUNT>},
    {TARGET_SAME_PREV_ATTACK, [](const Case&) { return false; }},
    {TARGET_SAME_PREV_ATTACK_ACTIVESKILL, HitsTargetAgain},
    {TARGET_SAME_PREV_ATTACKED, IsLastAttacker},
    {TARGET_DIFFERENCE_ROW, IsInOtherRow},
    {TARGET_ATTRIBUTE, HasBetterAttribute},
    {TARGET_REMAIN_HERO_COUNT, HasLivingAllies},
    {TARGET_ATK_LOW_AND_RANDOM_UNDER, Both<HasLessAttack, RollUnder>},
    {TARGET_DEF_LOW_AND_RANDOM_UNDER, Both<HasLessDefence, RollUnder>},
    {TARGET_CLASS, IsOfClass},
    {TARGET_STATE_STRONG, Target<&BuffDish::IsExistBuffType_BOOST>},
    {TARGET_STATE_WEAKEN, Target<&BuffDish::IsExistBuffType_WEAKEN>},
    {TARGET_STATE_STATE_STUN, Target<&BuffDish::IsExistBuff_STUN>},
    {TARGET_STATE_CONFUSION, Target<&BuffDish::IsExistBuff_CONFUSION>},
    {TARGET_STATE_SKILL_SEALED, Target<&BuffDish::IsExistBuff_SKILL_SEALED>},
    {TARGET_STATE_SLEEP, Target<&BuffDish::IsExistBuff_SLEEP>},
    {TARGET_STATE_BLEED, Target<&BuffDish::IsExistBuff_BLEED>},
    {TARGET_STATE_POISON, Target<&BuffDish::IsExistBuff_POISON>},
    {TARGET_STATE_BURN, Target<&BuffDish::IsExistBuff_BURN>},
    {TARGET_STATE_FROSTBITE, Target<&BuffDish::IsExistBuff_FROSTBITE>},
    {TARGET_STATE_GROGGY, Target<&BuffDish::IsExistBuffType_GROGGY>},
    {TARGET_STATE_CONT_DMG, Target<&BuffDish::IsExistBuffType_CONT_DMG>},
    {TARGET_STATE_WHOLE, Target<&BuffDish::IsExistDebuff>},
    {EXIST_BUFF, Owner<&BuffDish::IsExistBuff>},
    {ACTIVE_SKILL_COUNT_FOR_CARD, UseUp<&Counters::ACTIVE_SKILL_COUNT_FOR_CARD>},
    {RANDOM_UNDER_AND_HP_OVER, Both<RollUnder, OfValue2<HPOver>>},
    {RANDOM_UNDER_AND_HP_UNDER, Both<RollUnder, OfValue2<HPUnder>>},
    {TARGET_ATK_HIGH_AND_RANDOM_UNDER, Both<HasMoreAttack, OfValue2<RollUnder>>},
    {REMAIN_HP_UNDER, [](const Case& c) { return c.target && c.owner.HP() < c.target->HP(); }},
    {STATE_BURN_OR_BLEED,
     [](const Case& c) { return c.owner.buffDish.IsExistBuff_BLEED() || c.owner.buffDish.IsExistBuff_BURN(); }},
    {TARGET_STATE_CONT_DMG_AND_RANDOM_UNDER, Both<Target<&BuffDish::IsExistBuffType_CONT_DMG>, OfValue2<RollUnder>>},
    {TARGET_STATE_STUN_AND_RANDOM_UNDER, Both<Target<&BuffDish::IsExistBuff_STUN>, OfValue2<RollUnder>>},
    {RANDOM_UNDER_AND_TARGET_CLASS, Both<RollUnder, OfValue2<IsOfClass>>},
    {TARGET_CLASS_NOT_MATCH, IsOfOtherClass},
    {RANDOM_UNDER_AND_TARGET_CLASS_NOT_MATCH, Both<RollUnder, OfValue2<IsOfOtherClass>>},
    {TARGET_ATK_HIGH, HasMoreAttack},
    {TARGET_ATK_LOW, HasLessAttack},
    {TARGET_DEF_LOW, HasLessDefence},
    {STATE_GROGGY, Owner<&BuffDish::IsExistBuffType_GROGGY>},
    {RANDOM_UNDER_AND_STATE_GROGGY, Both<RollUnder, Owner<&BuffDish::IsExistBuffType_GROGGY>>},
    {STATE_CONT_DMG, Owner<&BuffDish::IsExistBuffType_CONT_DMG>},
    {RANDOM_UNDER_AND_STATE_CONT_DMG, Both<RollUnder, Owner<&BuffDish::IsExistBuffType_CONT_DMG>>},
    {FINAL_DAMAGE_UNDER_N, [](const Case& c) { return c.damage <= c.value; }},
    {TARGET_SAME_PREV_ATTRIBUTE, Both<IsLastAttacker, HasSameAttribute>},
    {DEBUFF_CHECK_RANDOM_UNDER, Both<OfValue2<RollUnder>, TargetHasPattern>},
    {SKILL_COOLTIME_CHECK_AND_RANDOM_UNDER, Both<OfValue2<RollUnder>, HasCoolingSkills>},
    {DIE_UNIT_OVER_N, [](const Case& c) { return c.owner.GetBattleSquad()->SquadDiedCount() >= c.value; }},
    {UNIT_PURPOSE_EQUAL, [](const Case& c) { return c.damage == c.value; }},
    {RANDOM_UNDER_AND_REMAIN_HERO_ATTACKER, Both<RollUnder, OfValue2<HasLivingAttackers>>},
};

// Turns kRules into a table indexed by the condition's number, at compile time. A condition
// without a rule keeps a null entry, which CheckApplyCondition takes as not fulfilled. The size
// comes from RANDOM_UNDER_AND_REMAIN_HERO_ATTACKER, so a rule with a higher number needs that
// bound moved. If a condition stood twice in kRules, the later row would win.
constexpr auto affectApplyConditionDic = [] {
    std::array<Test, static_cast<size_t>(RANDOM_UNDER_AND_REMAIN_HERO_ATTACKER) + 1> byId{};
    for (const auto& [condition, test] : kRules) byId[static_cast<size_t>(condition)] = test;
    return byId;
}();

}  // namespace
}  // namespace conditions

// Finds the test by number and puts the case to it. A call is more than a question: it may draw a
// roll, reset a counter through UseUp or note a place through HitsTargetAgain, so asking twice for
// one event can give two answers.
bool AwakenedSkillSys::CheckApplyCondition(BattleSquadSlot* mainSlot, BattleSquadSlot* targetSlot, int32_t condition,
                                           int32_t value, int32_t value2, int32_t damage) {
    const auto& tests = conditions::affectApplyConditionDic;
    // The number comes in as a plain integer, so its range must be checked before it indexes the
    // table.
    if (condition < 0 || condition >= std::ssize(tests) || !tests[condition]) return false;
    return tests[condition]({Required(mainSlot, "the owner of an awakened skill"), targetSlot, value, value2, damage});
}

}  // namespace gh
