#include "battle/setup/requests/BattleReplySteps.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplyChecks.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "core/SaturatingAdd.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "features/events/requests/QFReqFixedEventStateInfo.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetManager.h"
#include "net/replies/BattleEnemies.h"
#include "net/replies/BattleRewards.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"
#include "player/UserStat.h"
#include "player/requests/QFReqBoosterState.h"

namespace gh::BattleReplies {

namespace {

void ReadWaves(JSONRef list, size_t firstFought) {
    std::vector<JSONRef> sent;
    std::ranges::copy_if(CommonPacket::AllElements(list) | std::views::take(Game::BattleEnemyMax),
                         std::back_inserter(sent), [](JSONRef wave) { return wave.HasField("wave_id"); });
    const std::span<BattleEnemy> waves = BattleInfo::StageWaves();
    if (sent.size() < waves.size()) throw FormatError("the reply lacks some of the stage's waves");

    CommonPacket::ParserSub__battle_enemy_array(list, Game::BEnemy());
    for (size_t index = firstFought; index < waves.size(); ++index) RequireSoundWave(sent[index], waves[index]);
}

void ReadMonsters(JSONRef json, size_t firstFought) {
    ReadWaves(json["battle_enemy"], firstFought);
    CommonPacket::ParserSub__drop_array(json["battle_reward"]);
    Battle::artifact.Clear();
    Game::petManager().EnemyPetDB.Clear();  // Those of a player whose defence or village was looked at.
}

}  // namespace

void Read(const Reply& reply, std::initializer_list<Step> steps) {
    for (const Step step : steps) step(reply);
}

// --- Blocks

void Goods(const Reply& reply) {
    CommonPacket::ReadGoodsState(reply.json);
}

void Periodic(const Reply& reply) {
    const JSONRef block = reply.json["periodic_info"];
    if (block.IsNull()) return;
    QFReqFixedEventStateInfo::ReqFixedEventStateInfo(block, reply.netResult);
    QFReqBoosterState::ReqBoosterState(block, reply.netResult);
}

void BeLegend(const Reply& reply) {
    if (const JSONRef block = reply.json["event_be_legend"]; !block.IsNull())
        QFReqEventBeLegendState::ReqEventBeLegendState(block, reply.netResult);
}

// --- For the start of a battle

void EnemiesAndDrops(const Reply& reply) {
    ReadMonsters(reply.json, 0);
}

void EnemiesAfterDoppelgangersAndDrops(const Reply& reply) {
    ReadMonsters(reply.json, 1);
}

// Drops and artifacts may be absent, and then there are none.
void OpponentAndDrops(const Reply& reply) {
    const JSONRef waves = reply.json["battle_enemy"];
    ReadWaves(waves, 0);
    BattleInfo::Instance().EnemyName = waves[0]["name"].Str();
    BattleInfo::Instance().ClearLoots();
    CommonPacket::ParserSub__drop_array(reply.json["battle_reward"]);
    Battle::artifact.Clear();
    CommonPacket::ParserSub__artifact_list_array(reply.json["battle_enemy_artifact"]);
}

void EnemyPets(const Reply& reply) {
    CommonPacket::ParserSub_BattleEnemeyPet(reply.json);
}

void FloraGift(const Reply& reply) {
    if (const JSONRef block = reply.json["req_event_flora_gift"]; !block.IsNull())
        QFReqEventFloraGiftState::ReqEventFloraGiftState(block, reply.netResult);
}

// --- For the end of a battle

bool IsGivenUp(const Reply& reply) {
    return reply.json["winner"].Enum<BATTLE_RESULT_STATE>() == BATTLE_RESULT_STATE::LOSE &&
           Battlefield::Running().battleResultState == BATTLE_RESULT_STATE::GIVEUP;
}

void Reward(const Reply& reply) {
    BattleResult& result = Battlefield::Running().result;
    result.reward.InitRewardItems();
    for (const std::string_view block : {"reward", "reward_bonus"})
        CommonPacket::ParserSub__battle_result_reward_item(reply.json[block], result, false);
    RequireSoundItems(result.reward);
}

// The level is the new one, the experience a gain.
void RaisePlayerLevel(const Reply& reply) {
    UserStat& stat = UserStat::MyStat();
    stat.SetLevel(reply.json["level"].Int32Or(stat.Level()));
    stat.SetExp(SaturatingAdd(stat.Exp(), reply.json["reward"]["user_exp"].Int32()));
}

void CatchUp(Achievement::PURPOSE_TYPE purpose, int32_t reached) {
    const AchievementInstance* open = AchievementManager::GetAchievementByType(purpose);
    for (int32_t done = open ? open->do_cnt : reached; done < reached; ++done)
        AchievementManager::DoAchievement(purpose, 1);
}

void CatchUpPlayerLevel() {
    CatchUp(Achievement::PURPOSE_TYPE::ACHIEVE_USER_LEVEL, UserStat::MyStat().Level());
}

void ReportUnhurtWin() {
    if (Battlefield::Running().heroSquad.IsInitialStat())
        AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::DUNGEON_CLEAR_WITH_FULLHP, 1);
}

std::optional<BeginnerQuest::QUEST_TYPE> CheckBeginnerQuest(BeginnerQuest::CATEGORY line) {
    BeginnerGuideInstance* guide = BeginnerGuideManager::CurrentGuide(line);
    if (!guide) return {};
    const auto heroes = Battlefield::Running().BattleParty().GetPartyUnitList();
    bool hasHelp = false;
    for (const auto& hero : heroes) {
        if (!hero) continue;
        guide->ConditionCheck(hero->rsc_id, 0, 0, static_cast<int32_t>(heroes.size()));
        hasHelp |= hero->user_id != UserStat::MyStat().Userid;
    }
    if (hasHelp || !guide->RSC()) return {};
    return guide->RSC()->QuestType();
}

}  // namespace gh::BattleReplies
