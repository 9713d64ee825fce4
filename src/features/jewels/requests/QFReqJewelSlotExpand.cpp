#include "features/jewels/requests/QFReqJewelSlotExpand.h"

#include "features/items/GearReplies.h"
#include "net/RequestKind.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqJewelSlotExpand> registered;

}  // namespace

void QFReqJewelSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    UserStat::MyStat().PaidJewelSlotCount = json["cur_jewel_total_slot"].Int32();
    CommonPacket::ReadGoodsState(json);
    GearReplies::TellSlotsExpanded(QFGoodsType::Type::JEWEL_APPOINT);
}

}  // namespace gh
