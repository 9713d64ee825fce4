#pragma once

#include "features/stages/screens/buttons/UIFeatureDungeon.h"

namespace gh {

// The one button of the world boss and the world raid. Its lock is that of the boss, but the raid opens it too.
class UIWorldBossDungeon : public UIFeatureDungeon {
public:
    UIWorldBossDungeon() : UIFeatureDungeon(TutorialType::Worldboss) {}

    void Init(gh::Dungeon& dungeon) override;
    void UpdateTryCount();

protected:
    bool CheckOpenable() const override;
    void OpenUI() override;
};

}  // namespace gh
