#include "features/tower/screens/TowerDungeonHellTutoPopupState.h"

#include "app/Game.h"
#include "features/tower/TowerInfoDB.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {
const PopupClass<TowerDungeonHellTutoPopupState> registered("TowerDungeon/Popup_TowerDungeon_Hell_Tuto");
}

void TowerDungeonHellTutoPopupState::OnOpen() {
    auto& isShown = UserDataManager::CurrentUserData()->isTowerDungeonHellTuto;
    if (isShown() || !UserStat::MyStat().tower_info->IsTowerOpenByTowerMode(TowerInfoDB::HELL)) return;
    isShown.Set(true);
    Game::Push<TowerDungeonHellTutoPopupState>();
}

}  // namespace gh
