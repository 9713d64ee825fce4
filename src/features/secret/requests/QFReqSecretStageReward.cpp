#include "features/secret/requests/QFReqSecretStageReward.h"

#include <algorithm>

#include "core/SaturatingAdd.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/TicketFragments.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretDB.h"
#include "features/secret/SecretGains.h"
#include "features/secret/screens/SecretDungeonEventRankRewardPopupState.h"
#include "features/secret/screens/SecretDungeonRewardPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/CommonPacket.h"

namespace gh {

namespace {

using enum QFGoodsType::Type;
using SecretGoods = std::vector<QFGoodsTypeInstance>;

void ReportToGuild(QFGoodsType::Type type, int32_t amount) {
    using enum QFGuild::CONDITION_TYPE;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::DUNGEON_CLEAR,
                                    {{BATTLE_TYPE, QFGuild::BATTLE_TYPE_VALUE::SECRET_DUNGEON},
                                     {GOODS_GAIN_TYPE, type},
                                     {GOODS_GAIN_AMOUNT, amount}});
}

int32_t GoldIn(const SecretGoods& goods) {
    int32_t sum = 0;
    for (const QFGoodsTypeInstance& entry : goods) {
        if (entry.GoodsType == GOLD) sum = SaturatingAdd(sum, entry.GoodsQty);
    }
    return sum;
}

// The last entry of gold takes the amounts of all others.
void MergeGold(SecretGoods& goods) {
    const int32_t sum = GoldIn(goods);
    const auto isGold = [](const QFGoodsTypeInstance& entry) { return entry.GoodsType == GOLD; };
    const auto found = std::find_if(goods.rbegin(), goods.rend(), isGold);
    if (found == goods.rend()) return;
    found->GoodsQty = sum;
    const auto last = found.base() - 1;
    goods.erase(std::remove_if(goods.begin(), last, isGold), last);
}

SecretGoods TakeGoods(JSONRef json) {
    SecretGoods goods;
    CommonPacket::ParserSub__goods_itemlist(goods, json["goods_info"], /*isSummonMission=*/false);
    for (QFGoodsTypeInstance& entry : goods) {
        if (entry.GoodsType == UNIT_APPOINT) entry.GoodsQty = 1;
        if (entry.GoodsType == UNIT_TICKET_FRAGMENT) ReportToGuild(entry.GoodsType, entry.GoodsQty);
    }
    if (std::ranges::any_of(goods, TicketFragments::CompleteTicket))
        VillageNotificationMarkCenter::Instance().SetMarkByType(
            VillageNotificationMarkCenter::NotificationType::SummonHouse, 1);
    if (const int32_t gold = GoldIn(goods); gold > 0) ReportToGuild(GOLD, gold);
    CommonPacket::ReadGoodsState(json);
    return goods;
}

}  // namespace

void QFReqSecretStageReward::MakePacket(JSONObject& json, int64_t ownerId, int64_t stageId) {
    json.AddField("ss_user_id", ownerId);
    json.AddField("ss_stage_id", stageId);
}

// The goods are the player's, even if a new list has dropped the dungeon meanwhile.
void QFReqSecretStageReward::ReceivePacket(JSONRef json, QFNetResult&) {
    SecretGoods goods = TakeGoods(json);
    const SecretDB::Dungeon dungeon = SecretDB::Instance().GetByID(json["secret_stage"]["secret_stage_id"].Int64());
    if (!dungeon) return;
    dungeon->SetByJson(json["secret_stage"]);
    dungeon->myInfo->SetByJson(json["secret_stage_user"], dungeon->boss_max_hp);
    MergeGold(goods);
    std::ranges::for_each(goods, SecretGains::AnnounceHero);
    SecretDungeonRewardPopupState::Open(std::move(goods), static_cast<int32_t>(dungeon->userInfoList.size()));
}

void QFReqSecretStageEventReward::MakePacket(JSONObject& json, int64_t eventId) {
    json.AddField("event_id", eventId);
}

void QFReqSecretStageEventReward::ReceivePacket(JSONRef json, QFNetResult&) {
    SecretGoods goods = TakeGoods(json);
    const SecretDB::EventDungeon event = SecretDB::Instance().GetByEventID(json["secret_stage"]["event_id"].Int64());
    if (!event) return;
    event->SetByJson(json["secret_stage"]);
    event->myInfo->SetByJson(json["secret_stage_user"], event->boss_max_hp);
    std::ranges::for_each(goods, SecretGains::AnnounceLater);
    SecretDungeonEventRankRewardPopupState::Open(std::move(goods), *event);
}

}  // namespace gh
