#include "features/worldraid/screens/WorldRaidMissionBonusRewardPopupState.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/screens/MissionStars.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<WorldRaidMissionBonusRewardPopupState> registered("WorldRaid/Popup_WorldRaidBonus");

void ShowResult() {
    if (Battle* battle = Battle::Instance()) battle->result.SetSceneForWorldRaid();
}

}  // namespace

void WorldRaidMissionBonusRewardPopupState::OnOpen() {
    if (Game::worldRaidManager().worldRaidMissionDB.MissionReward.empty()) return ShowResult();
    Game::Push<WorldRaidMissionBonusRewardPopupState>();
}

void WorldRaidMissionBonusRewardPopupState::Start() {
    const WorldRaidMissionInfoDB& missions = Game::worldRaidManager().worldRaidMissionDB;
    Get<MissionStars>("01Title/Stars").Show([&](int32_t wave) { return missions.IsClearByWaveId(wave); });
    auto reward = missions.MissionReward.begin();
    for (GameObject* place : Get("RewardList").Children()) {
        const bool isUsed = reward != missions.MissionReward.end();
        place->SetActive(isUsed);
        if (isUsed) place->Get<GainedGoods>("").Show(*reward++);
    }
}

void WorldRaidMissionBonusRewardPopupState::End() {
    ShowResult();
}

}  // namespace gh
