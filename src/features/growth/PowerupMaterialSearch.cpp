#include "features/growth/PowerupMaterialSearch.h"

#include <algorithm>
#include <tuple>

#include "battle/hero/QFUnitInstance.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/heroes/UnitManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

constexpr int32_t kGrownLevel = 30;

auto Preference(const PowerupMaterialSearch::Hero& hero) {
    return std::tuple(hero->lv != kGrownLevel, hero->lv, hero->powerup_lv, hero->Bless_Cnt(), hero->Row().attribute);
}

bool Allows(const PowerupMaterialSearch::Rule& rule, const QFUnitInstance& hero) {
    const Unit::AttributeType element = hero.Row().Attribute();
    const bool isLightOrDark = element == Unit::AttributeType::LIGHT || element == Unit::AttributeType::DARK;
    const bool isLevelAllowed = hero.lv == 1             ? rule.use_lv1
                                : hero.lv == kGrownLevel ? rule.use_lv30
                                                         : hero.lv < kGrownLevel && rule.use_lv2_lv29;
    return rule.quality > 0 && hero.quality_now == rule.quality && isLevelAllowed &&
           !(rule.except_light_dark_unit && isLightOrDark) && (hero.Bless_Cnt() == 0 || rule.use_blessed_unit) &&
           (hero.powerup_lv == 0 || rule.use_poweruped_unit);
}

}  // namespace

PowerupMaterialSearch::PowerupMaterialSearch(const QFUnitInstance& target) {
    const auto* own = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    if (!own) return;
    unit_list = own->Values();
    std::erase_if(unit_list, [&](const Hero& hero) {
        return !target.canPowerUpWith(*hero, false) || UnitDestroyPopupState::IsNeedView(*hero);
    });
    std::ranges::stable_sort(unit_list, {}, Preference);
}

PowerupMaterialSearch::Hero PowerupMaterialSearch::Find(const Rule& rule) {
    const auto found = std::ranges::find_if(unit_list, [&](const Hero& hero) { return Allows(rule, *hero); });
    if (found == unit_list.end()) return nullptr;
    const Hero hero = *found;
    unit_list.erase(found);
    return hero;
}

PowerupMaterialSearch::Slots PowerupMaterialSearch::FillSlots(const Rules& rules) {
    Slots slots;
    std::ranges::transform(rules.slotSettingList, slots.begin(), [this](const Rule& rule) { return Find(rule); });
    return slots;
}

PowerupMaterialSearch::Slots PowerupMaterialSearch::FillAll(const Rule& rule) {
    Slots slots;
    std::ranges::generate(slots, [&] { return Find(rule); });
    return slots;
}

int32_t PowerupMaterialSearch::LastUsableSlot(const QFUnitInstance& target, const Rules& rules) {
    PowerupMaterialSearch search(target);
    for (int32_t slot = UnitPowerupSettingInfo::SlotSettingMaxCount; slot > 0; --slot) {
        if (search.Find(rules.slotSettingList[slot - 1])) return slot;
    }
    return 0;
}

}  // namespace gh
