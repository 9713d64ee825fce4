#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <utility>
#include <vector>

#include "data/schema/JewelRows.h"

namespace gh {

class QFJewelInstance;

// The player's loose jewels that a batch of power-ups may use, by shape and level.
class InventoryJewelInfoManager {
public:
    using Shape = Jewel::JEWEL_SHAPE;
    using Jewels = std::vector<std::shared_ptr<QFJewelInstance>>;
    using Levels = std::span<const int32_t>;  // By level - 1; those above 0 are chosen.

    void SetInventoryJewel();  // As they are now.
    void Clear() { byShapeAndLevel_.clear(); }

    const Jewels& GetInventoryJewelInfoToShapeAndLevel(Shape shape, int32_t level) const;  // May be empty.
    // Those at the highest chosen level that holds any; so it is no total, but tells whether there are some.
    int32_t GetInventoryJewelCountToLevelList(Shape shape, Levels levels) const;
    int32_t GetInventoryJewelCountToLvAndColorList(Shape shape, Levels levels, Jewel::JEWEL_COLOR color) const;

private:
    std::map<std::pair<Shape, int32_t>, Jewels> byShapeAndLevel_;
};

}  // namespace gh
