#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "features/heroes/screens/sheet/SkillBox.h"

namespace gh {

// All skills of an enemy, each on a button with an icon. One that is held explains its skill, also when the finger has
// slid on to it.
//
//     skills_.Bind(*RootObj(), {"Skills/Active/", "Skills/Awakened/", 112, "SkillInfoBox"});
//     skills_.Show(boss);
class BossSkills {
public:
    struct Layout {
        std::string_view active, awakened;  // Each button's path without its number, which counts from 1.
        float iconSize;
        std::string_view box;
        bool hasNormal = false;  // The attack that needs no waiting comes before the active skills.
    };

    void Bind(GameObject& root, const Layout& layout);
    void Show(std::shared_ptr<QFUnitInstance> enemy);  // Buttons without a skill are hidden.
    void Release();                                    // When the screen closes: the marks go back to their pool.

private:
    std::vector<Ref<SkillIcon>> IconsOf(std::string_view path) const;
    void Put(SkillIcon& icon, const auto* skill) const;
    void OnInput(SkillIcon& pressed, const POINTER_INFO& pointer);

    ObjectPart root_;
    Layout layout_{};
    SkillBox box_;
    std::vector<Ref<SkillIcon>> active_, awakened_;
    std::shared_ptr<QFUnitInstance> enemy_;
};

}  // namespace gh
