#include "features/equipment/requests/QFReqEquipmentPowerup.h"

#include "app/Game.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/PieceChange.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"
#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "net/replies/GoodsState.h"
#include "net/replies/SmallStates.h"
#include "net/replies/StateBlocks.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace powerup {

using Purpose = Achievement::PURPOSE_TYPE;

Purpose MilestoneOf(Equipment::EQUIPMENT_TYPE type, bool isTenth) {
    using enum Purpose;
    switch (type) {
        case Equipment::EQUIPMENT_TYPE::WEAPON: return isTenth ? WEAPON_POWERUP_LEVEL10 : WEAPON_POWERUP_LEVEL5;
        case Equipment::EQUIPMENT_TYPE::ARMOR: return isTenth ? ARMOR_POWERUP_LEVEL10 : ARMOR_POWERUP_LEVEL5;
        case Equipment::EQUIPMENT_TYPE::ACCESSORY: break;
    }
    return isTenth ? ACCESSORY_POWERUP_LEVEL10 : ACCESSORY_POWERUP_LEVEL5;
}

void ReportMilestone(const QFEquipmentInstance& piece, const Equipment& row) {
    constexpr float kAfterTheResult = 5;
    if (piece.powerup_lv != 5 && piece.powerup_lv != 10) return;
    const Purpose milestone = MilestoneOf(row.Type(), piece.powerup_lv == 10);
    GameUI::DelayedAction([milestone] { AchievementManager::DoAchievement(milestone, 1); }, kAfterTheResult);
}

// The screen lets the notice out once the result has played.
void KeepForChat(const std::shared_ptr<QFEquipmentInstance>& piece, const Equipment& row) {
    constexpr int32_t kLowestGrade = 4;
    const auto& general = *Game::RSC().general;
    const int32_t level = piece->powerup_lv;
    if (row.equipment_quality < kLowestGrade || level < general.equip_normal_powerup_stone_limit ||
        level > general.equip_powerup_limit)
        return;
    const bool isPlain = level == general.equip_normal_powerup_stone_limit;
    if (QFChatUI* chat = QFChatUI::Instance())
        chat->RegistNotify(piece, isPlain ? QFChatUI::GotType::Powerup : QFChatUI::GotType::BlessedPowerup);
}

void CountTowardsQuests(int32_t levels) {
    constexpr auto kQuest = BeginnerQuest::QUEST_TYPE::EQUIPMENT_3_POWERUP;
    if (auto* guide = BeginnerGuideManager::CurrentGuide(BeginnerQuest::CATEGORY::JewelDungeon)) {
        guide->ConditionCheckInit();
        guide->ConditionCheck(0, 0, 0, 0);
        if (guide->RSC()->QuestType() == kQuest) BeginnerGuideManager::DoQuest(kQuest, levels, 0);
    }
    AchievementManager::DoAchievement(Purpose::EQUIPMENT_POWERUP_COMPLETE, levels);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::EQUIPMENT_POWERUP, levels);
}

// Answers by how many levels the piece has grown.
int32_t ReadResult(JSONRef json, bool playsAsSuccess) {
    const PieceChange change(json["equipment"]);
    const auto& piece = change.after;
    CommonPacket::ReadGoodsState(json);
    Game::Popup<EquipPowerupDisplayPopupState>().StartPowerup(piece, change.before, playsAsSuccess);
    if (const Equipment* row = piece->RSC(); row && json["success"].Int32() == 1) {
        ReportMilestone(*piece, *row);
        KeepForChat(piece, *row);
    }
    return piece->powerup_lv - change.before->powerup_lv;
}

void ReadLimits(JSONRef json) {
    CommonPacket::ParserSub__vorad_limit(json["vorad_limit_changed"]);
}

}  // namespace powerup
}  // namespace

void QFReqEquipmentPowerup::MakePacket(JSONObject& json, int64_t equipmentId, int32_t stoneChecked) {
    json.AddField("equipment_id", equipmentId);
    json.AddField("stone_checked", stoneChecked);
}

// Every attempt counts, also one that fails.
void QFReqEquipmentPowerup::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    powerup::ReadResult(json, json["success"].Int32() == 1);
    const StateBlock flora[] = {
        InPlaceOf<QFReqEventFloraGiftState>("req_event_flora_gift", QFReqEventFloraGiftState::ReqEventFloraGiftState)};
    ReadStateBlocks(flora, json, netResult);
    powerup::CountTowardsQuests(1);
    powerup::ReadLimits(json);
}

void QFReqEquipmentPowerupUseTicket::MakePacket(JSONObject& json, int64_t equipmentId, int32_t ticketRscId) {
    json.AddField("equipment_id", equipmentId);
    json.AddField("equipment_ticket_rsc_id", ticketRscId);
}

void QFReqEquipmentPowerupUseTicket::ReceivePacket(JSONRef json, QFNetResult&) {
    powerup::CountTowardsQuests(powerup::ReadResult(json, true));
    powerup::ReadLimits(json);
}

}  // namespace gh
