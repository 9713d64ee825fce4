#include "features/items/requests/QFReqTicketTargetUpdate.h"

#include "app/Game.h"
#include "features/items/requests/QFReqTicketList.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqTicketTargetUpdate::MakePacket(JSONObject& json, QFGoodsType::Type ticketType, int32_t ticketRscId,
                                         const std::vector<int32_t>& heroRscIds) {
    json.AddField("ticket_type", ticketType);
    json.AddField("ticket_rsc_id", ticketRscId);
    json.AddField("target_rsc_id", heroRscIds);
}

void QFReqTicketTargetUpdate::ReceivePacket(JSONRef json, QFNetResult&) {
    QFReqTicketList::ReadTargets(json);
    if (Game::IsStackedSubGameState(StoreHousePopupState::kId))
        Game::Popup<StoreHousePopupState>().UpdatePopup(StoreHouseUIItemList::ITEM_LIST_TYPE::SCROLL);
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
