/*
 * Sends the requests that put a card on a hero or take it off, and applies the replies to the
 * local objects. Both replies change the two sides of the link, the hero's equiped_card and the
 * card itself, before the unit log is updated and the screens are told.
 */
#include "features/cards/requests/CardMountRequests.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/GearReplies.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqCardMount::MakePacket(JSONObject& json, int64_t unitId, int64_t cardId) {
    json.AddField("unit_id", unitId);
    json.AddField("card_id", cardId);
}

void QFReqCardMount::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef record = json["card"];
    // Without a card record nothing changes and no screen is told.
    if (record.IsNull()) return;
    auto card = CardManager::GetCard(record["card_id"].Int64(), kAnyOwner);
    CommonPacket::ParserSub__Card(record, card);

    const auto hero = GearReplies::OwnHero(json["unit_id"].Int64());
    // The hero may be unknown here. The card is still read and reported then.
    if (hero) {
        hero->equiped_card = card;
        card->Equip(hero);
    }
    CommonPacket::ParserSub__delete_sub_card_list(json["delete_card_list"]);
    if (hero) UnitManager::UpdateUnitLog(*hero);
    GearReplies::TellMounted(true, card.get());
}

void QFReqCardUNMount::MakePacket(JSONObject& json, int64_t unitId) {
    json.AddField("unit_id", unitId);
}

void QFReqCardUNMount::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    const int64_t unitId = json["unit_id"].Int64(), cardId = json["card_id"].Int64();
    // The goods are read above this check, so they are updated even when an id is zero or
    // negative.
    if (unitId <= 0 || cardId <= 0) return;

    const auto hero = GearReplies::OwnHero(unitId);
    const auto card = CardManager::GetCard(cardId, kAnyOwner);
    if (hero) hero->equiped_card = nullptr;
    if (card) card->UnEquip();
    if (hero) UnitManager::UpdateUnitLog(*hero);
    GearReplies::TellMounted(false, card.get());
}

}  // namespace gh
