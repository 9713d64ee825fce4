#include "features/tower/screens/TowerDungeonHellPartyTutoPopupState.h"

#include "app/Game.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

const PopupClass<TowerDungeonHellPartyTutoPopupState> registered("TowerDungeon/Popup_TowerDungeon_PartyTuto");

bool ShowsAnotherMode() {
    const auto& tower = Game::Popup<TowerOfTreasureUIPopupState>();
    return tower.IsOpen() && tower.GetDifficult() != TowerInfoDB::HELL;
}

}  // namespace

void TowerDungeonHellPartyTutoPopupState::OnOpen() {
    auto& isShown = UserDataManager::CurrentUserData()->isTowerDungeonHellPartyTuto;
    if (ShowsAnotherMode() || isShown() || !UserStat::MyStat().tower_info->IsTowerOpenByTowerMode(TowerInfoDB::HELL))
        return;
    isShown.Set(true);
    Game::Push<TowerDungeonHellPartyTutoPopupState>();
}

}  // namespace gh
