/*
 * Asks for a card to be made and applies the reply to the goods, the maker slot, the player's
 * cards and an achievement, then shows the new card.
 */
#include "features/cards/requests/QFReqCardMakerMake.h"

#include "app/Game.h"
#include "features/achievements/AchievementManager.h"
#include "features/cards/CardMakeDB.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/RuletteCardPopupState.h"
#include "net/replies/GoodsState.h"
#include "net/replies/PlayerGains.h"

namespace gh {

void QFReqCardMakerMake::MakePacket(JSONObject& json, int32_t makerIndex, int32_t cardInstantRscId) {
    json.AddField("maker_index", makerIndex);
    json.AddField("card_instant_rsc_id", cardInstantRscId);
}

void QFReqCardMakerMake::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    // The slot is read before the check below, so it is updated even when the reply holds no new
    // card.
    const int32_t makerIndex = Game::cardMakeDB().SetJsonToDataByIndex(json["card_maker"]);
    const JSONRef record = json["new_card"];
    if (record.IsNull()) return;
    const auto card = CommonPacket::GainCard(record);
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::CARD_MAKE, 1);
    RuletteCardPopupState::OnOpen(json["ticket_rsc_id"].Int32(), card->id, makerIndex);
}

}  // namespace gh
