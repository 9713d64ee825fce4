#pragma once

#include <cstdint>
#include <memory>

#include "engine/text/JSONRecord.h"

namespace gh {

class QFUnitInstance;

// As much of a player's representative hero as an icon shows.
struct RepresentInfo {
    int32_t unit_rsc_id = 0;
    int64_t unit_id = 0;  // 0 for no hero.
    int32_t powerup_lv = 0, quality_now = 0, lv = 0;
    bool isAdvanced = false;
    int32_t bless = 0, bless_active = 0;
    int32_t costume_rsc_id = 0;

    static RepresentInfo Of(const QFUnitInstance& hero);
    void ApplyTo(QFUnitInstance& hero) const;
    std::shared_ptr<QFUnitInstance> MakeUnit() const;  // One to be shown: without gear, and in no store.

    // The block "boss_unit", which does not name the costume.
    void Fields(auto&& f) {
        f("unit_id", unit_id), f("unit_rsc_id", unit_rsc_id), f("level_now", lv), f("powerup_lv", powerup_lv);
        f("quality_now", quality_now), f("awaken", AsFlag(isAdvanced));
        f("bless", bless), f("bless_active", bless_active);
    }
};

}  // namespace gh
