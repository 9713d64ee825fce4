#pragma once

#include <cstdint>
#include <string>

#include "battle/loop/BattleMember.h"

namespace gh {

class GameObject;
class QFUnitInstance;
class SkillCoolTime;
struct ActiveSkill;

// The box above the skill buttons that explains a skill while its button is held.
class SkillInfoBox : public BattleMember {
public:
    using BattleMember::BattleMember;

    static constexpr float kUsualPlace = -1;

    void PlaySkillInfo(const ActiveSkill& skill, QFUnitInstance* owner, float x, const SkillCoolTime* coolTime);
    void StopSkillInfo();

    static std::string Describe(const ActiveSkill& skill, QFUnitInstance* owner);  // With the owner's enhancement.
    static void SetSkillEnhancedIcon(GameObject& mark, const QFUnitInstance& owner, const ActiveSkill& skill);

    // Also for the rows of PickedUnitPanel, which have the same children. The icons are lent by the pools.
    void Fill(const GameObject& box, const ActiveSkill& skill, QFUnitInstance* owner, int32_t coolTime,
              float iconScale);
    void ReturnIcons(const GameObject& box);
};

}  // namespace gh
