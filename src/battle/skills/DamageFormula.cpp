// The results go to the server and decide rankings: all of this is single precision, in exactly this order.

#include <cmath>

#include "app/Game.h"
#include "battle/buffs/ArenaBuffSys.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/skills/HitRules.h"
#include "core/SaturatingCast.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"

namespace gh {
namespace {

// Collects the value and power that the hit rules work on. The pointer comparison means that a hit
// with the attacker's own normal skill keeps its value, while the value of another skill is worked
// out anew, with the target's exposure buff or 0 if it has none.
HitTerms TermsOf(const HitInput& hit) {
    const QFUnitInstance& attacker = UnitIn(hit.attacker);
    HitTerms terms{hit};
    if (&hit.skill != attacker.GetRealNormalSkill()) {
        const BuffInstance* exposure = hit.target.buffDish.GetBuff(SkillPatternInfo::ACTIVESKILL_VALUE_RATE_UP_DOWN);
        terms.value = ActiveSkillSys::GetActiveSkillValue(attacker, hit.value, hit.skill.bMadeByAwaken,
                                                          exposure ? exposure->Row().value : 0);
    }
    terms.power = static_cast<float>(attacker.ability.fEnvAbility.ATK());
    terms.power += attacker.GetAddATKWithTargetDEF(hit.attacker, hit.target);
    return terms;
}

// The damage before defence, and the penetration percent that the rule adds to the attacker's own.
struct RuledHit {
    float base = 0;
    float penetration = 0;
};

// Without a base function the value is a percentage of the power: 150 with a power of 2000 gives
// 3000.
RuledHit ApplyRule(const HitRule& rule, const HitTerms& hit) {
    const float base = rule.base ? rule.base(hit) : hit.value / 100 * hit.power;
    // A rule whose condition fails still deals its base, but without factor, text or extra
    // penetration.
    if (rule.when && !rule.when(hit)) return {base};

    const int32_t steps = rule.steps ? rule.steps(hit) : 0;
    // A rule that counts steps shows its text only if it counted at least one; a rule without a
    // counter shows it whenever its condition holds.
    if (rule.text != EffectText::NONE && (!rule.steps || steps > 0)) hit.target.ShowText(rule.text);
    // A factor of 1 with a step of 0.1 and 3 steps multiplies by 1.3. The lower bound keeps
    // negative steps from turning the damage around.
    return {base * std::max(rule.factor + rule.step * static_cast<float>(steps), 0.0f), rule.penetration};
}

// How many times the defence is subtracted from the hit as a whole.
float DefenceMultiplier(const HitRule& rule, const ActiveSkill& skill) {
    if (rule.defence == HitRule::Defence::None) return 0;
    return rule.defence == HitRule::Defence::Once ? 1 : static_cast<float>(skill.count);
}

// The share of the target's defence that counts.
float DefenceFactor(const HitInput& hit, float extraPenetration) {
    // Penetration 30 from the rule and 20 from the attacker against resistance 10 leave 0.6 of the
    // defence. The clamp keeps surplus resistance from raising the defence above its full value.
    const float penetration = extraPenetration + FinalStats(hit.attacker).PENETRATE_RATE();
    const float resistance = UnitIn(hit.target).ability.midEnvAbility.REDUCE_PENETRATE_RATE();
    return std::clamp(1 - (penetration / 100 - resistance / 100), 0.0f, 1.0f);
}

// Attribute_bonus is already a fraction, whereas the four stats are percentages and are divided
// first. A bonus of 0.25 with gains of 10 and 5 and a loss of 5 gives about 0.35.
float AdvantageOver(const MiddleAbility& attacker, const MiddleAbility& target) {
    float gain = attacker.INCREASE_ATTRIBUTE() / 100;
    gain += attacker.REINFORCE_ATTRIBUTE() / 100;
    float loss = target.REDUCE_ATTRIBUTE() / 100;
    loss += target.REINFORCE_ATTRIBUTE() / 100;
    return Game::RSC().general->Attribute_bonus + gain - loss;
}

}  // namespace

// Works out one hit: the rule's base, less reduction and defence, then scaled for critical and
// miss. A defence larger than the damage still leaves 1.
int32_t ActiveSkillSys::HIT_degree(const HitInput& hit) {
    const GeneralProtocol& general = *Game::RSC().general;
    const HitRule& rule = HitRule::Of(hit.type);
    const auto [base, penetration] = ApplyRule(rule, TermsOf(hit));

    const float critical =
        hit.critical ? 1 + GetCriticalDamageBonus(UnitIn(hit.attacker), UnitIn(hit.target)) / 100 : 1;
    const float counted = DefenceFactor(hit, penetration);
    // What pierces the defence also pierces the damage reduction.
    const float reduction = FinalStats(hit.target).DAMAGE_REDUCE_RATE();
    // With a reduction of 0.2 and 0.6 of the defence counted, 0.8 + 0.4 * 0.2 = 0.88 passes. The
    // absolute value makes piercing raise the damage for a negative reduction too.
    const float passing = (1 - reduction) + (1 - counted) * std::abs(reduction);
    const float glancing = hit.miss ? static_cast<float>(general.avoid_value) / 100 : 1;
    const float defence = general.Damageval1 * static_cast<float>(FinalStats(hit.target).DEF());

    // Defence comes off before the critical and miss factors, so these scale the net damage and
    // not the base.
    const float net = base * passing - DefenceMultiplier(rule, hit.skill) * (counted * defence);
    return std::max(FloorToInt(glancing * (critical * net)), 1);
}

// Changes the amount in place, first by the summed percentages of both sides, then by the target's
// final defence.
void ActiveSkillSys::CalFinalDamage(Slot& off, Slot& target, int32_t& amount) {
    constexpr int kBeyondFarthest = 6;
    const FinalAbility& attacker = FinalStats(off);
    const int distance = off.GetDistance(target);

    const float conditional = attacker.FINAL_DAMAGE_ATTACK_BY_CAL();
    float percent = conditional + attacker.FINAL_DAMAGE_ATTACK_RATE();
    percent += FinalStats(target).FINAL_DAMAGED_ATTACK_RATE();
    // The far rate grows with distance and the close rate shrinks: at distance 2 they count 2 and
    // 4 times.
    percent += attacker.FINAL_DAMAGE_ATTACK_RATE_FAR() * static_cast<float>(distance);
    percent += attacker.FINAL_DAMAGE_ATTACK_RATE_CLOSE() * static_cast<float>(kBeyondFarthest - distance);

    // The sum is 64 bits wide so that it cannot overflow before the saturating cast. An amount of
    // 1000 at 25 percent becomes 1250; a defence rate of 10 then takes 125 of that, not of the
    // 1000, and leaves 1125.
    const int64_t raised = int64_t{amount} + FloorToInt(percent / 100 * static_cast<float>(amount));
    const int32_t warded =
        FloorToInt(FinalStats(target).FINAL_DAMAGE_DEFENCE_RATE() / 100 * static_cast<float>(raised));
    amount = SaturatingCast(raised - warded);
    if (conditional > 0) target.ShowText(EffectText::FINAL_DAMAGE_ATTACK);
}

int32_t ActiveSkillSys::ReviseDegreeByAttribute(const QFUnitInstance& attacker, const QFUnitInstance& target,
                                                float amount, HIT_TYPE type) {
    // PERCENT_IGNORE_ATTRIBUTE skips the comparison and counts as an advantage. A disadvantage
    // costs the plain bonus, so 1000 at 0.25 becomes 750; the stats in AdvantageOver matter only
    // to the winning side.
    const int32_t edge = type == HIT_TYPE::PERCENT_IGNORE_ATTRIBUTE ? 1 : attacker.Row().CompareAttribute(target.Row());
    if (edge < 0) amount -= Game::RSC().general->Attribute_bonus * amount;
    if (edge > 0) amount += AdvantageOver(attacker.ability.midEnvAbility, target.ability.midEnvAbility) * amount;
    return std::max(FloorToInt(amount), 1);
}

// Lifts a normal percentage hit that did not miss to the attacker's base ATK, if its awakened
// skill grants this.
void ActiveSkillSys::CalMinimumDamage(Slot& off, Slot& target, int32_t& amount, HIT_TYPE type, bool miss) {
    if (type != HIT_TYPE::PERCENT_NORMAL || miss || !UnitIn(off).CheckMiniumDamageAwakenedSkill()) return;
    const int32_t minimum = UnitIn(off).ability.baseAbility.ATK();
    if (amount >= minimum) return;
    amount = minimum;
    target.ShowText(EffectText::MINIMUM_DAMAGE);
}

void ActiveSkillSys::CalFinalDamagForArena(Slot& target, int32_t& amount) {
    if (Game::GameState != Game::BATTLE_STATE || !Battle::Kind().IsAgainstPlayer()) return;
    const auto values = ArenaBuffSys::GetBuffValue(ArenaBuffInfo::BUFF_TYPE::REDUCE_DMG);
    if (!values) return;
    const auto blow = static_cast<float>(amount), health = static_cast<float>(UnitIn(target).MAX_HP());
    // With value1 100, value2 10 and health 1000, a blow of 1000 is capped at (0.1 + 0.5) * 1000 =
    // 600. The cap rises with the blow, but ever more slowly.
    const int32_t cap = RoundToInt((values->value2 / 100 + blow / (values->value1 / 100 * health + blow)) * health);
    if (amount <= cap) return;
    amount = cap;
    target.ShowText(EffectText::REDUCE_DMG_ARENA);
}

void ActiveSkillSys::CalLimitDamage(Slot& target, int32_t& amount) {
    const auto health = static_cast<float>(UnitIn(target).MAX_HP());
    // Rounding up makes 5 percent of 1010 health a threshold of 51: 50 is blocked and 51 goes
    // through.
    if (amount < CeilToInt(FinalStats(target).DAMAGE_BLOCK_UNDER_HP() / 100 * health)) {
        amount = 0;
        target.ShowText(EffectText::IMMUNE_DMG);
    }
    const int32_t limit = CeilToInt(FinalStats(target).DAMAGE_BLOCK_BY_HP_RATE() / 100 * health);
    // A limit below 1 means that there is none. A blow already blocked is 0 and cannot exceed a
    // limit, so only one of the texts appears.
    if (limit >= 1 && amount > limit) {
        amount = limit;
        target.ShowText(EffectText::LIMIT_FINALDMG);
    }
}

// Reduces damage by a rate that is a power of the target's defence. With a BATTLE_CONST_DOT_BASE
// of 500, a BATTLE_CONST_DOT_POWER of 1000 and DEF 3000, 5 squared over 100 is 0.25, and 1000
// becomes 750.
void ActiveSkillSys::CalDotReductionRate(Slot& target, int32_t& amount) {
    constexpr float kHighestRate = 0.8f;
    const GeneralData& general = GeneralData::GetGeneralData();
    const float base = static_cast<float>(general.BATTLE_CONST_DOT_BASE) / 100;
    const float exponent =
        static_cast<float>(int64_t{FinalStats(target).DEF()} - general.BATTLE_CONST_DOT_POWER) / 1000;
    const float rate = std::min(std::pow(base, exponent) / 100, kHighestRate);
    amount = FloorToInt((1 - rate) * static_cast<float>(amount));
}

float ActiveSkillSys::GetCriticalDamageBonus(const QFUnitInstance& attacker, const QFUnitInstance& target) {
    return attacker.ability.FinalCriticalDamageBonusPercent(target);
}

}  // namespace gh
