#include "features/pets/HatchPrices.h"

#include <algorithm>

#include "data/schema/GeneralRows.h"

namespace gh {

// Dearest with the full time left, and always in tens.
int32_t HatchPrices::ToFinish(const GeneralProtocol& rules, int64_t secondsLeft) {
    constexpr int64_t kHour = 3600;
    const int64_t hoursLeft = (secondsLeft + kHour - 1) / kHour;
    const auto passed = static_cast<float>(rules.hatch_time_max - hoursLeft);
    const float discount = passed * passed * static_cast<float>(rules.hatch_time_balance_A) / 1000;
    const float price = std::max(static_cast<float>(rules.hatch_time_balance_B) - discount, 0.f);
    return static_cast<int32_t>((price + 9) / 10) * 10;
}

int32_t HatchPrices::OfSlot(const GeneralProtocol& rules, int32_t slotsAtFirst, int64_t openSlots) {
    const int64_t price = (openSlots + 1 - slotsAtFirst) * rules.hatch_slot_balance_A;
    return static_cast<int32_t>(std::max<int64_t>(std::min<int64_t>(price, rules.hatch_slot_balance_B), 0));
}

}  // namespace gh
