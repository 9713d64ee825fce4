#include "features/items/requests/QFReqGoodsSale.h"

#include <utility>

#include "features/equipment/EquipmentManager.h"
#include "features/items/GearReplies.h"
#include "features/jewels/JewelManager.h"
#include "features/runes/RuneManager.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {

void ListForSale(JSONObject& list, QFGoodsType::Type type, const QFReqGoodsSale::Ids& ids) {
    for (const int64_t id : ids) {
        JSONObject entry;
        entry.AddField("goods_type", static_cast<int32_t>(type));
        entry.AddField("goods_id", id);
        list.Add(std::move(entry));
    }
}

void RemoveSold(QFGoodsType::Type type, int64_t id) {
    using enum QFGoodsType::Type;
    if (type == EQUIPMENT_APPOINT) EquipmentManager::RemoveEquipment(id);
    if (type == JEWEL_APPOINT) JewelManager::RemoveJewel(id);
    if (type == RUNE_APPOINT) RuneManager::RemoveRune(id);
}

}  // namespace

void QFReqGoodsSale::MakePacket(JSONObject& json, const Ids& equipment, const Ids& jewels, const Ids& runes,
                                int32_t conditionalSale) {
    JSONObject list = JSONObject::Array();
    ListForSale(list, QFGoodsType::Type::EQUIPMENT_APPOINT, equipment);
    ListForSale(list, QFGoodsType::Type::JEWEL_APPOINT, jewels);
    ListForSale(list, QFGoodsType::Type::RUNE_APPOINT, runes);
    json.AddField("sale_goods_list", std::move(list));
    json.AddField("conditional_sale", conditionalSale);
}

void QFReqGoodsSale::ReceivePacket(JSONRef json, QFNetResult&) {
    for (const JSONRef sold : json["sale_goods_list"]) {
        if (!sold.IsNull())
            RemoveSold(static_cast<QFGoodsType::Type>(sold["goods_type"].Int32()), sold["goods_id"].Int64());
    }
    CommonPacket::ReadGoodsState(json);
    GearReplies::TellListChanged();
    GearReplies::RunHallAction();
}

}  // namespace gh
