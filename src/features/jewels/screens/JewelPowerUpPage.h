#pragma once

#include <cstdint>
#include <string>

#include "features/jewels/screens/JewelManagePage.h"

namespace gh {

// Raises a jewel by one level, or leads to the screen that raises many.
class JewelPowerUpPage : public JewelManagePage {
public:
    explicit JewelPowerUpPage(JewelManagePopupState& popup);

    void Show() override;
    void Update() override;
    bool TakesMaterials() const override;

    // A reply has raised the target.
    void EffectPlayOnPowerupEnded(int32_t level, int32_t skillGroup);

protected:
    bool IsTarget(const QFJewelInstance& jewel) const override;
    bool IsMaterial(const QFJewelInstance& jewel) const override;
    void OnWork() override;

private:
    std::string WhyNot() const;
    void ShowHighestLevel() const;
};

}  // namespace gh
