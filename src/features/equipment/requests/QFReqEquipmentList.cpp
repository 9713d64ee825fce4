#include "features/equipment/requests/QFReqEquipmentList.h"

#include "features/equipment/EquipmentManager.h"
#include "features/items/GearReplies.h"
#include "features/items/ItemDB.h"
#include "features/jewels/JewelManager.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh {

void QFReqEquipmentList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReqEquipmentList(json, netResult);
    GearReplies::TellListChanged();
}

void QFReqEquipmentList::ReqEquipmentList(JSONRef json, QFNetResult&) {
    const int64_t player = UserStat::MyStat().Userid;
    CommonPacket::ParserSub__equipment_list_array(json["equipment_list"], EquipmentManager::GetEquipmentDic(player),
                                                  JewelManager::GetJewelDic(player));
    ItemDB::Instance().Load_NewItemSaveFile();
}

}  // namespace gh
