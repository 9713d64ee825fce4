#pragma once

#include "engine/base/Pending.h"
#include "features/growth/screens/GrowthSubTabPanel.h"

namespace gh {

// Stands in for a sub tab that is not built yet: the hall lists its heroes, and nobody can be chosen.
template <int32_t kSubTab>
class UnbuiltGrowthTab : public GrowthSubTabPanel {
public:
    UnbuiltGrowthTab() : GrowthSubTabPanel(kKind) {}

    void init(AbstractTabPanel& owner) override { AbstractTabPanel::init(owner); }
    void update() override {
        Pending("HeroPowerupTabPanel::OpenSubTab", kSubTab);
        Hall().UpdateList(kSubTab);
    }

protected:
    int32_t Cost() const override { return 0; }
    void ShowInfo() override {}
    void AskToGrow() override {}
    QFNetResultPtr SendRequest() override { return nullptr; }
    void ShowResult(const std::any&) override {}

private:
    static constexpr Kind kKind{kSubTab, HelpPopupState::MenuIndex::Hero_PowerUp, {}, {}};
};

}  // namespace gh
