// What clears stages, and fights a world boss outside the league.

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "cheat/requests/CheatRequests.h"
#include "data/schema/DungeonRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/TowerModeInfo.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "features/worldboss/BossRaidItem.h"
#include "net/QFNetResult.h"
#include "net/RequestKind.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const std::tuple<RegisteredRequest<QFReqCheatStageClearNormalStage>,
                 RegisteredRequest<QFReqCheatStageClearNormalDungeon>, RegisteredRequest<QFReqCheatStageClearEquipment>,
                 RegisteredRequest<QFReqCheatStageClearJewel>, RegisteredRequest<QFReqCheatStageClearTower>,
                 RegisteredRequest<QFReqCheatBattleCount>, RegisteredRequest<QFReqCheatExploreClose>,
                 RegisteredRequest<QFReqCheatBattleStartBoss>, RegisteredRequest<QFReqCheatBattleFinishBoss>>
    stageCheats;

int32_t HellFloorOf(int32_t stageId) {
    const auto& stages = UserStat::MyStat().tower_info->GetTowerModeInfoByTowerMode(TowerInfoDB::HELL)->Stages();
    const auto stage = std::ranges::find(stages, stageId, &Stage::stage_id);
    return stage == stages.end() ? 1 : static_cast<int32_t>(stage - stages.begin()) + 1;
}

}  // namespace

void QFReqCheatStageClearTower::ReceivePacket(JSONRef, QFNetResult& netResult) {
    if (auto& tower = Game::Popup<TowerOfTreasureUIPopupState>(); tower.IsOpen()) {
        const int32_t stageId = netResult.RequestJSONData()["reqdata"]["stage_id"].Int32();
        if (tower.CurrentDifficult() == TowerInfoDB::HELL) tower.DrawHellHeroes(HellFloorOf(stageId));
        tower.Close(false);
    }
    DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower);
}

void QFReqCheatExploreClose::MakePacket(JSONObject& json, int32_t area, int32_t seconds) {
    json.AddField("explore_rsc_id", area);
    json.AddField("interval", seconds);
}

// --- The world boss

void QFReqCheatBattleStartBoss::MakePacket(JSONObject& json, int32_t stageId) {
    json.AddField("stage_id", stageId);
    json.AddField("boss_index", BattleInfo::CurrentBossRaidItem ? BattleInfo::CurrentBossRaidItem->Index : 0);
}

void QFReqCheatBattleStartBoss::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    BattleReplies::Read({json, netResult}, {BattleReplies::EnemiesAndDrops});
    Game::artifact().Clear();
}

// A win counts as the wave after the last.
void QFReqCheatBattleFinishBoss::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
    const Battle* battle = Battle::Instance();
    const bool gaveUp = result == BATTLE_RESULT_STATE::GIVEUP;
    const int32_t wave = battle ? battle->WaveIndex() + 1 : 0;
    json.AddField("stage_id", stageId);
    json.AddField("giveup", gaveUp ? 1 : 0);
    json.AddField("winner", gaveUp ? BATTLE_RESULT_STATE::LOSE : result);
    json.AddField("score", UserStat::MyStat().BossScore);
    json.AddField("last_wave", result == BATTLE_RESULT_STATE::WIN ? wave + 1 : wave);
    json.AddField("turn_count", battle ? battle->global_total_turn_count_for_heroes : 0);
}

void QFReqCheatBattleFinishBoss::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    QFReqBattleFinishBoss::ReceivePacket(json, netResult);
    const Battle* battle = Battle::Instance();
    if (battle && battle->battleResultState != BATTLE_RESULT_STATE::GIVEUP)
        AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::CHALLENGE_WORLDBOSS, 1);
}

}  // namespace gh
