#pragma once

#include <string>

namespace gh {

class QFUnitInstance;
class SkillIcon;
struct ActiveSkill;
struct AwakenedSkill;

// The one skill of a hero that can awaken, in one of its two forms. It is either an active or a passive one; a hero
// without such a skill has neither.
struct SkillForm {
    const ActiveSkill* active = nullptr;
    const AwakenedSkill* passive = nullptr;

    static SkillForm Of(const QFUnitInstance& hero, bool isAwakened);

    const std::string& Name() const;
    const std::string& Comment() const;
    void ShowOn(SkillIcon& icon, const QFUnitInstance& hero, float size) const;
};

}  // namespace gh
