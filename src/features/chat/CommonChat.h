#pragma once

#include <cstdint>
#include <vector>

namespace gh {

// What the kinds of chat messages share.
struct CommonChat {
    // A hero, as far as another player needs to know it to show it.
    struct UnitData {
        int64_t id = 0;
        int32_t unit_rsc_id = 0;
        int32_t unit_lv = 0;
        int32_t unit_powerup_lv = 0;
        int32_t unit_quality_now = 0;
        int32_t unit_bless = 0;
        int32_t unit_bless_active = 0;
        bool unit_isadvanced = false;
        int32_t unit_breakout_cnt = 0;
        int32_t unit_max_lv = 0;
        int32_t costume_rsc_id = 0;
        int32_t unit_enhanced_skill1 = 0;
        int32_t unit_enhanced_skill2 = 0;
        int32_t skill_rsc_id = 0;

        bool operator==(const UnitData&) const = default;
    };

    // --- Gear, in the same way

    struct EquipmentOption {
        int32_t t = 0;  // Type.
        float v = 0;    // Value.
        int32_t a = 0;  // Attribute.
    };

    struct EquipmentSocket {
        int32_t state = 0, shape = 0;
        int64_t id = 0;
    };

    struct EquipmentData {
        int64_t id = 0;
        int32_t rsc = 0, lv = 0, trans_cnt = 0, _lock = 0;
        EquipmentOption _base, op1, op2, eop1, eop2, eop3, top1, top2;
        int32_t socket_c = 0;
        EquipmentSocket so1, so2, so3, so4;

        void Clear() { *this = {}; }
    };

    struct JewelData {
        int64_t id = 0;
        int32_t rsc = 0;
        uint8_t lv = 0;
        int32_t skill = 0;
        EquipmentOption op1;
    };

    struct RuneData {
        int64_t id = 0;
        int32_t rsc_id = 0, quality = 0, powerup_lv = 0;
        int32_t blessing_id = 0, blessing_lv = 0, curse_id = 0, curse_lv = 0;
    };

    struct CardData {
        int64_t id = 0;
        int32_t rsc_id = 0, rarity = 0, unit_rsc_id = 0, skill_rsc_id = 0, stat_rarity = 0;
        std::vector<EquipmentOption> stat_list;
    };
};

}  // namespace gh
