#pragma once

#include "engine/text/JSONRecord.h"

namespace gh {

class QFEquipmentInstance;

// Which pieces of equipment are offered for selling, or for extracting, in one go.
class EquipBulkOption {
public:
    using Choice = bool EquipBulkOption::*;

    bool equipPartWeapon = true, equipPartArmor = true, equipPartAcc = false;
    bool equipGradeStar1 = true, equipGradeStar2 = false, equipGradeStar3 = false, equipGradeStar4 = false;
    bool equipRarityNormal = true, equipRarityHigh = true, equipRarityRare = true, equipRarityLegend = false;
    bool equipIncludePowerUp = false;

    void Set(Choice choice, bool on);  // Also in the account's preferences.

    // While legends are chosen, their two highest grades are kept from a slip of the finger.
    bool IsOpen(Choice choice) const;
    bool IsComplete() const;  // There is a part, a grade and a rarity.
    bool Accepts(const QFEquipmentInstance& piece) const;

    void Fields(auto&& f) {
        f("EQUIP_PART_OPTION_WEAPON", equipPartWeapon);
        f("EQUIP_PART_OPTION_ARMOR", equipPartArmor);
        f("EQUIP_PART_OPTION_ACC", equipPartAcc);
        f("EQUIP_GRADE_OPTION_STAR1_FIXED", equipGradeStar1);
        f("EQUIP_GRADE_OPTION_STAR2_FIXED", equipGradeStar2);
        f("EQUIP_GRADE_OPTION_STAR3_FIXED", equipGradeStar3);
        f("EQUIP_GRADE_OPTION_STAR4_FIXED", equipGradeStar4);
        f("EQUIP_RARITY_OPTION_NORMAL", equipRarityNormal);
        f("EQUIP_RARITY_OPTION_HIGH", equipRarityHigh);
        f("EQUIP_RARITY_OPTION_RARE", equipRarityRare);
        f("EQUIP_RARITY_OPTION_LEGEND", equipRarityLegend);
        f("EQUIP_INCLUDE_POWERUP", equipIncludePowerUp);
    }

    JSONObject GetData() const { return ToJSON(*this); }
    void SetData(JSONRef data) { ReadJSON(data, *this); }
};

class EquipAllSellOption : public EquipBulkOption {};
class EquipAllExtractOption : public EquipBulkOption {};

}  // namespace gh
