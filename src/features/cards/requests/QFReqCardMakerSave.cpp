/*
 * Asks for equipment to be put into a card maker slot and applies the reply: the used pieces are
 * removed, the slot is replaced and the detail popup is refreshed if it is open.
 */
#include "features/cards/requests/QFReqCardMakerSave.h"

#include "app/Game.h"
#include "features/cards/CardMakeDB.h"
#include "features/cards/screens/CardMakeDetailPopupState.h"
#include "features/equipment/EquipmentManager.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqCardMakerSave::MakePacket(JSONObject& json, int32_t makerIndex, const std::vector<int64_t>& equipmentIds) {
    json.AddField("maker_index", makerIndex);
    json.AddField("equipment_id_list", equipmentIds);
}

void QFReqCardMakerSave::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    for (const int64_t id : CommonPacket::Ids(json["equipment_list"])) EquipmentManager::RemoveEquipment(id);
    const JSONRef record = json["card_maker"];
    const int32_t index = record["maker_index"].Int32();
    const QFCardMakeInfo* slot = Game::cardMakeDB().GetCardMakeInfo(index);
    // This copy has to be taken before the slot is overwritten, as Refresh compares old and new
    // values. For an unknown slot it is empty, and no row lights up.
    const auto before = slot ? slot->CardMakeConditions : std::vector<QFCardMakeInfo::CardMakeCondition>();
    Game::cardMakeDB().SetJsonToDataByIndex(record);
    auto& screen = Game::Popup<CardMakeDetailPopupState>();
    if (screen.IsOpen()) screen.Refresh(before);
}

}  // namespace gh
