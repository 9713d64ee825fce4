#include "features/tower/HellPlaces.h"

#include <algorithm>

namespace gh {

bool HellPlaces::IsFree(int32_t kind) const {
    return std::ranges::none_of(drawn, [kind](const auto& place) { return place.second == kind; });
}

bool HellPlaces::Fill(int32_t slot) {
    std::set<int32_t> asked{slot};
    return Fill(slot, asked);
}

bool HellPlaces::Fill(int32_t slot, std::set<int32_t>& asked) {
    const std::vector<int32_t>& kinds = suitable[slot];
    auto kind = std::ranges::find_if(kinds, [this](int32_t one) { return IsFree(one); });
    const auto isGivenUp = [&](int32_t one) {
        const auto place = std::ranges::find(drawn, one, [](const auto& each) { return each.second; });
        return asked.insert(place->first).second && Fill(place->first, asked);
    };
    if (kind == kinds.end()) kind = std::ranges::find_if(kinds, isGivenUp);
    if (kind == kinds.end()) return false;
    drawn[slot] = *kind;
    return true;
}

}  // namespace gh
