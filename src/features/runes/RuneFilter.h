#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "data/schema/RuneRows.h"

namespace gh {

class QFRuneInstance;

// The kinds of a rune's options, by RuneOption::option_detail.
enum class RuneFilterEnum {
    NONE,
    ATK,
    PENETRATION,
    CRITICAL,
    CRITICAL_DMG,
    COUNTER,
    BONUS_DAMAGE,
    BONUS_ATK,
    SKILL_POWERUP,
    DEF,
    HP,
    ACCURACY,
    EVASION,
    DEBUFF_RES,
    DMG_PROTECT,
    SKILL_COOLTIME,
    REMOVE,
    COPY,
    DAMAGE_DECREASE,
    TIME_INCREASE,
    HEAL,
    MAX,
};

// One option kind that a filter asks for.
struct RuneFilterInfo {
    RuneOption::CATEGORY category{};
    RuneFilterEnum id{};

    bool operator==(const RuneFilterInfo&) const = default;
};

namespace RuneFilter {

enum class FilterType { Blessing, Curse };  // Which of a rune's options is tested.

std::string NameOf(RuneFilterEnum kind);
int32_t CountMatches(std::span<const RuneFilterInfo> filters, FilterType type, const QFRuneInstance& rune);

}  // namespace RuneFilter
}  // namespace gh
