/*
 * Takes in the reply to a scroll exchange. The gains are read and handed to the shop manager,
 * which starts to present them, and then the player's goods and the exchange pool are brought up
 * to date. The displays are refreshed last, as they show those amounts.
 */
#include "features/summons/requests/QFReqTicketUnitChange.h"

#include "app/Game.h"
#include "features/shop/ShopManager.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "features/summons/ScrollExchange.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

void QFReqTicketUnitChange::ReceivePacket(JSONRef json, QFNetResult&) {
    std::vector<QFGoodsTypeInstance> gains;
    CommonPacket::ParserSub__goods_itemlist(gains, json["goods_take_info"], /*isSummonMission=*/false);
    for (const QFGoodsTypeInstance& gain : gains) {  // Boosters come by mail.
        if (UserStat::IsBooster(gain.GoodsType)) QFNetwork::RequestPacketByUnLock<QFReqMessageList>();
    }
    Game::shopManager().Init(gains, nullptr, 0);
    Game::shopManager().NextAction();
    CommonPacket::ReadGoodsState(json);
    ScrollExchange::ReadPool(json["ticket_unit_change"]);  // Its screen also shows the points that are left.
    UserStat::MyStat().Update_UserStatUI();
    // The shop need not be open when the reply comes, so its popup is touched only while it is on
    // the stack.
    if (Game::IsStackedSubGameState(ShopUIPopupState::kId)) Game::Popup<ShopUIPopupState>().UpdateGoods(false);
}

}  // namespace gh
