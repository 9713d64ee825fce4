#include "features/achievements/requests/QFReqAchievementReward.h"

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "engine/base/Pending.h"
#include "features/achievements/AchievementInstance.h"
#include "net/replies/CommonPacket.h"

namespace gh {

void QFReqAchievementReward::MakePacket(JSONObject& json, int32_t achievementRscId) {
    json.AddField("achievement_rsc_id", achievementRscId);
}

void QFReqAchievementReward::ReceivePacket(JSONRef json, QFNetResult&) {
    ParserSub__reward_achievement_now(json["achievement_now"][0]);
    ParserSub__reward_achievement_next(json["achievement_next"]);
    ParserSub__reward_achievement_reward(json["achievement_reward"]);
    CommonPacket::ReadGoodsState(json);
}

void QFReqAchievementReward::ParserSub__reward_achievement_now(JSONRef claimed) {
    const auto* record = Game::achievementInstanceDic().Find(claimed["achievement_rsc_id"].Int32Or(-1));
    if (!record) return;
    (*record)->rewarded = claimed["rewarded"].Int32();
    (*record)->HaveReward();
}

void QFReqAchievementReward::ParserSub__reward_achievement_next(JSONRef next) {
    Pending("QFReqAchievementReward::ParserSub__reward_achievement_next", next);
}

void QFReqAchievementReward::ParserSub__reward_achievement_reward(JSONRef reward) {
    Pending("QFReqAchievementReward::ParserSub__reward_achievement_reward", reward);
}

}  // namespace gh
