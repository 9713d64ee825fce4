#pragma once

#include <array>
#include <cstdint>

namespace gh {

// How far a hero's first two active skills are enhanced.
class UnitEnhancedActiveSkill {
public:
    enum ACTIVESKILL_ENCHANT_ORDER { ORDER_1 = 0, ORDER_2 = 1, MAX = 2 };

    void Init() { enhancedActiveSkillValue = {}; }
    int32_t GetValue(int32_t order) const { return Has(order) ? enhancedActiveSkillValue[order] : 0; }
    void SetValue(int32_t order, int32_t value);  // Ignores another order, and a value out of bounds.
    bool HaveEnhancedActiveSkill() const { return GetValue(ORDER_1) > 0 || GetValue(ORDER_2) > 0; }
    bool CalApply(int32_t order, int32_t equipmentValue) const;  // Rolls whether this cast is the enhanced one.

private:
    static bool Has(int32_t order) { return order >= 0 && order < MAX; }

    std::array<int32_t, MAX> enhancedActiveSkillValue{};
};

}  // namespace gh
