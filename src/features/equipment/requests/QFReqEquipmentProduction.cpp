#include "features/equipment/requests/QFReqEquipmentProduction.h"

#include "app/Game.h"
#include "data/schema/EquipmentRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentProductionPopupState.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {
namespace production {

// The chat gets a copy, as the player may sell the piece before the notice is out.
void KeepForChat(const QFEquipmentInstance& piece) {
    QFChatUI* chat = piece.IsNotifyChat() ? QFChatUI::Instance() : nullptr;
    if (!chat) return;
    const auto copy = std::make_shared<QFEquipmentInstance>();
    copy->Copy(piece);
    chat->RegistNotify(copy, QFChatUI::GotType::EquipmentCreation);
}

void Report(QFEquipmentInstance& piece) {
    using enum Achievement::PURPOSE_TYPE;
    GuildMissionManager::ReportDeed(
        QFGuild::MISSION_TYPE::GET_EQUIPMENT,
        {{QFGuild::CONDITION_TYPE::MENU_INDEX, QFGuild::MENU_INDEX_VALUE::EQUIPMENT_CORE_SUMMON}, piece});
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::USE_CORE_QUBE, 1);
    const Equipment* row = piece.RSC();
    if (!row) return;
    if (row->Rarity() == Equipment::EQUIPMENT_RARITY::LEGEND)
        AchievementManager::DoAchievement(GET_LEGEND_EQUIPMENT_COUNT, 1);
    if (row->Rarity() == Equipment::EQUIPMENT_RARITY::GOD)
        AchievementManager::DoAchievement(GET_GOD_EQUIPMENT_COUNT, 1);
}

}  // namespace production
}  // namespace

void QFReqEquipmentProduction::MakePacket(JSONObject& json, int32_t recipe) {
    json.AddField("create_index", recipe);
}

void QFReqEquipmentProduction::ReceivePacket(JSONRef json, QFNetResult&) {
    std::shared_ptr<QFEquipmentInstance> piece;
    if (const JSONRef created = json["created_equipment"]; !created.IsNull()) {
        CommonPacket::ParserSub__equipment(created, piece, nullptr);
        EquipmentManager::AddEquipment(piece, UserStat::MyStat().Userid);
        production::KeepForChat(*piece);
        production::Report(*piece);
    }
    CommonPacket::ReadGoodsState(json);
    Game::Popup<StoreHousePopupState>().Refresh();
    EquipmentProductionPopupState::Open(piece);
}

}  // namespace gh
