#pragma once

#include <cstdint>

#include "battle/skills/EffectTypes.h"
#include "battle/skills/SkillUse.h"

namespace gh {

// What the damage formula knows of one hit.
struct HitInput {
    BattleSquadSlot& attacker;
    BattleSquadSlot& target;
    const ActiveSkill& skill;
    float value = 0;  // Mostly a percentage of the attack.
    bool critical = false, miss = false;
    HIT_TYPE type = HIT_TYPE::PERCENT;
    int32_t sequence = 0;  // How many targets have come before this one.
    int32_t targetCount = 1;
    int32_t hitIndex = 0;
    int32_t attributeCount = 0;  // Among the living targets.
    int32_t addDamage = 0;       // What the skill's first entry has dealt.
};

// The same, once the attacker's gifts are counted in its value.
struct HitTerms : HitInput {
    float power = 0;  // The attack.
};

// One entry's hits on all of its targets, while they are worked out.
struct HitCall : SkillUse {
    int32_t sequence = 0;
    int32_t previousHits = 0;  // On the target before.
    int32_t deaths = 0;

    // What a rule's preparation leaves for its other steps.
    int32_t plannedHits = 0;
    bool isCharmed = false;
    int32_t attributeCount = 0, addDamage = 0;

    void AddRepeatPatternBycondition(int32_t times) const;  // Asks for that many repeats of the action.
};

// One target's part of that. Its hit points stay as they are until the numbers are shown.
struct HitTarget : SkillTarget {
    int32_t hits = 0;
    int32_t total = 0;  // The damage so far.
    bool isStanding = true;
    bool anyCritical = false;
    bool wasCuredByBlessing = false;
    bool hasCountered = false;

    bool IsSpent() const { return total >= slot.HP_WITH_SHIELD(); }
    bool WillFall() const { return IsSpent() && !slot.buffDish.IsExistRebirthBlessing(); }
};

// How one kind of hit differs from the plain one, which is the row with nothing set.
struct HitRule {
    enum class Defence { ForEachHitOfTheSkill, Once, None };  // How often it is taken off each hit.

    HIT_TYPE type = HIT_TYPE::PERCENT;

    // --- The amount
    float (*base)(const HitTerms&) = nullptr;  // In place of the value's share of the attack.
    Defence defence = Defence::ForEachHitOfTheSkill;
    bool (*when)(const HitTerms&) = nullptr;  // The condition of the factor, the penetration and the text.
    float factor = 1;
    int32_t (*steps)(const HitTerms&) = nullptr;  // Each adds `step` to the factor; the text needs one.
    float step = 0;
    float penetration = 0;  // In percent.
    EffectText text = EffectText::NONE;

    // --- Before the first target
    bool (*prepare)(HitCall&) = nullptr;  // False calls the whole entry off.
    EffectText attackerText = EffectText::NONE;

    // --- For each target
    bool (*skips)(const BattleSquadSlot&) = nullptr;
    int32_t (*hits)(const HitCall&, BattleSquadSlot&) = nullptr;  // In place of the skill's count.
    bool listsHits = false;                                       // The action shows that many blows.
    bool rushes = false;  // The targets share the skill's hits: a kill passes the rest on.
    float accuracy = 0;
    bool neverMisses = false;
    bool opensCritically = false;  // The very first hit is critical, and so cannot miss.
    bool (*critical)(const BattleSquadSlot& attacker, const BattleSquadSlot& target) = nullptr;  // Unless it misses.
    bool criticalAddsHit = false;
    void (*afterHits)(const HitCall&, HitTarget&) = nullptr;  // May add to its numbers.
    bool countsDeaths = false;
    void (*afterNumbers)(const HitCall&, HitTarget&) = nullptr;

    // --- After the last target
    int32_t (*repeats)(const HitCall&) = nullptr;

    static const HitRule& Of(HIT_TYPE type);
};

}  // namespace gh
