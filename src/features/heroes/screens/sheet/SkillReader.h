#pragma once

#include <memory>
#include <string_view>

#include "features/heroes/screens/sheet/SkillPage.h"
#include "features/heroes/screens/sheet/SkillRows.h"
#include "ui/ScreenPart.h"

namespace gh {

// A hero's skills, and a box that explains the chosen one in full. At first that is the first skill.
class SkillReader {
public:
    struct Layout {
        SkillRows::Layout rows;
        std::string_view box, preview;
        SkillPage::Layout page;
    };
    using HeroFrom = SkillPage::HeroFrom;

    void Bind(GameObject& root, const Layout& layout);
    void Show(std::shared_ptr<QFUnitInstance> hero, HeroFrom from = HeroFrom::Player);  // May be none.
    void Release();  // When the screen closes: the marks go back to their pool.

    const SkillRows& Rows() const { return skills_; }

private:
    void Choose(const SkillRows::Slot& slot);
    void OnSkillPreviewButton() const;

    ObjectPart root_;
    Layout layout_{};
    SkillPage page_;
    SkillRows skills_;
    std::shared_ptr<QFUnitInstance> hero_;
    HeroFrom from_ = HeroFrom::Player;
    int selectedNormalSkillIdx = -1, selectedAwakenSkillIdx = -1;  // A look at the advanced skill leaves them.
};

}  // namespace gh
