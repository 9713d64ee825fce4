#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/QFElementSO.h"
#include "features/equipment/EquipmentOption.h"

namespace gh {

class QFUnitInstance;

// A card. While its work time runs, it gives its wearer an awakened skill and up to three stat options.
class QFCardInstance : public QFElementSO {
public:
    enum class CARD_TYPE { CARD_RULLET = 1, CARD = 2 };
    enum class CARD_RARITY { NONE = 0, NORMAL = 1, RARE = 2, LEGEND = 3 };

    std::vector<EquipmentOption> StatList;
    int32_t UnitRSCID = 0;  // The hero printed on it.
    CARD_TYPE CardType = CARD_TYPE::CARD;
    CARD_RARITY CardRarity = CARD_RARITY::NONE;
    int32_t StatRarity = 0;                         // The number of its options.
    int32_t Rarity = 0;                             // 1 to 6.
    int64_t DateWorkStart = 0, DateWorkFinish = 0;  // 0 when it has never worked.
    int32_t RepairFragment = 0, RepairKit = 0;      // Repairs paid with cores, and with kits.
    bool isMounted = false;
    bool isLock = false;
    std::weak_ptr<QFUnitInstance> parentUnit;

    static CARD_RARITY RarityByValue(int32_t rarity);
    int32_t SkillRSCID() const { return m_skillRscId; }
    void SetSkillRSCID(int32_t skillRscId);  // Also derives CardRarity, so Rarity is set first.
    void AddOption(const EquipmentOption& option) { StatList.push_back(option); }

    void Mount() { isMounted = true; }
    void UnMount() { isMounted = false; }
    // Tells the card who wears it; the hero's slot is the caller's to set.
    void Equip(const std::shared_ptr<QFUnitInstance>& unit);

    void Copy(const QFCardInstance& card);  // Takes over all of its values.

private:
    int32_t m_skillRscId = 0;
};

}  // namespace gh
