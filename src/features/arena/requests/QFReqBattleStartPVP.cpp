/*
 * Asks the server to start an arena match and works through its reply. The request names the
 * opponent, and the revenge if it is one, from what BattleInfo holds. The reply is handed to a
 * list of steps, some shared with other battles and some for the arena alone, which read the week
 * day, take payment and count the match.
 */
#include "features/arena/requests/QFReqBattleStartPVP.h"

#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "data/GeneralData.h"
#include "features/achievements/AchievementManager.h"
#include "features/guides/GuideQuestManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using BattleReplies::Reply;

void ReadWeekDay(const Reply& reply) {
    // A reply without a day leaves the known one in place.
    if (const JSONRef day = reply.json["week_id"]; !day.IsNull())
        GeneralData::GetGeneralData().weekDay = day.Enum<GeneralData::WEEKDAY>();
}

void PayWithBattlePoints(const Reply& reply) {
    // Read before the goods are booked, since the cost is the difference: 10 before and 8 after
    // count as 2 spent. If the points stay equal or rise, nothing is counted.
    const int32_t before = UserStat::MyStat().BP();
    BattleReplies::Goods(reply);
    if (const int32_t spent = before - UserStat::MyStat().BP(); spent > 0)
        AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::USAGE_BATTLE_POINT, spent);
}

void CountMatch(const Reply&) {
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::PVP_COMPLETE, 1);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::PVP_COMPLETE, 1);
    UserStat::MyStat().EnergyAddMachine();
}

}  // namespace

void QFReqBattleStartPVP::MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities) {
    // The reply to the finished match finds the opponent by these same fields, so they must not
    // change until then.
    const BattleInfo& info = BattleInfo::Instance();
    json.AddField("stage_id", stageId);
    json.AddField("pvp_server_id", info.EnermyServer);
    json.AddField("pvp_user_id", info.CurrentPVPUID);
    json.AddField("pvp_revenge_try", info.CurrentPVPRevengeIDX != 0 ? 1 : 0);
    json.AddField("pvp_revenge_index", info.CurrentPVPRevengeIDX);
    json.AddField("unit_check", abilities);
}

void QFReqBattleStartPVP::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {FloraGift, ReadWeekDay, OpponentAndDrops, EnemyPets, PayWithBattlePoints, CountMatch});
}

}  // namespace gh
