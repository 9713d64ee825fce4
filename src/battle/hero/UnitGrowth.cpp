/*
 * Turns a hero's experience into its level and holds the limits on its growth. The experience
 * table is picked by quality_now and holds totals, not steps, and the level is the range of totals
 * in which exp falls. AddExp leads to SetExp, which caps exp and then has SetLV derive lv from it.
 * The rest reads limits and rewards from the general tables.
 */
#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "engine/base/Error.h"
#include "engine/text/Format.h"

namespace gh {
namespace {

// The total experience at which the hero reaches that level.
int32_t ExpToReach(const QFUnitInstance& hero, int32_t level) {
    const UnitLevel* table = hero.EXP_Table();
    if (!table || level < 1 || level > std::ssize(table->total_experience)) {
        throw ArgumentError(Format("The experience table has no level {0} for {1} stars", level, hero.quality_now));
    }
    return table->total_experience[level - 1];
}

// A level starts at its own total and ends just before the next one's. With totals of 0, 100 and
// 250 and max_lv 3, 99 gives level 1, 100 gives level 2, and 250 or more gives level 3.
int32_t LevelAt(const QFUnitInstance& hero, int32_t exp) {
    for (int32_t level = 1; level < hero.max_lv; ++level) {
        if (ExpToReach(hero, level) <= exp && exp < ExpToReach(hero, level + 1)) return level;
    }
    return std::max(hero.max_lv, 0);
}

int32_t ExpAfterGain(const QFUnitInstance& hero, int32_t gain) {
    // Added in 64 bits, so a huge gain is capped instead of overflowing.
    return static_cast<int32_t>(std::min<int64_t>(int64_t{hero.exp} + gain, hero.MAX_EXP()));
}

}  // namespace

void QFUnitInstance::SetBreakout_Cnt(int32_t count) {
    breakout_cnt = std::min(count, Game::RSC().general->max_breakout_cnt);
}

void QFUnitInstance::SetBless_Cnt(int32_t count) {
    bless_cnt = std::min(count, Game::RSC().general->max_bless_cnt);
}

void QFUnitInstance::SetBless_Active_Cnt(int32_t count) {
    bless_active_cnt = std::min(count, Game::RSC().general->max_bless_cnt);
}

// The full breakout maximum counts here whatever the hero has reached. The active count below adds
// the hero's real breakouts.
int32_t QFUnitInstance::TotalBreakOutCount() const {
    return Bless_Cnt() + Game::RSC().general->max_breakout_cnt;
}

int32_t QFUnitInstance::TotalBreakOutAcitveCount() const {
    return Bless_Active_Cnt() + Breakout_Cnt();
}

int32_t QFUnitInstance::UnitMaxLv() const {
    const auto& general = *Game::RSC().general;
    return general.master_lv + general.break_out_level_normal * general.max_breakout_cnt;
}

bool QFUnitInstance::IsMastered() const {
    return lv >= Game::RSC().general->master_lv;
}

// Quality counts from 1 while the list counts from 0. A quality outside the list gives null, which
// ExpToReach turns into an error.
const UnitLevel* QFUnitInstance::EXP_Table() const {
    const auto& byQuality = Game::RSC().unit_level->list;
    return quality_now >= 1 && quality_now <= std::ssize(byQuality) ? &byQuality[quality_now - 1] : nullptr;
}

int32_t QFUnitInstance::EXP_Min() const {
    return lv < 2 ? 0 : ExpToReach(*this, lv);
}

// The last total that still belongs to the level: with totals of 0, 100 and 250, level 2 ends at
// 249.
int32_t QFUnitInstance::EXP_Max() const {
    return ExpToReach(*this, lv < max_lv ? lv + 1 : max_lv) - 1;
}

int32_t QFUnitInstance::MAX_EXP() const {
    return ExpToReach(*this, max_lv);
}

float QFUnitInstance::GetEXP_Rate() const {
    if (lv >= max_lv) return 1;
    // At level 2 of that example the span is 249 - 100 = 149, so the rate reaches 1 one point
    // before the next level.
    const int32_t least = EXP_Min(), span = EXP_Max() - least;
    return span > 0 ? static_cast<float>(int64_t{exp} - least) / static_cast<float>(span) : 0;
}

int32_t QFUnitInstance::AddExp(int32_t gain) {
    SetExp(ExpAfterGain(*this, gain));
    return lv;
}

void QFUnitInstance::SetExp(int32_t total) {
    // SetLV reads exp, so exp must be stored first.
    exp = std::min(total, MAX_EXP());
    SetLV();
}

void QFUnitInstance::SetLV() {
    lv = LevelAt(*this, exp);
}

// Takes the same path as AddExp but stores nothing, so a preview agrees with the real gain.
int32_t QFUnitInstance::GuessLV_After_PlusEXP(int32_t gain) const {
    return LevelAt(*this, ExpAfterGain(*this, gain));
}

int32_t QFUnitInstance::UnitMazePoint() const {
    const int32_t purpose = Row().purpose, bless = Bless_Cnt() > 0 ? 1 : 0;
    int32_t points = 0;
    for (const auto& row : Game::RSC().unit_maze_point->list) {
        // The loop does not stop at a match, so the last fitting row decides. Without one the hero
        // is worth 0.
        if (row.unit_quality == quality_now && row.purpose == purpose && row.bless == bless)
            points = row.gacha_hero_point;
    }
    return points;
}

int32_t QFUnitInstance::MaxInhanceRate(const QFUnitInstance* target, const QFUnitInstance* material) {
    if (!target || !material) return 0;
    const Unit::AttributeType element = target->Row().Attribute();
    const bool isRareElement = element == Unit::AttributeType::LIGHT || element == Unit::AttributeType::DARK;
    const bool byMonster = material->Row().Purpose() == Unit::PurposeType::ENHANCE_MONSTER;
    const auto& general = *Game::RSC().general;
    // The limit for monsters applies to fire, water and wood heroes. Light and dark ones keep the
    // general limit even with a monster as material.
    return byMonster && !isRareElement ? general.skill_enhancement_with_HA_max : general.skill_enhancement_value_max;
}

}  // namespace gh
