#include "features/worldraid/screens/WorldRaidMissionBonusRewardPopupState.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/screens/MissionStars.h"
#include "ui/rows/RecordList.h"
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
    Records<GainedGoods>("RewardList").Show(missions.MissionReward);
}

void WorldRaidMissionBonusRewardPopupState::End() {
    ShowResult();
}

}  // namespace gh
