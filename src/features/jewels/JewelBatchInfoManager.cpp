#include "features/jewels/JewelBatchInfoManager.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "app/Game.h"
#include "data/rows/EntryOfLevel.h"
#include "data/schema/GhRSC.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {

void JewelBatchInfoManager::UpdateCompletedJeweInfo(JewelPowerUpInfo step) {
    const auto isReplaced = [&step](const JewelPowerUpInfo& earlier) {
        const int64_t id = earlier.base_jewel->id;
        return step.base_jewel->id == id ||
               std::ranges::any_of(step.material_jewel, [id](const Copy& material) { return material->id == id; });
    };
    for (JewelPowerUpInfo& earlier : completedJewelList) earlier.isSubMat = earlier.isSubMat || isReplaced(earlier);
    completedJewelList.push_back(std::move(step));
}

int32_t JewelBatchInfoManager::GetCost() const {
    int32_t sum = 0;
    for (const JewelPowerUpInfo& step : completedJewelList) {
        const JewelCost* costs = EntryOfLevel(Game::RSC().jewel_cost->list, step.base_jewel->powerup_lv - 1);
        if (costs) sum += costs->powerup_cost;
    }
    return sum;
}

JewelBatchInfoManager::Results JewelBatchInfoManager::GetCompltedCountInfo() const {
    std::vector<Copy> jewels;
    for (const JewelPowerUpInfo& step : completedJewelList) {
        if (!step.isSubMat) jewels.push_back(step.base_jewel);
    }
    return CountByKind(jewels);
}

JewelBatchInfoManager::Results JewelBatchInfoManager::CountByKind(const std::vector<Copy>& jewels) {
    Results results;
    for (const Copy& jewel : jewels) {
        const auto same = std::ranges::find_if(results, [&jewel](const JewelCountInfo& line) {
            return line.completedJewel->rsc_id == jewel->rsc_id && line.completedJewel->powerup_lv == jewel->powerup_lv;
        });
        same == results.end() ? results.push_back({jewel}) : void(++same->Count);
    }
    std::ranges::stable_sort(results, {}, [](const JewelCountInfo& line) {
        const Jewel* row = line.completedJewel->RSC();
        return std::tuple(row ? row->shape_type : 0, row ? row->color_type : 0, -line.completedJewel->powerup_lv);
    });
    return results;
}

}  // namespace gh
