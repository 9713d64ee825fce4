#pragma once

#include <cstdint>

namespace gh {

struct GeneralProtocol;

// What hatching costs in crystals. The client shows it, and the server takes it.
namespace HatchPrices {

int32_t ToFinish(const GeneralProtocol& rules, int64_t secondsLeft);
int32_t OfSlot(const GeneralProtocol& rules, int32_t slotsAtFirst, int64_t openSlots);  // Of the next one.

}  // namespace HatchPrices
}  // namespace gh
