#pragma once

#include <cstdint>
#include <iterator>
#include <vector>

namespace gh {

// In a list that begins with level 1, the entry of this level; or none.
template <class Entry>
const Entry* EntryOfLevel(const std::vector<Entry>& list, int32_t level) {
    return level >= 1 && level <= std::ssize(list) ? &list[level - 1] : nullptr;
}

}  // namespace gh
