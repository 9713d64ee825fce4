/*
 * Reads the daily, weekly and monthly goods of the point market into one PointMarketInfoList,
 * which then replaces the one held by Game. An element is read by ReadItem, given its object by
 * MakeThing and kept if IsSold knows its final type. The refresh time and the village's mark are
 * updated from the new list before it is stored.
 */
#include "features/shop/requests/QFReqMarketPointMarketList.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/FixedObjectControl.h"
#include "features/items/StoreHouseGoods.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/shop/PointMarketInfoList.h"
#include "features/shop/RefreshTimeController.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Category = PointMarketInfoList::Category;

template <class Thing>
std::shared_ptr<QFElementSO> New(int32_t rscId) {
    // A bare instance that carries its rsc_id and no other data from the offer.
    const auto thing = std::make_shared<Thing>();
    thing->rsc_id = rscId;
    return thing;
}

// A fixed thing is offered as what it is.
void Become(MarketItem& item, QFGoodsType::Type type, const std::shared_ptr<QFElementSO>& thing) {
    // If no object could be made, the type becomes NONE, which is not among the kinds listed in
    // IsSold. Otherwise RSC_ID changes from the fixed object's id to that of the thing itself.
    item.TYPE = thing ? type : NONE;
    item.thing = thing;
    item.RSC_ID = thing ? thing->rsc_id : 0;
}

void MakeThing(MarketItem& item) {
    using Fixed = FixedObjectControl;
    switch (item.TYPE) {
        case UNIT_APPOINT_FIXED: return Become(item, UNIT_APPOINT, Fixed::MakeUnit(item.RSC_ID));
        case EQUIPMENT_APPOINT_FIXED: return Become(item, EQUIPMENT_APPOINT, Fixed::MakeEquipment(item.RSC_ID));
        case JEWEL_APPOINT_FIXED: return Become(item, JEWEL_APPOINT, Fixed::MakeJewel(item.RSC_ID));
        case EQUIPMENT_APPOINT: item.thing = New<QFEquipmentInstance>(item.RSC_ID); break;
        case JEWEL_APPOINT: item.thing = New<QFJewelInstance>(item.RSC_ID); break;
        case UNIT_TICKET:
        case EQUIPMENT_TICKET:
        case JEWEL_TICKET: item.thing = StoreHouseGoods::Find(item.TYPE)->make(item.RSC_ID); break;
        // Points, cores and the like have no object; their type and count say enough.
        default: break;
    }
}

// Must be asked after MakeThing. The fixed types are missing from the list because they have
// become their plain types by then: UNIT_APPOINT_FIXED, for example, arrives as UNIT_APPOINT.
bool IsSold(const MarketItem& item) {
    constexpr QFGoodsType::Type kSold[] = {FARMING_POINT, CORE_QUAD,    CORE_PENTA,        CORE_HEXA,
                                           UNIT_APPOINT,  UNIT_TICKET,  EQUIPMENT_APPOINT, EQUIPMENT_TICKET,
                                           JEWEL_APPOINT, JEWEL_TICKET, UNIT_FRAGMENT};
    return std::ranges::count(kSold, item.TYPE) > 0 || UserStat::IsBooster(item.TYPE);
}

std::shared_ptr<MarketItem> ReadItem(JSONRef json) {
    auto item = std::make_shared<MarketItem>();
    item->ID = json["id"].Int32();
    item->GROUP = json["group"].Int32();
    item->PRICE = json["price"].Int32();
    item->TYPE = json["goods_type"].Enum<QFGoodsType::Type>();
    item->COUNT = json["goods_quantity"].Int32();
    item->ASSET_TYPE = json["point_type"].Enum<QFGoodsType::Type>();
    item->RSC_ID = json["goods_rsc_id"].Int32();
    // Needs TYPE and RSC_ID to be read already, and may change both.
    MakeThing(*item);
    return item;
}

// Both lists go by place. What this client does not sell has a place too.
void ReadItems(PointMarketInfoList& goods, JSONRef list, JSONRef bought) {
    for (int32_t place = 0; place < list.Count(); ++place) {
        if (list[place].IsNull() || !list[place].HasField("id")) continue;
        const auto item = ReadItem(list[place]);
        // Uses the place in the reply, not the position in itemList. If place 1 is skipped, the
        // item at place 2 still takes its flag from bought[2].
        item->BUY = CommonPacket::Flag(bought[place]);
        if (IsSold(*item)) goods.itemList.push_back(item);
    }
}

}  // namespace

void QFReqMarketPointMarketList::ReqMarketPointMarketList(JSONRef json, QFNetResult&) {
    PointMarketInfoList goods;
    // The stem is the common start of a category's three fields: "daily_goods_" leads to
    // "daily_goods_update_time", "daily_goods_list" and "daily_goods_bought_list".
    for (const auto& [category, stem] : {std::pair<Category, std::string>{Category::Daily, "daily_goods_"},
                                         {Category::Weekily, "weekly_goods_"},
                                         {Category::Monthly, "monthly_goods_"}}) {
        goods.REFRESH_TIME(category) = CommonPacket::TimeStamp(json[stem + "update_time"]);
        ReadItems(goods, json[stem + "list"], json[stem + "bought_list"]);
    }
    // Of the three refresh times, the daily one is handed to the controller.
    RefreshTimeController::Keep(RefreshTimeController::PointMarket, goods.REFRESH_TIME(Category::Daily));
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::PointMarket, goods.NEW());
    // Last, because the calls above still read goods.
    Game::pointMarketInfoList() = std::move(goods);
}

}  // namespace gh
