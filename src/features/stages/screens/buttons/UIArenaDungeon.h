#pragma once

#include "features/stages/screens/buttons/UIFeatureDungeon.h"

namespace gh {

// The button of the arena, with the player's battle points.
class UIArenaDungeon : public UIFeatureDungeon {
public:
    UIArenaDungeon() : UIFeatureDungeon(TutorialType::Arena) {}

    void UpdateAssetKey();

protected:
    void OpenUI() override;

private:
    static Routine OpenArena();
};

}  // namespace gh
