#include "features/worldraid/screens/WorldRaidBossUnitInfoPopupState.h"

#include "app/Game.h"

namespace gh {

namespace {
const PopupClass<WorldRaidBossUnitInfoPopupState> registered("WorldRaid/Popup_WorldRaidBossUnitInfo");
}

void WorldRaidBossUnitInfoPopupState::OnOpen(const std::shared_ptr<QFUnitInstance>& enemy) {
    if (enemy) Game::Push<WorldRaidBossUnitInfoPopupState>({enemy});
}

}  // namespace gh
