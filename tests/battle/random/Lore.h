#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/BuffRows.h"

// What a designer of skills knows and no table tells: what each pattern's value means, and whom it is meant for.
namespace gh::Lore {

using Timing = AwakenedSkillSys::ApplyTiming;
using Condition = AwakenedSkillSys::ApplyCondition;

struct Range {
    int32_t least = 0, most = 0;
};

// --- Steps of skills

enum class Aim { Allies, Opponents, Fallen, FreePlaces };

const std::vector<int32_t>& ActivePatterns();
Aim AimOfPattern(int32_t pattern);
Range ValuesOf(int32_t pattern);
bool FindsItsOwnTargets(int32_t pattern);  // As an awakened skill it takes over nobody's.

const std::vector<int32_t>& Targets();
Aim AimOfTarget(int32_t target);
bool FollowsEarlierStep(int32_t target);  // So it is no target for a skill's first.
bool ReachesBothSides(int32_t target);    // With more targets than an effect has bolts.
bool IsArea(int32_t target);              // It names a place for an effect over an area.

// --- What lasts: buffs, and awakened skills that are no actions

struct Lasting {
    int32_t pattern = 0;
    Pattern::PATTERN_TYPE type{};
    Range values;
    bool isDebuff = false;
    bool mayBeBuff = false, mayBeAwakened = false;
};

const std::vector<Lasting>& LastingPatterns();
void CompletePatternTable();  // The sample has rows only for the patterns that it uses, and a buff needs an icon.

// --- Awakened skills

const std::vector<Timing>& TriggeredTimings();
bool HasActionTargets(Timing timing);  // The skill may take over those of the action that has set it off.

const std::vector<Condition>& Conditions();
struct CheckValues {
    Range first, second;
};
CheckValues CheckValuesOf(Condition condition);

// A pattern that is made for one timing.
struct Reaction {
    Timing timing;
    int32_t pattern, target;
    Condition condition = Condition::NONE;  // Any.
};

std::span<const Reaction> Reactions();

}  // namespace gh::Lore
