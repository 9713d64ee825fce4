#include "battle/setup/requests/BattleReplySteps.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "core/SaturatingAdd.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "features/events/requests/QFReqFixedEventStateInfo.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/parties/Party.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"
#include "player/requests/QFReqBoosterState.h"

namespace gh::BattleReplies {

void Read(const Reply& reply, std::initializer_list<Step> steps) {
    for (const Step step : steps) step(reply);
}

// --- Blocks

void Goods(const Reply& reply) {
    CommonPacket::ReadGoodsState(reply.json);
}

void Periodic(const Reply& reply) {
    const JSONRef block = reply.json["periodic_info"];
    if (!block) return;
    QFReqFixedEventStateInfo::ReqFixedEventStateInfo(block, reply.netResult);
    QFReqBoosterState::ReqBoosterState(block, reply.netResult);
}

void BeLegend(const Reply& reply) {
    if (const JSONRef block = reply.json["event_be_legend"])
        QFReqEventBeLegendState::ReqEventBeLegendState(block, reply.netResult);
}

// --- For the end of a battle

bool IsGivenUp(const Reply& reply) {
    return reply.json["winner"].Enum<BATTLE_RESULT_STATE>() == BATTLE_RESULT_STATE::LOSE &&
           Battlefield::Running().battleResultState == BATTLE_RESULT_STATE::GIVEUP;
}

// The level is the new one, the experience a gain.
void RaisePlayerLevel(const Reply& reply) {
    UserStat& stat = UserStat::MyStat();
    stat.SetLevel(reply.json["level"].Int32());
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
