/*
 * Asks for a card's lock to be changed and passes the reply, with the card it names, to
 * GearReplies::ReadLock. CardInfoPopupState sends 1 to lock and 0 to unlock.
 */
#include "features/cards/requests/QFReqCardMissLockSetting.h"

#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/items/GearReplies.h"

namespace gh {

void QFReqCardMissLockSetting::MakePacket(JSONObject& json, int64_t cardId, int32_t lockState) {
    json.AddField("card_id", cardId);
    json.AddField("lock_state", lockState);
}

void QFReqCardMissLockSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    GearReplies::ReadLock(CardManager::GetCard(json["card_id"].Int64(), kAnyOwner).get(), json);
}

}  // namespace gh
