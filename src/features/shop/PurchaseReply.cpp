#include "features/shop/PurchaseReply.h"

#include "app/Game.h"
#include "data/schema/ShopRows.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/costumes/screens/CostumeTapPanel.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/shop/Offers.h"
#include "features/shop/ShopManager.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFServerManager.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/SmallStates.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

PurchaseReply::Gains PurchaseReply::ReadGains(JSONRef json, bool isSummonMission) {
    Gains gains;
    CommonPacket::ParserSub__goods_itemlist(gains, json["goods_take_info"], isSummonMission);
    return gains;
}

const Shop* PurchaseReply::OfferOf(JSONRef json) {
    return FindOffer(json["currency_id"].Int32());
}

void PurchaseReply::FetchMailedBoosters(const Gains& gains) {
    for (const QFGoodsTypeInstance& gain : gains) {
        if (UserStat::IsBooster(gain.GoodsType)) QFReqMessageList::Fetch();
    }
}

void PurchaseReply::Present(const Gains& gains, const Shop* offer, int32_t pointsBefore) {
    Game::shopManager().Init(gains, offer, pointsBefore);
    Game::shopManager().NextAction();
}

void PurchaseReply::ReadEvents(JSONRef json, QFNetResult& netResult) {
    if (const JSONRef block = json["event_be_legend"]; !block.IsNull())
        QFReqEventBeLegendState::ReqEventBeLegendState(block, netResult);
    if (!json["internal_event_summon_mission_user_info"].IsNull())
        QFReqEventSummonMissionState::ReqEventSummonMissionState(json, netResult);
    CommonPacket::ParserSub__vorad_limit(json["vorad_limit_changed"]);
}

void PurchaseReply::MarkMissions() {
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::MisionnCollection, 0);
}

void PurchaseReply::RefreshShop(bool isDataUpdated) {
    if (Game::IsStackedSubGameState(ShopUIPopupState::kId)) Game::Popup<ShopUIPopupState>().UpdateGoods(isDataUpdated);
}

void PurchaseReply::ToastBought(const Shop& offer) {
    GameUI::ToastPopupMessege(LocalizedText::Get("Common_ShopGoodsBuy", offer.field_name));
}

void PurchaseReply::ToastTickets(const Shop& summon) {
    using enum QFGoodsType::Type;
    const QFGoodsType::Type type = summon.Type();
    if (QFServerManager::IsChinaServer() && (type == UNIT_TICKET || type == EQUIPMENT_TICKET || type == JEWEL_TICKET))
        GameUI::ToastPopupMessegeWithTextID("Common_GuideBuyItemInChinaServer_ForToast");
}

void PurchaseReply::RefreshCostumeTab() {
    if (!Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) return;
    auto* panel = Game::Popup<HeroPubUIPopupState>().CurrentTabPanel();
    if (auto* costumes = dynamic_cast<CostumeTapPanel*>(panel)) costumes->update();
}

}  // namespace gh
