#pragma once

#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

class QFUnitInstance;
class SkillIcon;
struct ActiveSkill;
struct AwakenedSkill;

// Explains a skill for as long as the player holds its icon, or slides on to another. It hangs from its object and
// grows with its words.
//
//     SkillInfoBox   use=Prefabs/Common/HeroSkillBox
class SkillBox {
public:
    SkillBox() = default;
    explicit SkillBox(GameObject& box);  // Hides it.

    void OnIconInput(const SkillIcon& icon, const POINTER_INFO& pointer, const QFUnitInstance& hero);

    // Makes the sign of whom a skill reaches the holder's only child. No skill leaves it empty.
    static void ShowRange(GameObject& holder, const ActiveSkill* skill);

private:
    void Fill(const ActiveSkill& skill, const QFUnitInstance& hero) const;
    void Fill(const AwakenedSkill& skill) const;
    void Hide();

    float LineHeight(std::string_view label) const;
    float TextHeight(std::string_view label) const;
    float PlainHeight() const;  // Of a box with only a name and a description.

    ObjectPart box_;
    const SkillIcon* explained_ = nullptr;
};

}  // namespace gh
