#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/heroes/screens/sheet/SkillRows.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class ScrollList;
struct ActiveSkill;

// The page with a hero's skills, of which it explains the chosen one. The hero hall and the collection both have it.
class SkillInfoTabPanel : public AbstractTabPanel {
public:
    void init(PopupState& owner) override;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void update() override;  // The choice returns to the first skill.
    void GameLoop() override;
    void destroy() override;

    std::shared_ptr<QFUnitInstance> SelectedUnit() const;  // Its owner's; may be none.
    bool IsCollection() const;

private:
    void internalInit();
    void ClearSkillInfo();
    void Choose(const SkillRows::Slot& slot);
    void OnSkillPreviewButton();

    void SetNormalSkillInfo(const ActiveSkill& skill);
    void SetAwakenedSkillInfo(const AwakenedSkill& skill);
    void SetSKillInfoText(std::string_view text);
    void SetSkillInfoTextEnhance(const ActiveSkill& skill);
    void ShowJewelConditions(const AwakenedSkill& skill);
    ScrollList& skillDescriptList() const;

    SkillRows skills_;
    CardWatch cardWatch_;
    int32_t selectedNormalSkillIdx = -1, selectedAwakenSkillIdx = -1;  // A look at the advanced skill leaves them.
};

}  // namespace gh
