#include "features/runes/RunePowerUpPlan.h"

#include <algorithm>

#include "app/Game.h"
#include "data/IdsOf.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RuneRows.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/QFRuneInstance.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

constexpr auto kLegend = static_cast<int32_t>(Rune::RUNE_RARITY::LEGEND),
               kHighest = static_cast<int32_t>(Rune::RUNE_RARITY::GOD);
constexpr int32_t kPercent = 10000;  // Chances are in ten-thousandths of a percent.

const RunePowerUpLevel& RowOf(int32_t level) {
    static const RunePowerUpLevel kNone;
    const RunePowerUpLevel* row = Game::RSC().rune_powerup_level->dic.Find(level);
    return row ? *row : kNone;
}

}  // namespace

bool RunePowerUpPlan::IsMaterial(const QFRuneInstance& rune) const {
    return std::ranges::count(materials, &rune, &Rune::get) > 0;
}

std::vector<int64_t> RunePowerUpPlan::MaterialIds() const {
    return IdsOf(materials);
}

bool RunePowerUpPlan::HasPreciousMaterial() const {
    return std::ranges::any_of(materials, [](const Rune& material) { return material->quality >= kLegend; });
}

// --- The sums

int64_t RunePowerUpPlan::Experience() const {
    if (!target) return 0;
    int64_t sum = target->powerup_exp;
    for (const Rune& material : materials)
        sum += Game::RSC().rune_powerup_material->GetEexperience(material->quality, material->powerup_lv);
    return sum;
}

int32_t RunePowerUpPlan::GetLevelUpByMaterial() const {
    if (!target) return 0;
    const int64_t experience = Experience();
    int32_t level = target->powerup_lv;
    while (level < MaxLevel() && experience >= ExperienceOf(level + 1)) ++level;
    return level;
}

bool RunePowerUpPlan::IsLevelUp() const {
    return target && GetLevelUpByMaterial() > target->powerup_lv;
}

bool RunePowerUpPlan::IsMaxExpByMaterial() const {
    return target && Experience() >= ExperienceOf(MaxLevel());
}

int32_t RunePowerUpPlan::GetCost() const {
    if (!target) return 0;
    int32_t sum = 0;
    for (const Rune& material : materials)
        sum += Game::RSC().rune_powerup_material->GetPowerUpCost(material->quality, material->powerup_lv);
    return sum - Game::artifact().ShareOf(Artifact::ArtifactType::RunePowerupCostReduce, sum);
}

int32_t RunePowerUpPlan::GetBlessStoneCost() const {
    if (!target) return 0;
    int32_t sum = 0;
    for (int32_t level = target->powerup_lv + 1; level <= GetLevelUpByMaterial(); ++level) {
        if (const RunePowerUpStoneInfo* row = Game::RSC().rune_powerup_stone_info->tDic.Find(level)) sum += row->cost;
    }
    return sum;
}

// --- Levels

int32_t RunePowerUpPlan::MaxLevel() {
    return Game::RSC().rune_powerup_level->maxLevel;
}

int64_t RunePowerUpPlan::ExperienceOf(int32_t level) {
    return RowOf(level).total_experience;
}

float RunePowerUpPlan::ShareOf(int32_t level, double experience) {
    const int32_t width = RowOf(level).experience;
    if (level >= MaxLevel() || width <= 0) return 1;
    return static_cast<float>((experience - static_cast<double>(ExperienceOf(level))) / width);
}

// --- Chances

std::string RunePowerUpPlan::OptionChance(const QFRuneInstance& rune, bool withStones) {
    const RunePowerUpStoneInfo* row = Game::RSC().rune_powerup_stone_info->tDic.Find(rune.powerup_lv + 1);
    if (!row) return LocalizedText::Get("RunePowerUpPopupState_PowerUpOption", 0);
    if (rune.blessing_lv >= rune.BlessSkillMaxLevel() && rune.curse_lv < rune.CurseSkillMaxLevel()) {
        return LocalizedText::Get("RunePowerUpPopupState_OnlyCurse",
                                  (withStones ? row->bless_stone_rate : row->bless_rate) / kPercent);
    }
    const int32_t usual = row->bless_rate / kPercent;
    if (!withStones) return LocalizedText::Get("RunePowerUpPopupState_PowerUpOption", usual);
    return LocalizedText::Get("RunePowerUpPopupState_PowerUpOptionBlessStone", usual,
                              (row->bless_stone_rate - row->bless_rate) / kPercent);
}

std::string RunePowerUpPlan::QualityChance(const QFRuneInstance& rune) {
    if (rune.quality >= kHighest || rune.IsMaxLv()) return "";
    const auto rateOf = [&](int32_t level) { return Game::RSC().rune_upgrade_rate->GetRate(rune.quality, level); };
    const int32_t next = rune.powerup_lv + 1;
    int32_t level = next;
    while (level < MaxLevel() && rateOf(level) <= 0) ++level;
    if (level > next && rateOf(level) > 0) {
        return LocalizedText::Get("RunePowerUpPopupState_Bonus_UpLevel", level,
                                  QFRuneInstance::GetQualityNameByQuality(rune.quality + 1));
    }
    return LocalizedText::Get("RunePowerUpPopupState_Bonus",
                              Format("{0:F1}", static_cast<double>(rateOf(next)) / kPercent));
}

}  // namespace gh
