#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <vector>

namespace gh {

// Draws kinds of heroes for the places of the hell tower, by `slot`. No kind has two places.
struct HellPlaces {
    std::map<int32_t, std::vector<int32_t>> suitable;  // In the order in which they are chosen.
    std::map<int32_t, int32_t> drawn;

    bool IsFree(int32_t kind) const;
    // If nobody free suits the place, it gets the hero of another one that can take somebody else.
    bool Fill(int32_t slot);

private:
    bool Fill(int32_t slot, std::set<int32_t>& asked);
};

}  // namespace gh
