#pragma once

#include "features/jewels/screens/JewelMixPage.h"

namespace gh {

// Gives a jewel an extra option, in place of the one that it has.
class JewelCombinePage : public JewelMixPage {
public:
    explicit JewelCombinePage(JewelManagePopupState& popup);

    // A reply has changed the target.
    void EffectPlayOnCombineEnded() { PlayMixed(ALCHEMY_STATE::SUCCESS); }

protected:
    std::string Gained() const override;
    std::string GainedColor() const override;
    bool CanPay(int32_t price) const override;
    QFNetResultPtr Send(int64_t target, const std::vector<int64_t>& materials) const override;
    void OnResult() override;
};

}  // namespace gh
