#include "features/runes/requests/QFReqRuneSlotExpand.h"

#include "features/items/GearReplies.h"
#include "net/RequestKind.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqRuneSlotExpand> registered;

}  // namespace

void QFReqRuneSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    UserStat::MyStat().PaidRuneSlotCount = json["cur_rune_total_slot"].Int32();
    CommonPacket::ReadGoodsState(json);
    GearReplies::TellSlotsExpanded(QFGoodsType::Type::RUNE_APPOINT);
}

}  // namespace gh
