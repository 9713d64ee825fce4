#include "features/equipment/requests/QFReqEquipmentList.h"

#include <set>
#include <vector>

#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/GearReplies.h"
#include "features/items/ItemDB.h"
#include "features/jewels/JewelManager.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// Not what is worn, which only the heroes' list can take from them.
void ForgetLooseBut(const std::set<int64_t>& owned) {
    const auto* pieces = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    if (!pieces) return;
    std::vector<int64_t> gone;
    for (const auto& [id, piece] : *pieces) {
        if (!piece->isMounted && !owned.contains(id)) gone.push_back(id);
    }
    for (const int64_t id : gone) EquipmentManager::RemoveEquipment(id);
}

}  // namespace

void QFReqEquipmentList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReqEquipmentList(json, netResult);
    std::set<int64_t> owned;
    for (const JSONRef piece : json["equipment_list"]) owned.insert(piece["equipment_id"].Int64());
    if (!owned.empty()) ForgetLooseBut(owned);
    GearReplies::TellListChanged();
}

void QFReqEquipmentList::ReqEquipmentList(JSONRef json, QFNetResult&) {
    const int64_t player = UserStat::MyStat().Userid;
    CommonPacket::ParserSub__equipment_list_array(json["equipment_list"], EquipmentManager::GetEquipmentDic(player),
                                                  JewelManager::GetJewelDic(player));
    ItemDB::Instance().Load_NewItemSaveFile();
}

}  // namespace gh
