#pragma once

#include <cstdint>
#include <map>

namespace gh {

// How many souls of each kind the player owns.
class AdvancesSoulInfo {
public:
    void Clear() { m_advancesSouls.clear(); }

    void AddAdvancesSoulAmount(int32_t rscId, int32_t value);  // Ignores a kind that the static data lacks.
    int32_t GetAdvancesSoulAmount(int32_t rscId) const;

private:
    std::map<int32_t, int32_t> m_advancesSouls;
};

}  // namespace gh
