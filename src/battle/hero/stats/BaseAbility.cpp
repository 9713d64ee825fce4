/*
 * Calculates a hero's stats from its static row and its growth: level, stars, power-ups and active
 * blessings. Attack, defence and hit points go through one formula with the row's two numbers for
 * each, while speed has a simpler rule of its own. Nothing is cached, so each call reflects the
 * hero and the balance constants of that moment.
 */
#include "battle/hero/stats/BaseAbility.h"

#include <cmath>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilNumber.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Math.h"

namespace gh {
namespace {

// Power-ups and blessings add shares of what the row has grown to after so many levels.
constexpr int kReferenceLevels = 29;

// Each level beyond mastery adds a share of all that was gained up to it.
double GrowthByLevel(double perLevel, int32_t level) {
    const auto& general = *Game::RSC().general;
    const auto lv = static_cast<float>(level), mastery = static_cast<float>(general.master_lv);
    // Level 1 has gained nothing yet, hence the minus one. At mastery both formulas give the same
    // value, so there is no jump.
    if (level <= general.master_lv) return perLevel * (lv - 1);
    // With mastery 30, a gain of 10 and a breakout constant of 0.02, level 30 gives 290 and level
    // 32 gives 290 * 1.04 = 301.6.
    return perLevel * (mastery - 1) * (general.bal_const_breakout * (lv - mastery) + 1);
}

}  // namespace

int32_t BaseAbility::ValueCalculator(int32_t unit_lv, int32_t bless_lv, int32_t powerup_lv, int32_t quality_now,
                                     int32_t quality_init, int32_t abil_lv1, float abil_per_lv, bool bLegend) {
    const auto& general = *Game::RSC().general;
    const double startPerStar = general.bal_const_fusion_1, gainPerStar = general.bal_const_fusion_2;
    // Only stars gained beyond the row's own quality count; with none, both powers are 1 and
    // change nothing.
    const double stars = static_cast<double>(quality_now) - quality_init;

    const double start = std::pow(startPerStar, stars) * abil_lv1;
    const double growth = GrowthByLevel(std::pow(gainPerStar, stars) * abil_per_lv, unit_lv);
    // A legend's reference is that of a hero two stars higher.
    const double legendStart = bLegend ? startPerStar * startPerStar : 1;
    const double legendGain = bLegend ? gainPerStar * gainPerStar : 1;
    // Leaves out the hero's real level and stars, so a power-up adds the same amount at any level.
    // For 100 at level 1 and 10 per level it is 290 + 100 = 390, and with a power-up constant of
    // 0.05 two power-ups add 39.
    const double reference = legendGain * abil_per_lv * kReferenceLevels + legendStart * abil_lv1;

    // Rounded down once, over the whole sum; flooring each part would lose up to a point apiece.
    return FloorToInt(start + growth + reference * general.bal_const_powerup * powerup_lv +
                      reference * general.bal_const_bless * bless_lv);
}

int32_t BaseAbility::Calculator(int32_t abil_lv1, float abil_per_lv) const {
    const Unit& row = Row();
    // HERO_GOD counts as a legend here, so it gets the higher reference too.
    const bool isLegend =
        row.Purpose() == Unit::PurposeType::HERO_LEGEND || row.Purpose() == Unit::PurposeType::HERO_GOD;
    return ValueCalculator(unit.lv, unit.Bless_Active_Cnt(), unit.powerup_lv, unit.quality_now, row.quality, abil_lv1,
                           abil_per_lv, isLegend);
}

float BaseAbility::Calculator(float abil_lv1) {
    return Util::Round(abil_lv1, 2);
}

const Unit& BaseAbility::Row() const {
    return unit.Row();
}

int32_t BaseAbility::ATK() const {
    const Unit& row = Row();
    return Calculator(row.atk_lv1, row.atk_per_lv);
}

int32_t BaseAbility::DEF() const {
    const Unit& row = Row();
    return Calculator(row.def_lv1, row.def_per_lv);
}

int32_t BaseAbility::FULL_HP() const {
    const Unit& row = Row();
    return Calculator(row.hp_lv1, row.hp_per_lv);
}

// Level, stars and power-ups play no part in speed. A speed of 100 with 3 active blessings and a
// constant of 2 makes 106; the integer result drops any fraction.
int32_t BaseAbility::ATB_SPEED() const {
    return Row().speed + unit.Bless_Active_Cnt() * Game::RSC().general->bal_const_bless_speed;
}

}  // namespace gh
