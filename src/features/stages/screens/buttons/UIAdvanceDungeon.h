#pragma once

#include "features/stages/screens/buttons/UIFeatureDungeon.h"

namespace gh {

// The button of the hero-advance dungeon, with the points that pay for entries.
class UIAdvanceDungeon : public UIFeatureDungeon {
public:
    UIAdvanceDungeon() : UIFeatureDungeon(TutorialType::AdvanceDungeon) {}

    void Init(gh::Dungeon& dungeon) override;
    void UpdateTryCount();
};

}  // namespace gh
