#pragma once

#include <string>

#include "features/equipment/EquipmentOption.h"
#include "features/items/ItemFilterEnum.h"

// What the filters of equipment and jewels mean. Both kinds of gear, the popup that offers them and the recommendation
// share one table.
namespace gh::ItemFilters {

using OptionType = EquipmentOption::OPTION_FUNCTION_TYPE;

std::string NameOf(ItemFilterEnum filter);  // Empty for MAX.

// Whether an option of that type is what the filter asks for. Attacks of one element are not among them: how much
// those count for ATK depends on the kind of gear and on the hero.
bool Accepts(ItemFilterEnum filter, OptionType type);
bool IsElementalAttack(OptionType type);

}  // namespace gh::ItemFilters
