#pragma once

#include <memory>
#include <string_view>

#include "features/heroes/screens/sheet/SkillRows.h"
#include "ui/ScreenPart.h"

namespace gh {

class ScrollList;
struct ActiveSkill;
struct AwakenedSkill;

// A hero's skills, and a box that explains the chosen one in full. At first that is the first skill.
class SkillReader {
public:
    struct Layout {
        SkillRows::Layout rows;
        std::string_view box;  // Its parts are those of "InfoBox" in 03Right_Skill.ui.
        std::string_view preview;
        Vector3 jewels;                // Where the row of jewels would stand without any; each moves it to the left.
        bool onlyEnhanceable = false;  // Enhancement is only explained for heroes who can have it.
    };
    enum class HeroFrom { Player, Collection };  // The collection tells of no chances.

    void Bind(GameObject& root, const Layout& layout);
    void Show(std::shared_ptr<QFUnitInstance> hero, HeroFrom from = HeroFrom::Player);  // May be none.
    void Release();  // When the screen closes: the marks go back to their pool.

    const SkillRows& Rows() const { return skills_; }

private:
    void Choose(const SkillRows::Slot& slot);
    void OnSkillPreviewButton() const;
    void ClearBox() const;
    void Explain(const ActiveSkill& skill) const;
    void Explain(const AwakenedSkill& skill) const;
    void ExplainEnhancement(const ActiveSkill& skill) const;
    void ShowJewelConditions(const AwakenedSkill& skill) const;
    ScrollList& Description() const;

    ObjectPart root_, box_;
    Layout layout_{};
    SkillRows skills_;
    std::shared_ptr<QFUnitInstance> hero_;
    HeroFrom from_ = HeroFrom::Player;
    int selectedNormalSkillIdx = -1, selectedAwakenSkillIdx = -1;  // A look at the advanced skill leaves them.
};

}  // namespace gh
