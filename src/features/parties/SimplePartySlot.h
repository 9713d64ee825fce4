#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/text/JSONRecord.h"

namespace gh {

class QFPetInstance;
class QFUnitInstance;
struct WaveUnit;

// One hero of a party that is only shown.
struct SimplePartySlot {
    int64_t user_id = 0, unit_id = 0;
    int32_t unit_position = 0;  // From 1.
    int32_t unit_rsc_id = 0, unit_quality = 0, unit_level = 0;
    bool unit_awaken = false;
    int32_t unit_powerup_level = 0, unit_bless = 0, unit_bless_active = 0;
    bool unit_isBoss = false;
    int32_t unit_costume_rsc_id = 0;
    std::shared_ptr<QFUnitInstance> unit;

    static SimplePartySlot Of(const WaveUnit& enemy);  // As the tables tell him.
    static std::vector<SimplePartySlot> AllOf(std::span<const WaveUnit> enemies);
    void CreateUnit();  // From the fields; none without a kind.
    void SetUnit(std::shared_ptr<QFUnitInstance> hero) { unit = std::move(hero); }
    const std::shared_ptr<QFUnitInstance>& GetUnitInfo() const { return unit; }

    void Fields(auto&& f) {  // As replies tell the looks of those who defend. CreateUnit has to follow.
        f("user_id", user_id), f("unit_position", unit_position), f("unit_rsc_id", unit_rsc_id);
        f("unit_quality", unit_quality), f("unit_level", unit_level), f("unit_awaken", AsFlag(unit_awaken));
        f("unit_powerup_level", unit_powerup_level), f("unit_bless", unit_bless);
        f("unit_bless_active", unit_bless_active), f("costume_rsc_id", unit_costume_rsc_id);
    }
};

// The pet of such a party.
struct SimplePetSlot {
    int32_t pet_rsc_id = 0, pet_lv = 0;
    std::shared_ptr<QFPetInstance> pet;

    void CreatePet();  // From the fields; none without a kind.
    void SetPet(std::shared_ptr<QFPetInstance> shown);
    const std::shared_ptr<QFPetInstance>& GetPetInfo() const { return pet; }
};

}  // namespace gh
