#pragma once

#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/heroes/screens/sheet/SkillBox.h"

namespace gh {

// Raises the chances with which a hero casts its first two active skills in their stronger forms. A held skill is
// explained.
class SkillEnhanceTapPanel : public GrowthSubTabPanel {
public:
    SkillEnhanceTapPanel();

    using GrowthSubTabPanel::init;
    void init(AbstractTabPanel& owner) override;

protected:
    int32_t Cost() const override;
    void ShowInfo() override;
    void AskToGrow() override;
    QFNetResultPtr SendRequest() override;
    void ShowResult(const std::any& result) override;

private:
    void ShowSkill(int32_t order) const;
    void OnSkill(int32_t order, const POINTER_INFO& pointer);

    SkillBox skillInfo_;
};

}  // namespace gh
