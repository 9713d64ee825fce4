#pragma once

#include <cstdint>

#include "data/schema/HeroRows.h"

namespace gh {

struct Equipment;
struct GhRSC;

// The gold that heroes and gear are sold for.
namespace SellPrices {

int32_t OfHero(const GhRSC& tables, Unit::PurposeType purpose, int32_t quality, int32_t powerUps, int32_t level);
int32_t OfEquipment(const GhRSC& tables, const Equipment& row, int32_t powerUps, int32_t transcendences);
int32_t OfJewel(const GhRSC& tables, int32_t level);
int32_t OfRune(const GhRSC& tables, int32_t quality, int32_t level);

}  // namespace SellPrices
}  // namespace gh
