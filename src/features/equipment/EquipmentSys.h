#pragma once

#include <cstdint>
#include <string_view>

#include "data/schema/EquipmentRows.h"
#include "engine/base/PerRun.h"

namespace gh {

// The rules of equipment.
class EquipmentSys {
public:
    static constexpr int32_t TYPE_MAX = 3;
    static constexpr int32_t MAX_SOCKET_COUNT = 4;
    static constexpr int32_t OPTION_MAX_COUNT = 3;  // With the base option.
    static constexpr int32_t TRANSCEND_OPTION_COUNT = 2;
    static constexpr int32_t EXTRA_OPTION_COUNT = 3;

    static inline int32_t powerup_lv_max = 0;

    static std::string_view GetEquipmentTypeGuideTextID(Equipment::EQUIPMENT_TYPE type);
};

inline const ResetAtRunEnd kEquipmentSysReset(EquipmentSys::powerup_lv_max);

}  // namespace gh
