#include "features/worldraid/requests/RaidBattleRequests.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "net/QFNetResult.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using BattleReplies::Reply;

void ReadPaidTry(const Reply& reply) {
    Game::worldRaidManager().worldRaidUserInfo.SetMemberInfo(reply.json["raid_member_info"]);
}

// --- The end

JSONRef SentWith(const Reply& reply) {
    return reply.netResult.RequestJSONData()["reqdata"];
}

void NoteWaves(const Reply& reply) {
    Battlefield::Running().result.winner = SentWith(reply)["winner"].Int32();
    int32_t& cleared = Game::worldRaidManager().worldRaidUserInfo.cleard_wave;
    cleared = SentWith(reply)["cleared_wave"].Int32();
    AchievementManager::DoFurthest(Achievement::PURPOSE_TYPE::WORLDRAID_WAVE_FIRST_CLEAR, cleared);
}

void MissionRewards(const Reply& reply) {
    Game::worldRaidManager().worldRaidMissionDB.SetJsonToData(reply.json["reward_mission"]);
}

// What the result compares the new standing with.
void NoteStandingBefore(const Reply& reply) {
    WorldRaidManager& raid = Game::worldRaidManager();
    WorldRaidGroupInfo& group = raid.worldRaidGroupInfo;
    group.group_before_rank = group.group_rank;
    group.group_before_score = group.group_score;
    WorldRaidUserInfo& player = raid.worldRaidUserInfo;
    player.before_rank = player.MyRank();
    player.before_score = player.MyScore();
    player.before_best_score = player.best_score;
    player.battle_score = SentWith(reply)["score"].Int32();
}

void ReadNewRecord(const Reply& reply) {
    Game::worldRaidManager().worldRaidUserInfo.SetJsonToData(reply.json);
}

void ShowResultOnceGroupIsKnown(const Reply&) {
    QFReqCommonRaidGroupInfo::AskForMine()->delSuccessCallback = [](QFNetResult& result) {
        Battle* battle = Battle::Instance();
        if (!battle) return;
        result.isSucces ? battle->SetState(BATTLE_STATE::RESULT) : battle->BattleEnd();
    };
}

}  // namespace

void QFReqBattleStartRaid::MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities) {
    json.AddField("stage_id", stageId);
    json.AddField("unit_check", abilities);
}

void QFReqBattleStartRaid::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAndDrops, FloraGift, EnemyPets, ReadPaidTry});
}

void QFReqBattleFinishRaid::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
    const Battle* battle = Battle::Instance();
    const bool isGivenUp = result == BATTLE_RESULT_STATE::GIVEUP;
    const int32_t cleared = battle ? battle->WaveIndex() + (result == BATTLE_RESULT_STATE::WIN ? 1 : 0) : 0;

    json.AddField("stage_id", stageId);
    json.AddField("giveup", isGivenUp ? 1 : 0);
    json.AddField("winner", isGivenUp ? BATTLE_RESULT_STATE::LOSE : result);
    json.AddField("cleared_wave", battle ? std::min(cleared, Battle::CurrentStage().wave_cnt) : 0);
    json.AddField("score", UserStat::MyStat().BossScore);
    json.AddField("mission_state", Game::worldRaidManager().worldRaidMissionDB.GetJSON());
}

void QFReqBattleFinishRaid::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Battle& battle = Battlefield::Running();
    if (battle.battleResultState == BATTLE_RESULT_STATE::GIVEUP) return battle.BattleEnd();
    Read({json, netResult},
         {NoteWaves, Reward, Goods, MissionRewards, NoteStandingBefore, ReadNewRecord, ShowResultOnceGroupIsKnown});
}

}  // namespace gh
