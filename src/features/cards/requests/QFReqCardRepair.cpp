/*
 * Asks for a card to be repaired and applies the reply to the card and to the goods that paid for
 * it.
 */
#include "features/cards/requests/QFReqCardRepair.h"

#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/items/GearReplies.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqCardRepair::MakePacket(JSONObject& json, int64_t cardId, int32_t useRepairKit) {
    json.AddField("card_id", cardId);
    json.AddField("use_card_repair", useRepairKit);
}

void QFReqCardRepair::ReceivePacket(JSONRef json, QFNetResult&) {
    // Only the card's part depends on this record. The goods below are read without it too.
    if (const JSONRef record = json["card"]; !record.IsNull()) {
        auto card = CardManager::GetCard(record["card_id"].Int64(), kAnyOwner);
        CommonPacket::ParserSub__Card(record, card);
        card->Repair();  // With its new times, or its wearer would still find it without a skill.
        GearReplies::TellChanged(card.get());
    }
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
