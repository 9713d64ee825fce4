/*
 * Works out a hero's battle power as one whole number from the secret dungeon tables.
 * BattlePowerValue multiplies three parts: a score summed over the hero's stats, a per-mille
 * weight for how the hero is built and how its element stands to the boss's, and a percentage for
 * being on the mission list. The helpers read the hero and the tables without changing them. Stats
 * are taken from the ability as it stands, so its environments must be up to date before the call.
 */
#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "engine/base/Error.h"
#include "engine/base/Math.h"

namespace gh {
namespace {

// Rates lose their fraction, so 12.9 counts as 12. Four stats are read from the middle environment
// instead of the final one. A type without a case scores nothing rather than failing.
int32_t PowerStat(const UnitAbility& ability, int32_t statType) {
    using enum StatUtil::STAT_OPTION_TYPE;
    const UnitAbility::FinalEnvironment& battle = ability.fEnvAbility;
    const UnitAbility::MiddleEnvironment& carried = ability.midEnvAbility;
    switch (static_cast<StatUtil::STAT_OPTION_TYPE>(statType)) {
        case ATTACK_PLUS: return battle.ATK();
        case DEFENCE_PLUS: return battle.DEF();
        case HP_PLUS: return battle.FULL_HP();
        case SPEED_PLUS: return battle.ATB_SPEED();
        case CRITICAL_RATE_RATE: return TruncateToInt(battle.CRITICAL_RATE());
        case CRITICAL_DAMAGE_RATE: return TruncateToInt(battle.CRITICAL_BONUS_RATE());
        case PENETRATE_RATE_RATE: return TruncateToInt(battle.PENETRATE_RATE());
        case ACCURACY_RATE_RATE: return TruncateToInt(battle.ACCURACY_RATE());
        case DODGE_RATE: return TruncateToInt(battle.DODGE_RATE());
        case CRITICAL_DODGE_RATE: return TruncateToInt(battle.CRITICAL_EVASION_RATE());
        case CRITICAL_DEFENCE_RATE: return TruncateToInt(battle.CRITICAL_BONUS_REDUCTION_RATE());
        case COUNTER_ATTACK_RATE: return TruncateToInt(battle.COUNTER_RATE());
        case PROPERTI_INCREASE_RATE: return TruncateToInt(carried.REINFORCE_ATTRIBUTE());
        case TURN_TO_HEAL_PLUS: return TruncateToInt(carried.TURN_HEAL());
        case PENETRATE_REDUCE_RATE: return TruncateToInt(carried.REDUCE_PENETRATE_RATE());
        case DEBUFF_REDUCE_RATE: return TruncateToInt(carried.DEBUFF_RESISTANCE());
        default: return 0;
    }
}

// Each class values the stats in its own way.
int32_t StatScore(const QFUnitInstance& hero) {
    const int32_t heroClass = hero.Row().class_index;
    double score = 0;  // Whole numbers, which cannot overflow here.
    for (const auto& [id, row] : Game::RSC().secret_dungeon_stat_power->tDic) {
        if (row.class_index != heroClass) continue;
        if (row.stat_base == 0) throw ArgumentError("The battle power row " + std::to_string(id) + " has no base");
        // The division comes first and drops its remainder, so points are given for full steps of
        // the base: a stat of 1250 with base 100 and power 3 gives 12 * 3 = 36, not 37.
        score += static_cast<double>(int64_t{PowerStat(hero.ability, row.stat_type)} / row.stat_base * row.stat_power);
    }
    return TruncateToInt(score);
}

// The table's weight_index is cast straight to these values, so their numbers must stay in step
// with the rows. An index outside them adds no weight.
enum class PowerWeight {
    Awakening = 1,
    Advancement,
    Rarity,
    Advantage,
    Disadvantage,
    LegendJewels,
    RuneBlessings,
    RunePotentials,
    Enhancement,
};

int32_t RarityRank(const Unit& row) {
    if (row.Purpose() == Unit::PurposeType::HERO_GOD) return 2;
    return row.Purpose() == Unit::PurposeType::HERO_LEGEND ? 1 : 0;
}

// How often a weight counts for the hero. match is what its element makes of the boss's.
int64_t TimesWeighed(const QFUnitInstance& hero, PowerWeight weight, int32_t match) {
    switch (weight) {
        case PowerWeight::Awakening: return hero.AwakeningSkillCount(/*bOnlyEquipment=*/true);
        case PowerWeight::Advancement: return hero.IsAdvanced() ? 1 : 0;
        case PowerWeight::Rarity: return RarityRank(hero.Row());
        case PowerWeight::Advantage: return std::max(match, 0);
        // This count is zero or negative, so a positive weight_power in the row lowers the total.
        // Since match has one sign, at most one of the two element rows has an effect.
        case PowerWeight::Disadvantage: return std::min(match, 0);
        case PowerWeight::LegendJewels: return hero.JewelLegendCount();
        case PowerWeight::RuneBlessings: return hero.RuneBlessAndCurseTotal();
        case PowerWeight::RunePotentials: return hero.RunePotentialTotal();
        case PowerWeight::Enhancement: return hero.Extra_Skill1_Rate() + hero.Extra_Skill2_Rate();
    }
    return 0;
}

float WeightPerMille(const QFUnitInstance& hero, Unit::AttributeType bossAttribute) {
    const int32_t match = hero.Row().CompareAttribute({.attribute = static_cast<int32_t>(bossAttribute)});
    // In thousandths, where 1000 leaves the score as it is. A weight of 125 that counts twice
    // makes 1250, a factor of 1.25.
    float weight = 1000;
    for (const SecretDungeonWeightPower& row : Game::RSC().secret_dungeon_weight_power->list) {
        weight += static_cast<float>(TimesWeighed(hero, static_cast<PowerWeight>(row.weight_index), match) *
                                     row.weight_power);
    }
    return weight;
}

float MissionPercent(const QFUnitInstance& hero, std::span<const int32_t> missionHeroes) {
    float percent = 100;
    for (const int32_t listed : missionHeroes) {
        // There is no break after a match, so a hero listed twice gets the bonus twice.
        if (listed != hero.rsc_id) continue;
        // Quality and purpose share one key: quality 5 with purpose 2 looks up 502. The row holds
        // a full percentage, so its 150 adds 50 to the starting 100.
        const int32_t key = hero.quality_init() * 100 + hero.Row().purpose;
        percent += static_cast<float>(Game::RSC().secret_dungeon_mission_unit->tDic.At(key).mission_unit_weight - 100);
    }
    return percent;
}

}  // namespace

int32_t QFUnitInstance::BattlePowerValue(Unit::AttributeType bossAttribute,
                                         std::span<const int32_t> missionHeroes) const {
    const auto score = static_cast<float>(StatScore(*this));
    // The fraction is dropped once, at the very end: a score of 2000 with weight 1250 and 150
    // percent gives 1.25 * 2000 * 1.5 = 3750.
    return TruncateToInt(WeightPerMille(*this, bossAttribute) / 1000 * score *
                         (MissionPercent(*this, missionHeroes) / 100));
}

}  // namespace gh
