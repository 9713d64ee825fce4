#pragma once

#include <span>
#include <vector>

#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/EffectTypes.h"
#include "battle/skills/SkillUse.h"

// What each pattern does. A family's file ends in its rows, and most rows are made of the shared steps here:
//
//     {HIT_PERCENT_MUST_APPLY_DEBUFF, Then<Hit<HIT_TYPE::PERCENT>, Apply<BUFF_TYPE::APPLY_MUST>>}
namespace gh::PatternHandlers {

using namespace ActivePattern;

using AffectPatternDelegate = void (*)(const SkillUse&);

struct Row {
    ACTIVE_SKILL_PATTERN pattern;
    AffectPatternDelegate handler;
};
using Rows = std::span<const Row>;

AffectPatternDelegate Find(int32_t pattern);  // None for an id that is no pattern.

// --- The families
Rows Hits();
Rows HitPointChanges();
Rows Cures();
Rows Resurrections();
Rows Summons();
Rows Buffs();
Rows Removals();
Rows DurationChanges();
Rows Copies();
Rows CoolTimeChanges();
Rows Specials();
std::vector<Rows> Families();

// --- The shared steps

template <HIT_TYPE type>
void Hit(const SkillUse& use) {
    ActiveSkillSys::AffectPatternHIT(use, type);
}

template <CURE_TYPE type>
void Cure(const SkillUse& use) {
    ActiveSkillSys::AffectPatternCURE(use, type);
}

template <BUFF_TYPE type>
void Apply(const SkillUse& use) {
    ActiveSkillSys::AffectPatternBUFF(use, type);
}

template <REDUCE_TYPE type>
void Reduce(const SkillUse& use) {
    ActiveSkillSys::AffectPatternREDUCE(use, type);
}

// A worker with its further arguments.
template <auto worker, auto... arguments>
void With(const SkillUse& use) {
    worker(use, arguments...);
}

template <AffectPatternDelegate... steps>
void Then(const SkillUse& use) {
    (steps(use), ...);
}

}  // namespace gh::PatternHandlers
