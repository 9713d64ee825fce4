#pragma once

#include <cstdint>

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
};

}  // namespace gh
