#include "features/worldraid/WorldRaidManager.h"

#include "app/Game.h"
#include "ui/GameUI.h"

namespace gh {

void WorldRaidManager::ForgetGroups() {
    worldRaidGroupInfo = {};
    worldRaidGroupDB = {};
    worldRankDB = {};
}

bool WorldRaidManager::IsRewardable() const {
    return worldRaidTimeDB.State() == WorldRaidTimeDB::WORLD_RAID_STATE::REWARD && worldRaidUserInfo.isReward;
}

bool WorldRaidManager::CheckLeagueEnd() const {
    if (IsInLeague()) return false;
    for (const auto screen : {Game::WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE, Game::WORLD_RAID_BOSS_UI_POPUP_STATE}) {
        if (Game::IsStackedSubGameState(screen)) Game::PopSubGameState(screen, true);
    }
    GameUI::ToastPopupMessegeWithTextID("WorldRaidUIPopupState_EndWorldRaid");
    return true;
}

}  // namespace gh
