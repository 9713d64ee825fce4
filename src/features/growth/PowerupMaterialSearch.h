#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "features/growth/UnitPowerupSettingInfo.h"

namespace gh {

class QFUnitInstance;

// Picks the player's heroes by the rules of the automatic power-up, each of them once: those at level 30 first, and
// then the least grown. One who wears more than a costume is never picked.
class PowerupMaterialSearch {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;
    using Rule = UnitPowerupSettingInfo::SlotSetting;
    using Rules = UnitPowerupSettingInfo::TargetSetting;
    using Slots = std::array<Hero, UnitPowerupSettingInfo::SlotSettingMaxCount>;

    explicit PowerupMaterialSearch(const QFUnitInstance& target);

    Hero Find(const Rule& rule);  // None when nobody fits.
    Slots FillSlots(const Rules& rules);
    Slots FillAll(const Rule& rule);  // Every slot by the same rule.

    // The last slot of the rules that still finds somebody, from 1; 0 for none.
    static int32_t LastUsableSlot(const QFUnitInstance& target, const Rules& rules);

private:
    std::vector<Hero> unit_list;  // Who is left.
};

}  // namespace gh
