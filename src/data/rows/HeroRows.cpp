#include "data/schema/HeroRows.h"

namespace gh {
namespace {

// Fire, wood and water beat each other in a ring; light and dark each beat the other.
bool Beats(Unit::AttributeType attacker, Unit::AttributeType defender) {
    using enum Unit::AttributeType;
    switch (attacker) {
        case FIRE: return defender == WOOD;
        case WOOD: return defender == WATER;
        case WATER: return defender == FIRE;
        case LIGHT: return defender == DARK;
        case DARK: return defender == LIGHT;
        default: return false;
    }
}

}  // namespace

int32_t Unit::CompareAttribute(const Unit& unit_rsc) const {
    if (Beats(Attribute(), unit_rsc.Attribute())) return 1;
    return Beats(unit_rsc.Attribute(), Attribute()) ? -1 : 0;
}

}  // namespace gh
