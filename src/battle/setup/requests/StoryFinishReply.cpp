// What the end of a story stage brings.

#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/StoryProgress.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "battle/setup/requests/BattleReplyChecks.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "net/QFNetwork.h"
#include "net/replies/BattleRewards.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"

namespace gh {

namespace BattleReplies {
namespace {

void ParserSub__master_unit_reward(JSONRef list, BattleResult& result) {
    // Emptied first, so rewards queued by an earlier reply are not handed out with these.
    result.rewardReqQueue = {};
    for (const JSONRef json : CommonPacket::ElementsWith("unit_id", list))
        result.rewardReqQueue.push(
            {json["unit_id"].Int64(), json["type"].Enum<QFGoodsType::Type>(), json["qty"].Int32()});
    // Keeps the number of rewards as it is now; taking entries from the queue later does not
    // change it.
    result.rewardReqQueueCount = static_cast<int32_t>(result.rewardReqQueue.size());
}

void ReadStoryReward(JSONRef json, BattleResult& result) {
    ParserSub__master_unit_reward(json["master"], result);
    result.star = json["star"].Int32();
    result.reward.InitRewardItems();
    CommonPacket::ParserSub__battle_result_reward(json["reward"], result);
    CommonPacket::ParserSub__battle_unit_experience(json["unit_experience"], result);
    // Has to follow the parsers, since it examines the items they have put into the reward.
    RequireSoundItems(result.reward);
}

void ReadSecretDungeon(JSONRef json, BattleResult& result) {
    if (CommonPacket::Flag(json["open"])) {
        result.m_secretUnitRSCID = json["unit_rsc_id"].Int32();
        // A positive unit id marks the stored secret state for an update. An open flag with id 0
        // marks nothing.
        if (result.m_secretUnitRSCID > 0) SecretDB::Instance().SetNeedUpdate(SecretDB::SubDB::State);
    }
    // While auto repeat runs, the list is requested even if this battle opened nothing.
    if (result.m_secretUnitRSCID > 0 || BattleSpeed::IsRepeating())
        QFNetwork::RequestPacketByUnLock<QFReqSecretStageList>();
}

void ReadDungeonReward(JSONRef json, BattleResult& result) {
    // Cleared before the test, so a reply without a dungeon reward cannot leave an earlier one to
    // be shown.
    result.dungeonClearReward.reset();
    if (json["provision_type"].IsNull()) return;
    // Also marks the dungeon itself, so CurrentDungeon must be set whenever the reply carries a
    // reward.
    BattleInfo::CurrentDungeon->Rewarded = true;
    result.dungeonClearReward = *json;
}

// The tutorial leads on from here; there is no result screen.
void FinishSkippedStage(const Reply& reply, Battle& battle) {
    // Only the stars are kept here. NoteWin, the JUDGE state, the secret dungeon and the dungeon
    // reward all belong to a stage that was really fought.
    if (battle.result.IsWon()) StoryProgress::KeepBestStars(battle.result.star);
    RaisePlayerLevel(reply);
    CatchUpPlayerLevel();
    Goods(reply);
}

void FinishFoughtStage(const Reply& reply, Battle& battle) {
    BattleResult& result = battle.result;
    if (result.IsWon()) StoryProgress::NoteWin(result.star);
    battle.SetState(BATTLE_STATE::JUDGE);
    ReadSecretDungeon(reply.json["secret_stage_info"], result);
    RaisePlayerLevel(reply);
    // Filled for the fought stage alone, where the battle goes on to be judged.
    result.m_bLevelUp = CommonPacket::Flag(reply.json["level_up"]);
    ReadDungeonReward(reply.json["dungeon_reward"], result);
    // Follows RaisePlayerLevel, so that it works from the level this reply has brought.
    CatchUpPlayerLevel();
    Read(reply, {Goods, Periodic});
}

}  // namespace
}  // namespace BattleReplies

void QFReqBattleFinishNormal::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    const Reply reply{json, netResult};
    Battle& battle = Battlefield::Running();
    battle.result.winner = json["winner"].Int32();
    // Nothing but the winner has been taken from the reply so far; an abandoned battle skips the
    // checks and the rewards.
    if (IsGivenUp(reply)) return battle.BattleEnd();

    // The skip button counts only during the tutorial. Pressed or not, any other stage takes the
    // fought path.
    const bool isSkipped = PlayerInfo::isTutorial() && battle.tutorial.IsClickedSkipButton();
    // Level and gains are checked before ReadStoryReward writes anything into the result.
    RequireSoundLevel(json);
    RequireSoundGains(json);
    ReadStoryReward(json, battle.result);
    // Both paths need the stars that ReadStoryReward has just stored, so the order of these two
    // lines matters.
    isSkipped ? FinishSkippedStage(reply, battle) : FinishFoughtStage(reply, battle);
    BeLegend(reply);
}

}  // namespace gh
