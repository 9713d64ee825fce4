#include "features/jewels/InventoryJewelInfoManager.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {

void InventoryJewelInfoManager::SetInventoryJewel() {
    Clear();
    const auto* owned = JewelManager::GetJewelDic(UserStat::MyStat().Userid);
    if (!owned) return;
    for (const auto& jewel : owned->Values()) {
        if (jewel->IsMounted() || jewel->powerup_lv > Game::RSC().general->jewel_batch_power_up_lv_max) continue;
        if (jewel->Shape() != Shape::NONE) byShapeAndLevel_[{jewel->Shape(), jewel->powerup_lv}].push_back(jewel);
    }
}

const InventoryJewelInfoManager::Jewels& InventoryJewelInfoManager::GetInventoryJewelInfoToShapeAndLevel(
    Shape shape, int32_t level) const {
    static const Jewels kNone;
    const auto found = byShapeAndLevel_.find({shape, level});
    return found == byShapeAndLevel_.end() ? kNone : found->second;
}

int32_t InventoryJewelInfoManager::GetInventoryJewelCountToLevelList(Shape shape, Levels levels) const {
    for (auto level = static_cast<int32_t>(levels.size()); level > 0; --level) {
        const Jewels& jewels = GetInventoryJewelInfoToShapeAndLevel(shape, level);
        if (levels[level - 1] > 0 && !jewels.empty()) return static_cast<int32_t>(jewels.size());
    }
    return 0;
}

int32_t InventoryJewelInfoManager::GetInventoryJewelCountToLvAndColorList(Shape shape, Levels levels,
                                                                          Jewel::JEWEL_COLOR color) const {
    const auto hasColor = [color](const auto& jewel) { return RowOf(*jewel).Color() == color; };
    int64_t count = 0;
    for (int32_t level = 1; level <= std::ssize(levels); ++level) {
        if (levels[level - 1] > 0)
            count += std::ranges::count_if(GetInventoryJewelInfoToShapeAndLevel(shape, level), hasColor);
    }
    return static_cast<int32_t>(count);
}

}  // namespace gh
