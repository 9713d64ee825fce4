#pragma once

#include <array>
#include <cstdint>

namespace gh {

// How far a hero's first two active skills are enhanced.
class UnitEnhancedActiveSkill {
public:
    int32_t Rate(int index) const { return Has(index) ? rates_[index] : 0; }
    void SetRate(int index, int32_t rate);  // Ignores another index, and a rate out of bounds.

private:
    bool Has(int index) const { return index >= 0 && index < std::ssize(rates_); }

    std::array<int32_t, 2> rates_{};
};

}  // namespace gh
