/*
 * Binds the hero-advance button and puts the player's points on its title; a balance of 0 shows as
 * x0, while a negative one or a locked button hides the count.
 */
#include "features/stages/screens/buttons/UIAdvanceDungeon.h"

#include "engine/scene/ComponentKind.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const TemplateComponent<UIAdvanceDungeon> registered("UIAdvanceDungeon");

}  // namespace

void UIAdvanceDungeon::Init(gh::Dungeon& dungeon) {
    UIDungeon::Init(dungeon);
    UpdateTryCount();
}

void UIAdvanceDungeon::UpdateTryCount() {
    const int32_t points = UserStat::MyStat().UnitAdvanceFarmingP();
    ShowCount(points >= 0 && !IsLocked(), Format("x{0}", points), "soul keys");
}

}  // namespace gh
