#pragma once

#include <cstdint>
#include <memory>

#include "data/QFElementSO.h"
#include "features/equipment/EquipmentOption.h"

namespace gh {

class QFEquipmentInstance;
struct Jewel;

// A jewel, loose or in a socket.
class QFJewelInstance : public QFElementSO {
public:
    int32_t powerup_lv = 0;
    bool isMounted = false;
    int32_t extend_skill_group_id = 0;  // Above 0 for a legend jewel.
    std::weak_ptr<QFEquipmentInstance> parentEquip;
    EquipmentOption extra_option;  // Gained by combination; of type NONE without one.

    const Jewel* RSC() const;

    // These tell the jewel where it sits; the socket is the caller's to set.
    void Equip(const std::shared_ptr<QFEquipmentInstance>& equipment);
    void UnEquip();

private:
    void RefreshWearer() const;
};

}  // namespace gh
