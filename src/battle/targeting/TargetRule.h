#pragma once

#include <cstdint>
#include <span>

#include "battle/targeting/TargetPicker.h"
#include "battle/targeting/TargetingPattern.h"

namespace gh {

// What one target id of a skill's step means.
struct TargetRule {
    int32_t id;
    TargetingPattern::TARGET_SQUAD side;  // The picker looks at the own squad for OUR_SQUAD, else at the opponents.
    bool needsTarget;                     // A skill that would find nobody may not be used.
    void (*pick)(TargetPicker& picker);   // None where the caller knows the targets already.
};

inline constexpr bool kNeedsTarget = true, kAlwaysUsable = false;

// Each in the order of the ids.
std::span<const TargetRule> OwnSquadTargets();
std::span<const TargetRule> OpponentTargets();

}  // namespace gh
