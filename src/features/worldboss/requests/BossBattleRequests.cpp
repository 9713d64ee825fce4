/*
 * Builds the requests that start and finish a world boss battle and applies their replies to the
 * chosen boss, the running battle and the player's standing. BattleInfo::CurrentBossRaidItem links
 * the two ends: the start reply sets its first wave, and the finish reply its scores. The scores
 * come from the request that was sent, while the rank, rewards and tries come from the server's
 * reply.
 */
#include "features/worldboss/requests/BossBattleRequests.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplyChecks.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/achievements/AchievementManager.h"
#include "features/guides/GameGuideDB.h"
#include "features/guides/GuideQuestManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/QFNetResult.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using namespace BattleReplies;

// The replies have nowhere to put their results without a chosen boss, so this throws instead of
// returning null.
BossRaidItem& FoughtBoss() {
    if (!BattleInfo::CurrentBossRaidItem) throw NullReferenceError("no world boss is chosen");
    return *BattleInfo::CurrentBossRaidItem;
}

// The reply tells the furthest wave. The player begins some waves before it: a beginner, who has not come so far, with
// the first.
void StartWave(const Reply& reply) {
    const JSONRef furthest = reply.json["wave_state"];
    if (furthest.IsNull()) return;
    const int32_t earlier = Game::RSC().general->boss_raid_retry_wave_count;
    // The upper bound allows for the subtraction below: a furthest wave of earlier + wave_cnt
    // gives a start of exactly wave_cnt, the last wave.
    RequireWithin(reply.json, "wave_state", 0, earlier + Battle::CurrentStage().wave_cnt);
    // If the player goes back 5 waves, a furthest wave of 12 gives a start at 7, while 3 would
    // give -2 and is raised to 1.
    FoughtBoss().StartWave = std::max(furthest.Int32() - earlier, 1);
}

void ReportChallenge(const Reply&) {
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::CHALLENGE_WORLDBOSS, 1);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::BOSSRAID_COMPLETE, 1);
}

// --- The end

// Answers whether the score is a new record.
bool Raise(int32_t& record, int32_t score) {
    // The exchange stores the larger value but returns the old one, so the comparison is still
    // with the former record. With a record of 500, a score of 700 answers true and leaves 700;
    // another 500 answers false, as a tie is no record.
    return score > std::exchange(record, std::max(record, score));
}

void ReadRank(const Reply& reply) {
    int32_t& rank = BossRaidInfo::Instance().MyInfo.rankerInfo.rank;
    const int32_t before = rank;
    // A reply without a rank keeps the old one, and then no rise is shown. A smaller number is
    // better: from 12 to 9 is a rise.
    rank = reply.json["rank"].Int32Or(rank);
    Battlefield::Running().isRankUp = rank < before;
}

void ReadTries(const Reply& reply) {
    // Without this check, a reply that leaves the tries out would still be passed on to SetTries.
    if (!reply.json["try_count"].IsNull()) BossRaidInfo::SetTries(reply.json);
}

}  // namespace

void QFReqBattleStartBoss::MakePacket(JSONObject& json, int32_t stageId, bool repeats, const JSONObject& abilities) {
    json.AddField("stage_id", stageId);
    json.AddField("boss_index", BattleInfo::CurrentBossRaidItem ? BattleInfo::CurrentBossRaidItem->Index : 0);
    json.AddField("auto_start", repeats ? 1 : 0);
    json.AddField("unit_check", abilities);
}

void QFReqBattleStartBoss::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    Read({json, netResult}, {StartWave, EnemiesAndDrops, EnemyPets, FloraGift, ReportChallenge});
}

void QFReqBattleFinishBoss::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
    const Battle* battle = Battle::Instance();
    const bool gaveUp = result == BATTLE_RESULT_STATE::GIVEUP;
    // Waves are counted from 1 here, and 0 means that there is no battle. The minimum keeps the
    // number within the stage even if the index has moved past its last wave.
    const int32_t wave = battle ? std::min(battle->WaveIndex() + 1, Battle::CurrentStage().wave_cnt) : 0;

    json.AddField("stage_id", stageId);
    json.AddField("giveup", gaveUp ? 1 : 0);
    // Giving up is sent as a loss; only the giveup field tells the two apart.
    json.AddField("winner", static_cast<int32_t>(gaveUp ? BATTLE_RESULT_STATE::LOSE : result));
    json.AddField("score", UserStat::MyStat().BossScore);
    // A win counts one past the wave reached: winning on the last of 10 waves sends 11, while
    // losing at index 3 sends 4.
    json.AddField("last_wave", result == BATTLE_RESULT_STATE::WIN ? wave + 1 : wave);
    json.AddField("turn_count", battle ? battle->global_total_turn_count_for_heroes : 0);
}

void QFReqBattleFinishBoss::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    constexpr float kSecondsBeforeResult = 2;
    const Reply reply{json, netResult};
    Battle& battle = Battlefield::Running();
    Game::gameGuideDB().IncreasePlayCntByDungeonCategory(DUNGEON_CATEGORY::WORLD_BOSS);
    // A battle given up still counts as played, but it ends here, before any score, rank or reward
    // is read and without the result screen.
    if (battle.battleResultState == BATTLE_RESULT_STATE::GIVEUP) return battle.BattleEnd();

    BossRaidItem& boss = FoughtBoss();
    // The score and wave are taken from what was sent, so they stay those of the finished battle
    // even if the live counters have changed since.
    const JSONRef sent = netResult.RequestJSONData()["reqdata"];
    battle.result.winner = sent["winner"].Int32();
    boss.CurrentScore = sent["score"].Int32();
    boss.WaveResult = sent["last_wave"].Int32();
    battle.isHighScoreRenew = Raise(boss.HighScore, boss.CurrentScore);
    battle.isBestHighScoreRenew = Raise(boss.BestHighScore, boss.CurrentScore);
    Read(reply, {ReadRank, Reward, Goods, ReadTries});
    battle.After(kSecondsBeforeResult, [&battle] { battle.SetState(BATTLE_STATE::RESULT); });
}

}  // namespace gh
