#include "features/achievements/requests/QFReqAchievementReward.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "core/SaturatingAdd.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/screens/AchievementPopupState.h"
#include "features/costumes/CostumeManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "net/ServerReturnCodes.h"
#include "net/replies/CommonPacket.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/Reading.h"
#include "platform/GameCenterManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using Mark = VillageNotificationMarkCenter::NotificationType;

constexpr std::pair<int32_t, std::string_view> kRefusals[] = {
    {ServerReturnCodes::FAILURE_UNIT_SLOT_ALREADY_FULL, "AchievementPopupState_UnitSlotIsFull"},
    {ServerReturnCodes::FAILURE_EQUIPMENT_SLOT_ALREADY_FULL, "AchievementPopupState_InventorySlotIsFull"},
    {ServerReturnCodes::FAILURE_JEWEL_SLOT_ALREADY_FULL, "AchievementPopupState_JewelSlotIsFull"},
    {ServerReturnCodes::FAILURE_ACHIEVE_MUST_UPDATE_DAY, "NoticeGuideData_AchievementUpdate"},
    {ServerReturnCodes::FAILURE_ACHIEVE_MUST_UPDATE_WEEK, "NoticeGuideData_AchievementUpdate"},
};

void AddPoints(int32_t points) {
    UserStat& player = UserStat::MyStat();
    player.SetAchievementPoint(SaturatingAdd(player.AchievementPoint(), points));
    if (!QFServerManager::IsChinaUser()) GameCenterManager::ReportScoreToLeaderBoard(player.AchievementPoint());
    if (points > 0) AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::ACHIEVE_ACHIEVEMNTPOINT, points);
}

// The forge marks what can be made for the first time.
void AnnounceCores(const QFGoodsTypeInstance& goods) {
    using enum QFGoodsType::Type;
    const auto amountOf = [&](QFGoodsType::Type type) { return goods.GoodsType == type ? goods.GoodsQty : 0; };
    const int32_t quad = amountOf(CORE_QUAD), penta = amountOf(CORE_PENTA), hexa = amountOf(CORE_HEXA),
                  myth = amountOf(CORE_MYTH);
    if (quad + penta + hexa + myth > 0)
        QFEquipmentInstance::CheckNewCoreNoti(quad, penta, hexa, myth, /*isUserStatAdd=*/false);
    if (Game::newCoreEquipCreate) VillageNotificationMarkCenter::Instance().SetMarkByType(Mark::SummonHouse, 1);
}

}  // namespace

void QFReqAchievementReward::MakePacket(JSONObject& json, int32_t achievementRscId) {
    json.AddField("achievement_rsc_id", achievementRscId);
}

void QFReqAchievementReward::ReceivePacket(JSONRef json, QFNetResult&) {
    ParserSub__reward_achievement_now(json["achievement_now"][0]);
    ParserSub__reward_achievement_next(json["achievement_next"]);
    ParserSub__reward_achievement_reward(json["achievement_reward"]);
    AchievementPopupState::RefreshIfOpen();
    VillageNotificationMarkCenter::Instance().SetMarkByType(Mark::Achievement, AchievementManager::CountClaimable());
    CommonPacket::ReadGoodsState(json);
    Game::costumeManager().CheckCostumeCondition();
}

void QFReqAchievementReward::ParserSub__reward_achievement_now(JSONRef claimed) {
    const auto* record = Game::achievementInstanceDic().Find(claimed["achievement_rsc_id"].Int32Or(-1));
    if (!record || !(*record)->RSC()) return;
    (*record)->rewarded = claimed["rewarded"].Int32();
    (*record)->HaveReward();
    if (!QFServerManager::IsChinaUser()) GameCenterManager::RequestAch((*record)->RSC()->PurposeType());
}

// The next step of a chain opens. One that this client's data lacks is passed over.
void QFReqAchievementReward::ParserSub__reward_achievement_next(JSONRef next) {
    if (next["next_achievement_rsc_id"].IsNull()) return;
    const int32_t id = next["next_achievement_rsc_id"].Int32();
    auto& records = Game::achievementInstanceDic();
    if (!records.ContainsKey(id)) {
        const auto record = std::make_shared<AchievementInstance>();
        record->rsc_id = id;
        if (!record->RSC()) return;
        record->Init();
        records.Add(id, record);
    }
    AchievementInstance& record = *records[id];
    record.rewarded = 0;
    record.do_cnt = next["next_achievement_done"].Int32();
    record.locked = next["next_achievement_lock_state"].Int32();
}

void QFReqAchievementReward::ParserSub__reward_achievement_reward(JSONRef reward) {
    if (reward.IsNull()) return;
    if (const JSONRef list = reward["reward_point_list"]; !list.IsNull()) {
        int32_t points = 0;
        for (const JSONRef point : CommonPacket::Elements(list)) points = SaturatingAdd(points, point.Int32());
        AddPoints(points);
    }
    QFGoodsTypeInstance goods;
    CommonPacket::ParserSub__Achievement_Reward_item(reward, goods);
    AnnounceCores(goods);
}

// Banners hold nobody's input meanwhile, and the server ends the session of whoever claims twice.
bool QFReqAchievementReward::IsClaimed(const AchievementInstance& record) {
    return record.rewarded > 0 || std::ranges::any_of(QFNetwork::PacketQueue, [&](const QFNetResultPtr& request) {
               return request->RequestJSONData()["reqdata"]["achievement_rsc_id"].Int32() == record.rsc_id;
           });
}

void QFReqAchievementReward::ToastRefusal(int32_t retCode) {
    for (const auto& [code, key] : kRefusals) {
        if (retCode == code) GameUI::ToastPopupMessegeWithTextID(key);
    }
}

}  // namespace gh
