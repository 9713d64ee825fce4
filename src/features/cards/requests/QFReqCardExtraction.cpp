/*
 * Asks for cards to be turned into cores and applies the reply: the wearers lose their cards, the
 * cards are deleted, the goods are updated and a popup shows the cores. Which popup it is depends
 * on the static extractionType, which CardExtractionPopupState::OnOpen sets before the request
 * goes out.
 */
#include "features/cards/requests/QFReqCardExtraction.h"

#include <utility>

#include "app/AtLogout.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/CardExtractionResultPopupState.h"
#include "features/equipment/screens/EquipementExtractionDisplayPopupState.h"
#include "features/items/GearReplies.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

const AtLogout resetQFReqCardExtraction(QFReqCardExtraction::extractionType);

void TakeCardOff(QFUnitInstance* hero) {
    // The exchange clears the hero's pointer before UnEquip runs, and the returned pointer holds
    // the card until that call is over.
    if (hero && hero->equiped_card) std::exchange(hero->equiped_card, nullptr)->UnEquip();
}

std::vector<int32_t> ReadCardCores(JSONRef goods) {
    std::vector<int32_t> cores;
    for (const JSONRef amount : goods["card_core_list"]) cores.push_back(amount.Int32());
    return cores;
}

}  // namespace

CardExtractionPopupState::EXTRACTION_TYPE QFReqCardExtraction::extractionType;

void QFReqCardExtraction::MakePacket(JSONObject& json, const std::vector<int64_t>& cardIds,
                                     const std::vector<int64_t>& unitIds) {
    json.AddField("card_list", cardIds);
    json.AddField("unit_list", unitIds);
}

void QFReqCardExtraction::ReceivePacket(JSONRef json, QFNetResult&) {
    // Cards come off before they are deleted below, so that no listed hero keeps pointing to one
    // of them.
    for (const int64_t id : CommonPacket::Ids(json["unit_list"])) TakeCardOff(GearReplies::OwnHero(id).get());
    CommonPacket::ParserSub__delete_sub_card_list(json["card_list"]);
    const std::vector<int32_t> cores = ReadCardCores(json["goods_info"]);
    CommonPacket::ReadGoodsState(json);

    if (extractionType == CardExtractionPopupState::EXTRACTION_TYPE::CARD_EXTRACTION_TAB) {
        EquipementExtractionDisplayPopupState::Open(cores);
    } else {
        CardExtractionResultPopupState::OnOpen(cores);
    }
    GearReplies::TellListChanged();
}

}  // namespace gh
