#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "features/chat/CommonChat.h"
#include "features/equipment/EquipmentOption.h"
#include "features/items/GearInstance.h"

namespace gh {

class QFUnitInstance;
struct AwakenedSkill;

// A card. While its work time runs, it gives its wearer an awakened skill and up to three stat options. The time starts
// when the card is first put on, and runs on while it is off. What the static data lacks reads as none, 0 or "".
class QFCardInstance : public GearInstance {
public:
    enum class CARD_TYPE { CARD_RULLET = 1, CARD = 2 };
    enum class CARD_RARITY { NONE = 0, NORMAL = 1, RARE = 2, LEGEND = 3 };
    enum class CARD_IMAGE_INDEX { CARD_STAR = 1, CARD_RULLET = 2, CARD = 3 };
    enum class CARD_STATE { NONE = -1, NOT_USE_CARD = 0, EQUIP_USE = 1, EQUIP_END = 2, NEED_REPAIR = 3 };

    std::vector<EquipmentOption> StatList;
    int32_t UnitRSCID = 0;  // The hero printed on it.
    CARD_TYPE CardType = CARD_TYPE::CARD;
    CARD_RARITY CardRarity = CARD_RARITY::NONE;
    int32_t StatRarity = 0;                         // The number of its options.
    int32_t Rarity = 0;                             // 1 to 6.
    int64_t DateWorkStart = 0, DateWorkFinish = 0;  // 0 when it has never worked.
    int32_t RepairFragment = 0, RepairKit = 0;      // Repairs paid with cores, and with kits.
    std::weak_ptr<QFUnitInstance> parentUnit;

    static CARD_RARITY RarityByValue(int32_t rarity);
    int32_t SkillRSCID() const { return m_skillRscId; }
    void SetSkillRSCID(int32_t skillRscId);  // Also derives CardRarity, so Rarity is set first.
    void AddOption(const EquipmentOption& option) { StatList.push_back(option); }
    void Copy(const QFCardInstance& card);  // Takes over its values.
    void Clear();                           // To a blank card of the lowest rarity.

    // --- Its wearer

    bool IsFor(const QFUnitInstance& unit) const;  // Only heroes of the printed kind can wear it.
    void Mount() { isMounted = true; }
    void UnMount() { isMounted = false; }
    // These tell the card who wears it, and have that hero rebuild its skills. The caller sets the hero's slot first.
    void Equip(const std::shared_ptr<QFUnitInstance>& unit);
    void UnEquip();
    void Repair() const { RefreshWearer(); }

    // --- Its work

    int64_t RemainTime() const;  // Seconds; never negative.
    bool IsNeedRepair() const;
    CARD_STATE CardState() const;
    // A card that needs repair gives nothing.
    const AwakenedSkill* CardSkill() const;
    float GetTotalCardOptVal(EquipmentOption::OPTION_FUNCTION_TYPE type) const;

    // --- Prices

    int32_t UnMountPrice() const;  // In gold.
    int32_t CardRepairCardCorePrice() const;
    static constexpr int32_t CardRepairRepairKitPrice() { return 1; }

    // --- How it is shown

    int32_t ImgId() const;  // Of its frame.
    int32_t StatImgId() const;
    int32_t UnitImgID() const;
    int32_t SkillImgID() const;
    std::string UnitName() const;
    std::string SkillName() const;
    std::string SkillComments() const;
    std::string Name() const;     // "Hero:Skill"
    std::string GetName() const;  // In the colour of its rarity.
    static std::string GetRarityColorTag(CARD_RARITY grade);
    std::string RemainTimeText() const;
    std::string WorkTimeText() const;  // Of the full time.

    // --- In the chat

    void GetChat(CommonChat::CardData& data) const;
    void SetChat(const CommonChat::CardData& data);

private:
    const AwakenedSkill* PrintedSkill() const;
    void RefreshWearer() const;

    int32_t m_skillRscId = 0;
};

}  // namespace gh
