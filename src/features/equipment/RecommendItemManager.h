#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/schema/HeroRows.h"
#include "features/items/ItemFilterEnum.h"

namespace gh {

class QFElementSO;
class QFEquipmentInstance;
class QFUnitInstance;
struct EquipmentOption;

// Picks the equipment that suits a hero best.
class RecommendItemManager {
public:
    bool IsRecommend = false;  // Its pick is being shown.

    void Init() { IsRecommend = false; }

    // The best loose piece for the slot (0 weapon, 1 armour, 2 accessory), or none and a toast. For a hero who wears no
    // equipment all stays as it is.
    void SetRecommendItem(int32_t slot, const QFUnitInstance* hero, std::shared_ptr<QFElementSO>& selectedItem);

    // --- How well options suit

    static std::vector<ItemFilterEnum> FiltersOf(const QFUnitInstance* hero);  // At most three; none for most summons.
    static int32_t GetWeightByFilterOption(ItemFilterEnum filter, const EquipmentOption* option,
                                           Unit::AttributeType hero);
    static bool IsFilterOptionInEquipmentOption(ItemFilterEnum filter, const EquipmentOption* option,
                                                Unit::AttributeType hero) {
        return GetWeightByFilterOption(filter, option, hero) > 0;
    }
    static int32_t GetWeightByUnitFilterOptionInEquipment(const QFUnitInstance* hero, const QFEquipmentInstance* piece);
};

}  // namespace gh
