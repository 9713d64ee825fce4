#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "data/schema/JewelRows.h"
#include "features/jewels/InventoryJewelInfoManager.h"
#include "features/jewels/JewelBatchInfoManager.h"

namespace gh {

// Plans a batch of jewel power-ups by the account's settings: shape by shape, and from the lowest level up, so that
// raised jewels can be raised again. The jewels themselves stay as they are.
class JewelBatchPowerUpManager {
public:
    InventoryJewelInfoManager inventoryJewelManager;  // Refresh it after the player's jewels have changed.
    JewelBatchInfoManager jewelBatchInfoManger;

    void ProcessJewelBatchPowerUpInfo();  // Plans anew.

    // What a jewel of that shape and colour raises.
    static std::string GetJewelMainOptionText(Jewel::JEWEL_SHAPE shape, Jewel::JEWEL_COLOR color);

private:
    using Shape = Jewel::JEWEL_SHAPE;
    using Color = Jewel::JEWEL_COLOR;
    using Copy = JewelBatchInfoManager::Copy;

    void CollectJewels(Shape shape, int32_t level, bool withRainbow);
    void AddJewel(const QFJewelInstance& jewel);
    void CalculateBatchJewel(Color chosen);
    size_t GetCountAllMaterial() const;
    Copy Take(Color color);
    bool IsFull() const;

    std::map<Color, std::vector<Copy>> dicJewelMaterial;  // Of one shape and level: bases and materials alike.
};

}  // namespace gh
