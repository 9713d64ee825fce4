#include "features/jewels/requests/QFReqJewelUNMount.h"

#include "app/Game.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/GearReplies.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelReplies.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqJewelUNMount::MakePacket(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                                   const std::vector<int64_t>& jewelIds) {
    JewelReplies::WriteSockets(json, equipmentId, sockets, jewelIds);
}

void QFReqJewelUNMount::ReceivePacket(JSONRef json, QFNetResult&) {
    const JewelReplies::Socketing named(json);
    if (named.piece) {
        for (const auto& place : named.places) named.piece->UnEquipJewel(place.jewel.get());
    }
    named.UpdateWearerLog();
    CommonPacket::ReadGoodsState(json);

    GearReplies::TellMounted(false, named.FirstJewel());
    GearReplies::RunHallAction();
    Game::Popup<HeroPubUIPopupState>().callbackAction = nullptr;  // Also while the hall is closed.
}

}  // namespace gh
