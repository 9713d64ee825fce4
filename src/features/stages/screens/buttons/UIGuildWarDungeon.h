#pragma once

#include "features/stages/screens/buttons/UIFeatureDungeon.h"

namespace gh {

// The button of the guild battle, with the attacks that the player has left.
class UIGuildWarDungeon : public UIFeatureDungeon {
public:
    static void OfferGuildScreen();  // To a player who is in no guild.

    void UpdateAssetKey();

protected:
    void OpenUI() override;
};

}  // namespace gh
