#include "features/jewels/JewelRemoval.h"

#include "data/IdsOf.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/TakingOff.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelMountRequests.h"
#include "net/QFNetwork.h"

namespace gh {

JewelRemoval JewelRemoval::OfAll(const std::shared_ptr<QFEquipmentInstance>& piece) {
    JewelRemoval removal{piece, {}};
    for (int32_t socket = 1; socket <= piece->SocketCount(); ++socket) removal.Add(socket);
    return removal;
}

void JewelRemoval::Add(int32_t socket) {
    const auto jewel = piece->GetJewel(socket - 1);
    if (!jewel) return;
    sockets.push_back(socket);
    jewels.push_back(jewel);
}

int32_t JewelRemoval::Price() const {
    int32_t sum = 0;
    for (const auto& jewel : jewels) sum += jewel->unmountPrice();
    return sum;
}

bool JewelRemoval::IsPossible() const {
    return TakingOff::IsPossible(jewels);
}

QFNetResultPtr JewelRemoval::Send() const {
    return QFNetwork::RequestPacket<QFReqJewelUNMount>(piece->id, sockets, IdsOf(jewels));
}

}  // namespace gh
