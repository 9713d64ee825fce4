#pragma once

#include "battle/hero/stats/StatUtil.h"

namespace gh {

class ArtifactInfo;
class BaseAbility;
class PatternSum;

// What one rate is made of.
struct RateRule {
    enum class Limit { None, AtLeast0, AtMost100, From0To50 };

    const PatternSum* patterns = nullptr;  // What awakened skills and buffs add.
    Limit inBattle = Limit::None;

    // For a rate that gear can raise: the option that does, and the hero's own value.
    StatUtil::STAT_OPTION_TYPE option = StatUtil::STAT_OPTION_TYPE::NONE;
    float (BaseAbility::*base)() const = nullptr;
    float (QFUnitInstance::*artifact)(const ArtifactInfo*) const = nullptr;

    static const RateRule kAccuracy, kDodge, kPenetration;  // Those that have an artifact.
};

}  // namespace gh
