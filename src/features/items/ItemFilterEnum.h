#pragma once

namespace gh {

// The options by which equipment and jewels can be filtered.
enum class ItemFilterEnum {
    ATK,
    DEF,
    HP,
    SPEED,
    CRITICAL,
    CRITICAL_DMG,
    PENETRATION,
    ACCURACY,
    EVASION,
    CRITICAL_AVOID,
    CRITICAL_DECREASE,
    PENETRATION_RES,
    ATTRIBUTE_INTENSION,
    HEALLING_OVER_TURN,
    COUNTER,
    DEBUFF_RES,
    MAX,
};

}  // namespace gh
