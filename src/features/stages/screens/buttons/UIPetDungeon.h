#pragma once

#include "features/stages/screens/buttons/UIFeatureDungeon.h"

namespace gh {

// The button of the pet dungeon, with today's tries and a mark while an event gives more.
class UIPetDungeon : public UIFeatureDungeon {
public:
    using UIFeatureDungeon::CheckOpenable;

    UIPetDungeon() : UIFeatureDungeon(TutorialType::PetDungeon) {}

    void Init(gh::Dungeon& dungeon) override;
    void UpdateTryCount();
    void UpdateEventMark();
};

}  // namespace gh
