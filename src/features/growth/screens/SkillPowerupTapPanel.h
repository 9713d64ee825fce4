#pragma once

#include "features/growth/SkillForm.h"
#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/heroes/screens/sheet/SkillPage.h"

namespace gh {

// Awakens a hero's skill, or takes that back: the hall's switch says which. Both forms of the skill are there to read.
class SkillPowerupTapPanel : public GrowthSubTabPanel {
public:
    SkillPowerupTapPanel();

    using GrowthSubTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void destroy() override;
    bool IsCandidate(const QFUnitInstance& hero, const QFUnitInstance* target, bool tellsWhy) const override;

protected:
    int32_t Cost() const override;
    void ShowInfo() override;
    void AskToGrow() override;
    QFNetResultPtr SendRequest() override;
    void ShowResult(const std::any& result) override;
    void TakeTarget(const Hero& hero) override;

private:
    bool IsCancelling() const;
    void ShowForms() const;
    void Read(bool awakened);

    SkillPage page_;
    bool readsAwakened_ = true;
};

}  // namespace gh
