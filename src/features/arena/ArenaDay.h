#pragma once

#include <cstdint>
#include <string>

#include "data/schema/HeroRows.h"

namespace gh {

class GameObject;

// The element whose heroes are stronger in the arena on a day of the server's week, where 0 is Sunday. On weekends
// there is none.
struct ArenaDay {
    int32_t weekDay = 0;

    static ArenaDay Today();
    ArenaDay After(int32_t days) const { return {(weekDay + days) % 7}; }

    Unit::AttributeType Element() const;
    std::string ElementName() const;
    void ShowIcon(GameObject& icon) const;  // Of the style `.element-icon`.
};

}  // namespace gh
