#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "data/schema/JewelRows.h"
#include "features/chat/CommonChat.h"
#include "features/equipment/EquipmentOption.h"
#include "features/items/GearInstance.h"

namespace gh {

class JSONObject;
class QFEquipmentInstance;
class QFUnitInstance;
struct AwakenedSkill;
struct LegendEffect;

// A jewel, loose or in a socket. At a level that the static data lacks, its value and its costs are 0.
class QFJewelInstance : public GearInstance {
public:
    using OptionType = EquipmentOption::OPTION_FUNCTION_TYPE;

    int32_t powerup_lv = 0;
    int32_t extend_skill_group_id = 0;  // Above 0 for a legend jewel.
    std::weak_ptr<QFEquipmentInstance> parentEquip;
    EquipmentOption extra_option;  // Gained by combination; of type NONE without one.

    // What stands for an empty socket, or for a jewel that a skill asks for: one of that shape, without a colour.
    static std::shared_ptr<QFJewelInstance> OfShape(Jewel::JEWEL_SHAPE shape, int32_t level = 0);

    const Jewel* RSC() const;
    void Set_RSC_ID(int32_t rscId) { rsc_id = rscId; }
    Jewel::JEWEL_SHAPE Shape() const;  // NONE without a row.
    std::string ShapeName() const;     // "triangular"; empty for a rainbow jewel.
    int32_t GetImgID() const;
    void Clear();  // For a jewel that is only shown. The level, the legend group and isMounted stay.

    // These tell the jewel where it sits; the socket is the caller's to set.
    void Equip(const std::shared_ptr<QFEquipmentInstance>& equipment);
    void UnEquip();
    void RefreshWearer() const;  // Has the hero who wears it, if any, rebuild its legend skills.

    // --- Options

    EquipmentOption option() const;  // The base option at its level.
    float GetOptVal(OptionType type) const;
    bool IsExistExtraOption() const { return extra_option.type != OptionType::NONE; }
    bool IsCombine() const { return IsExistExtraOption(); }
    float GetExtraOptVal(OptionType type) const { return extra_option.type == type ? extra_option.value : 0; }
    int32_t GetExtraOptCount(OptionType type) const { return extra_option.type == type ? 1 : 0; }

    bool IsLegend() const { return extend_skill_group_id > 0; }
    const LegendEffect* GetLegendEffect() const;
    // What its wearer has of its group, which may be none; while nobody wears it, the group's first skill.
    const AwakenedSkill* GetLegendSKill() const;
    // Its name and its steps, of which the one that the wearer's jewels have reached shines. Empty without an effect.
    std::string LegendEffectText() const;

    // --- Prices and growth

    int32_t sellPrice() const;
    int32_t powerupCost() const;
    int32_t unmountPrice() const;
    bool morePowerUp() const;
    bool canPowerUp() const;  // The player also has the materials.
    bool TakesAsMaterial(const QFJewelInstance& other) const;

    // --- In the chat

    void GetChat(CommonChat::JewelData& data) const;
    void SetChat(const CommonChat::JewelData& data);
    JSONObject GetJSONForChatData() const;

private:
    std::shared_ptr<QFUnitInstance> Wearer() const;
    const JewelCost* Costs() const;
};

}  // namespace gh
