#pragma once

#include <cstdint>

#include "engine/base/PerRun.h"

namespace gh {

// The rules of equipment.
class EquipmentSys {
public:
    static inline int32_t powerup_lv_max = 0;
};

inline const ResetAtRunEnd kEquipmentSysReset(EquipmentSys::powerup_lv_max);

}  // namespace gh
