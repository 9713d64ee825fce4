// What changes the player, the leagues, the guild and the events.

#include "app/Game.h"
#include "cheat/requests/CheatRequests.h"
#include "core/QFDictionary.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/arena/RankData.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "features/guild/GuildDataManager.h"
#include "features/social/User.h"
#include "features/social/requests/QFReqMessageList.h"
#include "features/worldboss/BossRaidInfo.h"
#include "lobby/GameUIVillage.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsState.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const std::tuple<RegisteredRequest<QFReqCheatSetUser>, RegisteredRequest<QFReqCheatSendMessage>,
                 RegisteredRequest<QFReqCheatSetAchievementCount>, RegisteredRequest<QFReqCheatSetScore>,
                 RegisteredRequest<QFReqCheatSetGuildLevel>, RegisteredRequest<QFReqCheatAddPVPLog>,
                 RegisteredRequest<QFReqCheatEventBeLegendPoint>, RegisteredRequest<QFReqCheatEventCollectHeroPeriod>,
                 RegisteredRequest<QFReqCheatEventCollectHeroRegular>>
    playerCheats;

JSONObject ListOf(const std::vector<QFGoodsTypeInstance>& goods) {
    auto list = JSONObject::Array();
    for (const QFGoodsTypeInstance& one : goods)
        list.Add(JSONObject::Object({{"goods_type", one.GoodsType}, {"rsc_id", one.GoodsRSCID}}));
    return list;
}

}  // namespace

void QFReqCheatSetUser::MakePacket(JSONObject& json, int32_t type, int32_t value, int32_t rscId) {
    json.AddField("type", type);
    json.AddField("value", value);
    json.AddField("rsc_id", rscId);
}

void QFReqCheatSetUser::ReceivePacket(JSONRef json, QFNetResult&) {
    UserStat& stat = UserStat::MyStat();
    stat.SetLevel(json["user_level"].Int32());
    stat.SetExp(json["user_experience"].Int32());
    CommonPacket::ReadGoodsState(json);
    GameUI::SetUserInfoUI(false);
}

void QFReqCheatSendMessage::MakePacket(JSONObject& json, int32_t goodsType, int32_t rscId, int32_t count) {
    json.AddField("goods_type", goodsType);
    json.AddField("rsc_id", rscId);
    json.AddField("count", count);
}

void QFReqCheatSendMessage::ReceivePacket(JSONRef, QFNetResult&) {
    GameUI::ToastPopupMessege("Success Ticket, Send Message Box");
    QFNetwork::RequestPacket<QFReqMessageList>();
}

void QFReqCheatSetAchievementCount::MakePacket(JSONObject& json,
                                               const std::vector<std::pair<int32_t, int32_t>>& counts) {
    constexpr int32_t kAlone = 1, kStepOfChain = 2;
    JSONObject& list = json.AddField("achieve_action_list", JSONObject::Array());
    for (const auto& [id, count] : counts) {
        const auto achievement = Game::achievementInstanceDic()[id];
        if (!achievement) continue;
        list.Add(JSONObject::Object({{"action_type", achievement->isContinuous() ? kStepOfChain : kAlone},
                                     {"achievement_type", achievement->RSC()->type},
                                     {"achievement_rsc_id", id},
                                     {"action_count", count}}));
    }
}

void QFReqCheatSetAchievementCount::ReceivePacket(JSONRef, QFNetResult&) {
    QFNetwork::RequestPacket<QFReqAchievementState>();
}

// --- Leagues and guild

void QFReqCheatSetScore::MakePacket(JSONObject& json, int32_t kind, int32_t score, int32_t bossIndex) {
    if (kind != ARENA && kind != WORLD_BOSS) return;
    json.AddField("type", kind);
    json.AddField("score", score);
    if (kind == WORLD_BOSS) json.AddField("boss_index", bossIndex);
}

void QFReqCheatSetScore::ReceivePacket(JSONRef json, QFNetResult&) {
    const int32_t score = json["score"].Int32();
    if (json["type"].Int32() != WORLD_BOSS) {
        RankData::Instance().arenaMyInfo->rankerInfo.score = score;
    } else if (const auto boss = BossRaidInfo::Instance().GetRaidItem(json["boss_index"].Int32())) {
        boss->HighScore = score;
    }
}

void QFReqCheatSetGuildLevel::MakePacket(JSONObject& json, int32_t guildId, int32_t level) {
    json.AddField("guild_id", guildId);
    json.AddField("guild_level", level);
}

void QFReqCheatSetGuildLevel::ReceivePacket(JSONRef json, QFNetResult&) {
    GuildInfo& guild = GuildDataManager::myGuildInfo().guildInfo;
    if (json["guild_id"].Int32() == guild.guild_id)
        guild.guild_experience = json["experience"].Int32Or(guild.guild_experience);
}

// --- Events

void QFReqCheatEventBeLegendPoint::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    if (const JSONRef state = json["event_be_legend"]) QFReqEventBeLegendState::ReqEventBeLegendState(state, netResult);
}

void QFReqCheatEventCollectHeroPeriod::MakePacket(JSONObject& json, int64_t event,
                                                  const std::vector<QFGoodsTypeInstance>& goods) {
    json.AddField("event_id", event);
    json.AddField("complete_goods_list", ListOf(goods));
}

void QFReqCheatEventCollectHeroPeriod::ReceivePacket(JSONRef, QFNetResult&) {
    QFNetwork::RequestPacket<QFReqEventCollectHeroState>();
}

void QFReqCheatEventCollectHeroRegular::MakePacket(JSONObject& json, int32_t collection,
                                                   const std::vector<QFGoodsTypeInstance>& goods) {
    json.AddField("event_rsc_id", collection);
    json.AddField("complete_goods_list", ListOf(goods));
}

void QFReqCheatEventCollectHeroRegular::ReceivePacket(JSONRef, QFNetResult&) {
    QFNetwork::RequestPacket<QFReqEventCollectHeroState>();
}

}  // namespace gh
