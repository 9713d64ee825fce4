#include "features/equipment/requests/QFReqEquipmentTranscend.h"

#include "app/Game.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/PieceChange.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentTranscendPopupState.h"
#include "features/items/GearReplies.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {

void QFReqEquipmentTranscend::MakePacket(JSONObject& json, int64_t targetId, int64_t materialId, int32_t useBless) {
    json.AddField("original_equipment_id", targetId);
    json.AddField("material_equipment_id", materialId);
    json.AddField("use_bless", useBless);
}

// The material is lost whether it has succeeded or not.
void QFReqEquipmentTranscend::ReceivePacket(JSONRef json, QFNetResult&) {
    const bool success = json["success"].Int32() == 1;
    EquipmentManager::RemoveEquipment(json["delete_equipment_id"].Int64());
    const PieceChange change(json["equipment"]);
    CommonPacket::ReadGoodsState(json);
    UserStat::MyStat().SetEquipTrascendBonusRate(json["equipment_transcend_info"]);
    Game::Popup<EquipmentTranscendPopupState>().StartPowerUpAniAndEffect(success, change.before, change.after);

    // The screen lets the notice out once the result has played.
    QFChatUI* chat = success ? QFChatUI::Instance() : nullptr;
    if (chat) chat->RegistNotify(change.after, QFChatUI::GotType::EquipmentTranscend);
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::EQUIPMENT_TRANSCEND, 1);
    GearReplies::TellListChanged();
}

}  // namespace gh
