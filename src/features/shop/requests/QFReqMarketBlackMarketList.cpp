/*
 * Asks for the black market's goods and turns the reply into a new BalckMarketInfoList that
 * replaces the one held by Game. Opening the extra slot is answered with the same data, so it runs
 * through the same reader and then refreshes the popup.
 */
#include "features/shop/requests/QFReqMarketBlackMarketList.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/shop/BlackMarketGoods.h"
#include "features/shop/RefreshTimeController.h"
#include "features/shop/requests/QFReqMarketBlackMarketBuy.h"
#include "features/shop/screens/BlackMarketPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"

namespace gh {
namespace {

void MarkVillage(bool isDue) {
    // Before the tutorial's level is reached the mark is not set. Clearing it is allowed at any
    // level.
    if (isDue && !TutorialManager::IsStartLevelReached(TutorialType::BlackMarket)) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::BlackMarket, isDue);
}

// An element without an id is a slot without goods.
std::shared_ptr<MarketItem> ReadItem(JSONRef json, bool isExtraSlot) {
    auto item = std::make_shared<MarketItem>(MarketItem{.IsExtraSlot = isExtraSlot});
    // The item is still returned, so the slot keeps its place in the list.
    if (!json.HasField("goods_id")) return item;
    item->ID = json["goods_id"].Int32();
    item->TYPE = json["goods_type"].Enum<QFGoodsType::Type>();
    item->PRICE = json["goods_price"].Int32();
    item->BUY = CommonPacket::Flag(json["goods_bought"]);
    BlackMarketGoods::Read(json["goods_detail"], *item);
    return item;
}

// There are as many extra slots as the static data says, whatever the reply fills of them.
void ReadItems(BalckMarketInfoList& goods, JSONRef list, bool isExtraSlot) {
    // A missing list adds nothing, not even empty extra slots.
    if (list.IsNull()) return;
    // With 3 extra slots in the static data and one element in the reply, AddItem still runs 3
    // times.
    const int32_t count = isExtraSlot ? Game::RSC().general->blackmarket_extra_slot_count : list.Count();
    for (int32_t i = 0; i < count; ++i) goods.AddItem(ReadItem(list[i], isExtraSlot));
}

}  // namespace

void QFReqMarketBlackMarketList::MakePacket(JSONObject& json, RefreshType refreshType) {
    json.AddField("refresh_type", refreshType);
}

void QFReqMarketBlackMarketList::ReqMarketBlackMarketList(JSONRef json, QFNetResult&) {
    // Built aside and stored when complete, so Game never holds a half-read list.
    BalckMarketInfoList goods;
    goods.REFRESH_TIME = CommonPacket::TimeStamp(json["refresh_time"]);
    ReadItems(goods, json["extra_goods_list"], /*isExtraSlot=*/true);
    ReadItems(goods, json["fixed_goods_list"], /*isExtraSlot=*/false);
    RefreshTimeController::Keep(RefreshTimeController::BlackMarket, goods.REFRESH_TIME);
    // Must come before the move below, which empties goods.
    MarkVillage(goods.NEW());
    Game::balckMarketInfoList() = std::move(goods);
    CommonPacket::ReadGoodsState(json);
    CommonPacket::ParserSub__vorad_limit(json["vorad_limit_changed"]);
}

void QFReqMarketBlackMarketExtraSlotOpen::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    QFReqMarketBlackMarketList::ReqMarketBlackMarketList(json, netResult);
    // Comes last, since the popup should list the goods just stored.
    Game::Popup<BlackMarketPopupState>().ListRefresh();
}

}  // namespace gh
