#include "features/jewels/requests/QFReqJewelMount.h"

#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/GearReplies.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelReplies.h"

namespace gh {

void QFReqJewelMount::MakePacket(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                                 const std::vector<int64_t>& jewelIds) {
    JewelReplies::WriteSockets(json, equipmentId, sockets, jewelIds);
}

void QFReqJewelMount::ReceivePacket(JSONRef json, QFNetResult&) {
    const JewelReplies::Socketing named(json);
    if (named.piece) {
        for (const auto& [socket, jewel] : named.places) named.piece->EquipJewel(jewel, socket);
    }
    named.UpdateWearerLog();

    GearReplies::TellMounted(true, named.FirstJewel());
    GearReplies::RunHallAction();
}

}  // namespace gh
