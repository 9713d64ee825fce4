/*
 * Registers the boss popup under its layout name and pushes it, sharing ownership of the boss.
 */
#include "features/tower/screens/UnitBossInfoPopupState.h"

#include "app/Game.h"

namespace gh {

namespace {
const PopupClass<UnitBossInfoPopupState> registered("TowerDungeon/Popup_TowerDungeon_Hell_BossInfo");
}

void UnitBossInfoPopupState::OnOpen(const std::shared_ptr<QFUnitInstance>& boss) {
    if (boss) Game::Push<UnitBossInfoPopupState>({boss});
}

}  // namespace gh
