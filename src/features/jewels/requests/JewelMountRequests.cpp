#include "features/jewels/requests/JewelMountRequests.h"

#include <memory>
#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/GearReplies.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// The piece and the jewels that a reply names, as far as the client knows them, by their place from 0 on.
struct Socketing {
    std::shared_ptr<QFEquipmentInstance> piece;
    std::vector<std::pair<int32_t, std::shared_ptr<QFJewelInstance>>> jewels;

    explicit Socketing(JSONRef reply)
        : piece(EquipmentManager::GetEquipment(reply["equipment_id"].Int64(), kAnyOwner)) {
        for (int32_t socket = 1; socket <= EquipmentSys::MAX_SOCKET_COUNT; ++socket) {
            const int64_t id = reply["jewel_id_list"][std::to_string(socket)].Int64();
            if (const auto jewel = id > 0 ? JewelManager::GetJewel(id, kAnyOwner) : nullptr)
                jewels.emplace_back(socket - 1, jewel);
        }
    }

    void Tell(bool isMounted) const {
        GearReplies::TellMounted(isMounted, jewels.empty() ? nullptr : jewels.front().second.get());
        GearReplies::RunHallAction();
    }

    void UpdateWearerLog() const {
        const auto wearer = piece ? piece->parentUnit.lock() : nullptr;
        if (wearer && wearer->user_id == UserStat::MyStat().Userid) UnitManager::UpdateUnitLog(*wearer);
    }
};

}  // namespace

void JewelMountRequest::MakePacket(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                                   const std::vector<int64_t>& jewelIds) {
    json.AddField("equipment_id", equipmentId);
    JSONObject& bySocket = json.AddField("jewel_id_list", JSONObject::Object());
    for (size_t i = 0; i < sockets.size(); ++i) bySocket.AddField(std::to_string(sockets[i]), jewelIds.at(i));
}

void QFReqJewelMount::ReceivePacket(JSONRef json, QFNetResult&) {
    const Socketing named(json);
    if (named.piece) {
        for (const auto& [socket, jewel] : named.jewels) named.piece->EquipJewel(jewel, socket);
    }
    named.UpdateWearerLog();
    named.Tell(true);
}

void QFReqJewelUNMount::ReceivePacket(JSONRef json, QFNetResult&) {
    const Socketing named(json);
    if (named.piece) {
        for (const auto& [socket, jewel] : named.jewels) named.piece->UnEquipJewel(jewel.get());
    }
    named.UpdateWearerLog();
    CommonPacket::ReadGoodsState(json);
    named.Tell(false);
    Game::Popup<HeroPubUIPopupState>().callbackAction = nullptr;  // Also while the hall is closed.
}

}  // namespace gh
