#pragma once

#include <cstdint>
#include <vector>

#include "Lore.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "support/Dice.h"

namespace gh {

// Makes up rows as a designer would who likes odd combinations: every value has the meaning that its pattern gives it,
// and a reaction that could set itself off has a limit. Each answers the id of its new row.
class SkillDesigner {
public:
    explicit SkillDesigner(Dice& dice);

    // --- Units. Their skills are the caller's to add.
    Unit Body(Unit::PurposeType purpose);

    // --- Active skills
    int32_t NormalAttack();
    int32_t AnySkill();
    int32_t SkillWithPattern(int32_t pattern);
    int32_t SkillWithTarget(int32_t target);
    int32_t SkillWithBuff(const Lore::Lasting& lasting);
    void Enhance(int32_t skillId, int32_t order);

    // --- Awakened skills
    int32_t AnyAwakened();
    int32_t Passive(const Lore::Lasting& lasting);
    int32_t Triggered(Lore::Timing timing, Lore::Condition condition);
    int32_t Reacting(const Lore::Reaction& reaction);
    int32_t BuffingEverybody();
    int32_t UpgradeOf(int32_t awakenedId);

private:
    using Step = ActiveSkillPatternInfo;

    int32_t In(Lore::Range range) { return dice_.Between(range.least, range.most); }

    int32_t PatternFor(Lore::Aim aim);
    int32_t TargetFor(Lore::Aim aim);
    Step StepOf(int32_t pattern, int32_t target);
    Step SecondStep();
    ActiveSkill& SkillOf(std::vector<Step> steps);
    int32_t LookOf(const ActiveSkill& skill);
    void ProvideCreatures(int32_t skillId);

    Lore::Lasting AnyLasting(auto fits);
    int32_t BuffFor(const Step& step);
    int32_t BuffOf(const Lore::Lasting& lasting);

    AwakenedSkill& AwakenedOf(Lore::Timing timing, Lore::Condition condition, const Step& step);
    Lore::Condition AnyCondition();

    Dice& dice_;
    std::vector<Lore::Lasting> favourites_;  // The few buffs that come up again and again in this battle, and so meet.
    uint32_t bodies_ = 0;
    int depth_ = 0;  // Of rows that name further rows.
};

}  // namespace gh
