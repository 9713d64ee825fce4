#include "features/exploration/requests/ExploreRequests.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/exploration/ExploreDB.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/QFNetResult.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"
#include "platform/PushManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// For the next hero to come home.
void RenewReturnNotice() {
    PushManager::UnRegisterLocalPush(PushManager::PUSH_TYPE::EXPLORE_END);
    if (UserDataManager::CurrentUserData()->isPushOn(PushSettingData::PUSH_TYPE::EXPLORE_END_PUSH))
        PushManager::RegisterLocalPush(PushManager::PUSH_TYPE::EXPLORE_END);
}

}  // namespace

void QFReqExploreSetting::MakePacket(JSONObject& json) {
    JSONObject& list = json.AddField("explore_setting_list", JSONObject::Array());
    for (const ExploreDeck& deck : ExploreDB::Instance().exploreSet.exploreDeckList) {
        if (deck.targetExplore.state == Explore::State::Locked || !deck.IsbDiffBackupMembers()) continue;
        auto heroes = JSONObject::Array();
        for (int32_t position = 0; position < deck.GetRequireMemberCount(); ++position) {
            const auto hero = deck.GetMember(position);
            heroes.Add(hero ? hero->id : 0);
        }
        list.Add(JSONObject::Object({{"explore_rsc_id", deck.ExploreID()}, {"explore_unit_list", heroes}}));
    }
}

void QFReqExploreSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    for (const JSONRef entry : CommonPacket::Elements(json["explore_setting_list"])) {
        ExploreDeck* deck = ExploreDB::Instance().exploreSet.Find(entry["explore_rsc_id"].Int32());
        if (!deck) continue;
        deck->privious_members = {};
        for (size_t position = 0; const JSONRef hero : entry["explore_unit_list"]) {
            if (position < deck->privious_members.size()) deck->privious_members[position++] = hero.Int64();
        }
    }
}

void QFReqExploreStart::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    for (const JSONRef area : CommonPacket::Elements(json["explore_state_start"]))
        CommonPacket::ParserSub__explore_item(area);
    if (UserDataManager::CurrentUserData()->isPushOn(PushSettingData::PUSH_TYPE::EXPLORE_END_PUSH)) RenewReturnNotice();
}

void QFReqExploreStop::ReceivePacket(JSONRef, QFNetResult& netResult) {
    const int32_t id = netResult.GetJsonDataObj()["explore_rsc_id"].Int32();
    if (Explore* area = Game::RSC().explore->Dic().Find(id)) {
        area->state = Explore::State::Ready;
        area->time = 0;
    }
    RenewReturnNotice();
}

// --- Rewards

namespace {

void Report(const ExploreRewardItem& reward) {
    using enum QFGuild::MISSION_TYPE;
    constexpr QFGuild::CONDITION_TYPE kPlace = QFGuild::CONDITION_TYPE::MENU_INDEX;
    constexpr QFGuild::MENU_INDEX_VALUE kExploration = QFGuild::MENU_INDEX_VALUE::EXPLORE_GET_REWARD;
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::EXPLORE_COMPLETE, 1);
    if (reward.RewardType() == QFGoodsType::Type::UNIT_APPOINT) {
        if (const auto hero = UnitManager::GetUnit(reward.reward_id, UserStat::MyStat().Userid))
            GuildMissionManager::ReportDeed(GET_HERO, {*hero, {kPlace, kExploration}});
    } else if (reward.RewardType() == QFGoodsType::Type::EQUIPMENT_APPOINT) {
        const auto piece = EquipmentManager::GetEquipment(reward.reward_id, kAnyOwner);
        if (!piece) return;
        GuildMissionManager::ReportDeed(GET_EQUIPMENT, {*piece, {kPlace, kExploration}});
        QFChatUI* chat = piece->IsNotifyChat() ? QFChatUI::Instance() : nullptr;
        if (chat) chat->SendNotify(piece, QFChatUI::GotType::Explore);
    } else if (reward.RewardType() == QFGoodsType::Type::JEWEL_APPOINT) {
        if (const auto jewel = JewelManager::GetJewel(reward.reward_id, kAnyOwner))
            GuildMissionManager::ReportDeed(GET_JEWEL, {*jewel, {kPlace, kExploration}});
    }
}

// The next of the goods that is of that type, if there is one.
std::optional<ExploreRewardItem> TakeReward(std::vector<QFGoodsTypeInstance>& goods, JSONRef type) {
    const auto come = std::ranges::find(goods, type.Enum<QFGoodsType::Type>(), &QFGoodsTypeInstance::GoodsType);
    if (come == goods.end()) return std::nullopt;
    const ExploreRewardItem reward{.reward_type = type.Int32(),
                                   .reward_amount = come->GoodsQty,
                                   .reward_rsc_id = come->GoodsRSCID,
                                   .reward_id = come->GoodsID};
    goods.erase(come);
    return reward;
}

}  // namespace

void QFReqExploreReward::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef areas = json["explore_rsc_id"], types = json["explore_reward_type"],
                  info = json["explore_reward_info"];
    if (info.IsNull() || areas.Count() != types.Count()) return;
    std::vector<QFGoodsTypeInstance> goods;
    CommonPacket::ParserSub__goods_itemlist(goods, info, false);
    for (int32_t i = 0; i < areas.Count(); ++i) {
        const auto reward = TakeReward(goods, types[i]);
        if (Explore* area = Game::RSC().explore->Dic().Find(areas[i].Int32())) {
            area->state = Explore::State::Ready;
            area->getRewardItem = reward;
        }
        if (reward) Report(*reward);
    }
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
