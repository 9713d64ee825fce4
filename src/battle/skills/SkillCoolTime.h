#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

namespace gh {

class QFUnitInstance;
class SpriteText;
struct ActiveSkill;

// The turns until one active skill of one unit can be used again.
class SkillCoolTime {
public:
    enum class COOLTIME_STATE { STOP = 0, FLOW = 1, FINISH = 2 };

    void Set(const ActiveSkill* row, const QFUnitInstance* unit);
    void Unset();
    void RefreshSkillCoolTimes(const ActiveSkill* row, const QFUnitInstance* unit);
    void SetSkillIcon(SpriteText* turnText);

    void Go();
    void Pass();
    void SetUseableSkill();
    int32_t ReduceCoolTime(int32_t turns);  // Answers how many it took off.
    void ExtendCoolTime(float turns);

    const ActiveSkill* GetSkill() const;
    COOLTIME_STATE State() const;
    int32_t Cooltime() const;          // The turns that have passed.
    int32_t GetSkillCoolTime() const;  // Its length.
    int32_t RemainCooltime() const;
    float val() const;  // The share that has passed.
    bool IsFlowing() const;
    bool IsCooltimeMax() const;  // No turn has passed.
    bool IsSetSkill() const;
    bool IsPrioritySkill() const;  // It is ready at the start, and an enemy casts it before its others.

private:
    void RefreshSkillTurn() const;

    COOLTIME_STATE state = COOLTIME_STATE::STOP;
    const ActiveSkill* skill = nullptr;
    int32_t cool_time = 0, skill_cool_time = 0;
    bool isPriority_ = false;
    Ref<SpriteText> skillTurnText;  // On the skill's button.
};

}  // namespace gh
