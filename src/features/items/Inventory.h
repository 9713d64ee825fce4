#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "features/items/SlotExpandType.h"

namespace gh {

class GeneralData;
class QFNetResult;
class UserStat;

// How one of the player's five inventories grows.
struct Inventory {
    int32_t UserStat::* slots;
    int32_t GeneralData::*step, GeneralData::*most;
    int32_t (*Cost)();  // Of the next step, in crystals.
    std::shared_ptr<QFNetResult> (*RequestStep)();
    std::string_view titleKey;

    static const Inventory& Of(SlotExpandType kind);

    int32_t Slots() const;
    int32_t SlotsAfterStep() const;
    bool CanGrow() const;
};

}  // namespace gh
