#pragma once

#include "features/jewels/screens/JewelMixPage.h"

namespace gh {

// Tries to give a jewel a legend skill, in place of the one that it has. Each failure makes the next try more hopeful.
class JewelAlchemyPage : public JewelMixPage {
public:
    explicit JewelAlchemyPage(JewelManagePopupState& popup);

    void Show() override;
    void Update() override;

    // A reply has used up the materials.
    void EffectPlayOnAlchemyEnded(ALCHEMY_STATE state) { PlayMixed(state); }

protected:
    std::string Gained() const override;
    std::string GainedColor() const override;
    std::string_view FailureKey() const override { return "JewelManagementPopupState_AlchemyAddBonus"; }
    bool CanPay(int32_t price) const override;
    QFNetResultPtr Send(int64_t target, const std::vector<int64_t>& materials) const override;
    void OnResult() override;
};

}  // namespace gh
