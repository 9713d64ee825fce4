/*
 * Finds rows of the equipment tables by quality, rarity, level or index. Some tables are maps
 * whose key packs two numbers into one, others are lists searched from the front. The pointers
 * returned lead into the tables, are null when no row fits, and must not outlive the rows.
 */
#include "data/schema/EquipmentRows.h"

#include "data/rows/FirstRow.h"

namespace gh {

// Quality 5 and rarity 3 give 5003. Keys are unique only while rarity stays within 0 to 999.
int32_t EquipmentExtractionProtocol::GetKey(int32_t quality, int32_t rarity) {
    return quality * 1000 + rarity;
}

bool EquipmentExtractionProtocol::IsEquipmentExtraction(int32_t quality, int32_t rarity) const {
    return dic.ContainsKey(GetKey(quality, rarity));
}

const EquipmentExtraction* EquipmentExtractionProtocol::GetEquipExtractionInfo(int32_t quality, int32_t rarity) const {
    return dic.Find(GetKey(quality, rarity));
}

// A missing row, a missing type and an amount of 0 all count as not contained.
bool EquipmentExtractionBonusProtocol::IsContainType(QFGoodsType::Type type, int32_t index) const {
    const EquipmentExtractionBonus* bonus = dic.Find(index);
    const int32_t* value = bonus ? bonus->bonus_info.Find(static_cast<int32_t>(type)) : nullptr;
    return value && *value > 0;
}

const EquipmentPowerupStone* EquipmentPowerupStoneProtocol::GetStoneInfo(int32_t quality, int32_t level) const {
    return FirstRow(list, [&](const EquipmentPowerupStone& row) {
        return row.equipment_quality == quality && row.powerup_level == level;
    });
}

// Index 12 and quality 5 give the key 1205, so quality must stay below 100.
const EquipmentTranscendCost* EquipmentTranscendCostProtocol::Get(int32_t index, int32_t quality) const {
    return tDic.Find(index * 100 + quality);
}

const EquipmentUndressCost* EquipmentUndressCostProtocal::GetUndressCost(const Equipment& equipRSC) const {
    return FirstRow(list, [&](const EquipmentUndressCost& row) {
        return row.equipment_quality == equipRSC.equipment_quality && row.equipment_rarity == equipRSC.equipment_rarity;
    });
}

}  // namespace gh
