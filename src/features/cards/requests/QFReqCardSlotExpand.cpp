/*
 * Applies the purchase of more card slots. The reply carries the new count, which replaces the old
 * one and is not added to it, and the screens are told last.
 */
#include "features/cards/requests/QFReqCardSlotExpand.h"

#include "features/items/GearReplies.h"
#include "net/RequestKind.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqCardSlotExpand> registered;

}  // namespace

void QFReqCardSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    UserStat::MyStat().PaidCardSlotCount = json["cur_card_total_slot"].Int32();
    CommonPacket::ReadGoodsState(json);
    GearReplies::TellSlotsExpanded(QFGoodsType::Type::CARD_APPOINT);
}

}  // namespace gh
