#include "features/jewels/requests/JewelReplies.h"

#include <string>

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh::JewelReplies {

void WriteSockets(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                  const std::vector<int64_t>& jewelIds) {
    json.AddField("equipment_id", equipmentId);
    JSONObject& bySocket = json.AddField("jewel_id_list", JSONObject::Object());
    for (size_t i = 0; i < sockets.size(); ++i) bySocket.AddField(std::to_string(sockets[i]), jewelIds.at(i));
}

Socketing::Socketing(JSONRef reply) : piece(EquipmentManager::GetEquipment(reply["equipment_id"].Int64(), kAnyOwner)) {
    const JSONRef bySocket = reply["jewel_id_list"];
    for (int32_t socket = 1; socket <= EquipmentSys::MAX_SOCKET_COUNT; ++socket) {
        const int64_t id = bySocket[std::to_string(socket)].Int64();
        if (const auto jewel = id > 0 ? JewelManager::GetJewel(id, kAnyOwner) : nullptr)
            places.push_back({socket - 1, jewel});
    }
}

QFJewelInstance* Socketing::FirstJewel() const {
    return places.empty() ? nullptr : places.front().jewel.get();
}

void Socketing::UpdateWearerLog() const {
    const auto wearer = piece ? piece->parentUnit.lock() : nullptr;
    if (wearer && wearer->user_id == UserStat::MyStat().Userid) UnitManager::UpdateUnitLog(*wearer);
}

JSONObject BaseAndMaterials(int64_t baseId, const std::vector<int64_t>& materialIds) {
    return JSONObject::Object({{"jewel_id_base", baseId}, {"jewel_id_material", materialIds}});
}

std::shared_ptr<QFJewelInstance> UseUpMaterials(JSONRef result) {
    CommonPacket::ParserSub__delete_sub_jewel_list(result["jewel_id_material"]);
    return JewelManager::GetJewel(result["jewel_id_base"].Int64(), kAnyOwner);
}

}  // namespace gh::JewelReplies
