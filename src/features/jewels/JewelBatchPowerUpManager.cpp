#include "features/jewels/JewelBatchPowerUpManager.h"

#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/jewels/JewelBatchPowerUpUserDataInfo.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {
namespace batchplan {

using Color = Jewel::JEWEL_COLOR;

constexpr size_t kJewelsOfStep = 1 + JewelManagePopupState::PowerupJewelMaterialCount;

Color After(Color color) {
    return color == Color::RUBY ? Color::SAPPHIRE : color == Color::SAPPHIRE ? Color::EMERALD : Color::RUBY;
}

bool IsPlain(Color color) {
    return color == Color::RUBY || color == Color::SAPPHIRE || color == Color::EMERALD;
}

}  // namespace batchplan
}  // namespace

void JewelBatchPowerUpManager::ProcessJewelBatchPowerUpInfo() {
    jewelBatchInfoManger.completedJewelList.clear();
    const JewelBatchPowerUpUserDataInfo& settings = *UserDataManager::CurrentUserData()->jewel_batch_powerup_user_info;
    const int32_t highest =
        std::min(static_cast<int32_t>(settings.levelList.size()), Game::RSC().general->jewel_batch_power_up_lv_max);
    for (const Shape shape : {Shape::CIRCLE, Shape::MARQUISE, Shape::SQUARE, Shape::TRIANGLE, Shape::HEART}) {
        if (inventoryJewelManager.GetInventoryJewelCountToLevelList(shape, settings.levelList) == 0) continue;
        for (int32_t level = 1; level <= highest; ++level) {
            if (settings.levelList[level - 1] <= 0) continue;
            CollectJewels(shape, level, shape == settings.rainbowUseShape);
            CalculateBatchJewel(settings.GetBatchColorOption(shape));
            if (IsFull()) return;
        }
    }
}

// With those that the plan has raised to this level.
void JewelBatchPowerUpManager::CollectJewels(Shape shape, int32_t level, bool withRainbow) {
    dicJewelMaterial.clear();
    const auto addOwned = [this, level](Shape owned) {
        for (const auto& jewel : inventoryJewelManager.GetInventoryJewelInfoToShapeAndLevel(owned, level))
            AddJewel(*jewel);
    };
    addOwned(shape);
    for (const auto& step : jewelBatchInfoManger.completedJewelList) {
        const QFJewelInstance& raised = *step.base_jewel;
        if (raised.Shape() == shape && raised.powerup_lv == level) AddJewel(raised);
    }
    if (withRainbow) addOwned(Shape::RAINBOW);
}

void JewelBatchPowerUpManager::AddJewel(const QFJewelInstance& jewel) {
    const Color color = RowOf(jewel).Color();
    if (!batchplan::IsPlain(color) && color != Color::RAINBOW) return;
    auto copy = std::make_shared<QFJewelInstance>();
    copy->id = jewel.id;
    copy->rsc_id = jewel.rsc_id;
    copy->powerup_lv = jewel.powerup_lv;
    dicJewelMaterial[color].push_back(std::move(copy));
}

// The chosen colour is raised first and used up last; rainbow jewels are only ever used up, before all others.
void JewelBatchPowerUpManager::CalculateBatchJewel(Color chosen) {
    if (!batchplan::IsPlain(chosen)) return;
    const Color second = batchplan::After(chosen), third = batchplan::After(second);
    for (const Color raised : {chosen, second, third}) {
        while (!dicJewelMaterial[raised].empty()) {
            if (IsFull() || GetCountAllMaterial() < batchplan::kJewelsOfStep) return;
            JewelBatchInfoManager::JewelPowerUpInfo step{.base_jewel = Take(raised)};
            ++step.base_jewel->powerup_lv;
            for (Copy& material : step.material_jewel) {
                for (const Color color : {Color::RAINBOW, second, third, chosen}) {
                    if (!material) material = Take(color);
                }
            }
            jewelBatchInfoManger.UpdateCompletedJeweInfo(std::move(step));
        }
    }
}

size_t JewelBatchPowerUpManager::GetCountAllMaterial() const {
    size_t count = 0;
    for (const auto& [_, jewels] : dicJewelMaterial) count += jewels.size();
    return count;
}

// The latest of that colour, or none.
JewelBatchPowerUpManager::Copy JewelBatchPowerUpManager::Take(Color color) {
    std::vector<Copy>& jewels = dicJewelMaterial[color];
    if (jewels.empty()) return nullptr;
    Copy jewel = std::move(jewels.back());
    jewels.pop_back();
    return jewel;
}

bool JewelBatchPowerUpManager::IsFull() const {
    return jewelBatchInfoManger.GetCount() >= Game::RSC().general->jewel_batch_max_count;
}

std::string JewelBatchPowerUpManager::GetJewelMainOptionText(Shape shape, Color color) {
    constexpr std::string_view kShapes[] = {"CIRCLE", "MARQUISE", "SQUARE", "TRIANGLE", "HEART"},
                               kColors[] = {"RUBY", "SAPPHIRE", "EMERALD"};
    return LocalizedText::Get(Format("JewelBatchPowerUpManager_{0}_{1}", kShapes[static_cast<size_t>(shape) - 1],
                                     kColors[static_cast<size_t>(color) - 1]));
}

}  // namespace gh
