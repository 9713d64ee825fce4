#pragma once

#include "features/stages/screens/buttons/UIFeatureDungeon.h"

namespace gh {

// The button of the secret dungeons, with the number of those that can be entered or hold a reward.
class UISecretDungeon : public UIFeatureDungeon {
public:
    using UIFeatureDungeon::CheckOpenable;

    void UpdateAssetKey();

protected:
    void OpenUI() override;
    void CloseUI() override;
};

}  // namespace gh
