#pragma once

#include "ui/ScreenPart.h"

namespace gh {

class QFUnitInstance;
class ScrollList;
struct ActiveSkill;
struct AwakenedSkill;

// A box that explains one skill in full: its words, whom it reaches and how often, and the jewels or the enhancement
// that belong to it. The parts of the box are those of "InfoBox" in 03Right_Skill.ui.
class SkillPage {
public:
    struct Layout {
        Vector3 jewels;                // Where the row of jewels would stand without any; each moves it to the left.
        bool onlyEnhanceable = false;  // Enhancement is only explained for heroes who can have it.
    };
    enum class HeroFrom { Player, Collection };  // The collection tells of no chances.

    void Bind(GameObject& box, const Layout& layout);
    void Show(const ActiveSkill& skill, const QFUnitInstance& hero, HeroFrom from = HeroFrom::Player) const;
    void Show(const AwakenedSkill& skill, const QFUnitInstance& hero) const;
    void Clear() const;
    void Release() const;  // When the screen closes: the marks go back to their pool.

private:
    void ExplainEnhancement(const ActiveSkill& skill, const QFUnitInstance& hero, HeroFrom from) const;
    void JoinLayers() const;
    ScrollList& Description() const;

    ObjectPart box_;
    Layout layout_{};
};

}  // namespace gh
