#pragma once

#include "features/packages/screens/PackageInfoPopupState.h"

namespace gh {

// Offers a package that goes: it counts down and then closes. Special packages begin anew instead, and tell how often
// they can still be bought.
class PackageInfoTimePopupState : public PackageInfoPopupState {
public:
    using PackageInfoPopupState::PackageInfoPopupState;

    void Start() override;
    void GameLoop() override;

protected:
    void UpdatePopup() override;

private:
    void UpdateByTimer();
    void AskForNextPeriod() const;
    void SetPurchaseCnt() const;
};

}  // namespace gh
