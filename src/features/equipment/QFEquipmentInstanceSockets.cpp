#include <algorithm>
#include <utility>

#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {
namespace {

int32_t FirstSocket(const std::vector<Socket>& sockets, auto matches) {
    const auto found = std::ranges::find_if(sockets, matches);
    return found == sockets.end() ? QFEquipmentInstance::NotAvailableSocket
                                  : static_cast<int32_t>(found - sockets.begin());
}

}  // namespace

const Socket* QFEquipmentInstance::GetSocketByIndex(int32_t idx) const {
    return idx >= 0 && idx < SocketCount() ? &jewel_socket[idx] : nullptr;
}

std::shared_ptr<QFJewelInstance> QFEquipmentInstance::GetJewel(int32_t idx) const {
    const Socket* socket = GetSocketByIndex(idx);
    return socket ? socket->jewel : nullptr;
}

Socket::SOCKET_STATE QFEquipmentInstance::GetSocketState(int32_t idx) const {
    const Socket* socket = GetSocketByIndex(idx);
    return socket ? socket->state() : Socket::SOCKET_STATE::OPEN;
}

Jewel::JEWEL_SHAPE QFEquipmentInstance::GetSocketShape(int32_t idx) const {
    const Socket* socket = GetSocketByIndex(idx);
    return socket ? socket->shape : Jewel::JEWEL_SHAPE::NONE;
}

bool QFEquipmentInstance::isMountedJewel() const {
    return std::ranges::any_of(jewel_socket, [](const Socket& socket) { return socket.jewel != nullptr; });
}

int32_t QFEquipmentInstance::JewelLegendCount() const {
    const auto holdsLegend = [](const Socket& socket) { return socket.jewel && socket.jewel->IsLegend(); };
    return static_cast<int32_t>(std::ranges::count_if(jewel_socket, holdsLegend));
}

std::shared_ptr<QFJewelInstance> QFEquipmentInstance::GetEquipedJewelByShape(Jewel::JEWEL_SHAPE shape) const {
    std::shared_ptr<QFJewelInstance> best;
    for (const auto& [_, jewel] : jewel_socket) {
        if (jewel && jewel->Shape() == shape && (!best || jewel->powerup_lv >= best->powerup_lv)) best = jewel;
    }
    return best;
}

int32_t QFEquipmentInstance::GetIndexOfJewel(const QFJewelInstance* jewel) const {
    return FirstSocket(jewel_socket, [jewel](const Socket& socket) { return jewel && socket.jewel.get() == jewel; });
}

int32_t QFEquipmentInstance::GetSocketIndex(int64_t jewel_id) const {
    if (jewel_id < 1) return NotAvailableSocket;
    return FirstSocket(jewel_socket,
                       [=](const Socket& socket) { return socket.jewel && socket.jewel->id == jewel_id; });
}

int32_t QFEquipmentInstance::GetAvailableSocketIndex(const QFJewelInstance& jewel) const {
    if (!jewel.RSC()) return NotAvailableSocket;
    for (const Jewel::JEWEL_SHAPE shape : {jewel.Shape(), Jewel::JEWEL_SHAPE::RAINBOW}) {
        const int32_t open =
            FirstSocket(jewel_socket, [shape](const Socket& socket) { return !socket.jewel && socket.shape == shape; });
        if (open != NotAvailableSocket) return open;
    }
    return FirstSocket(jewel_socket, [&](const Socket& socket) { return socket.shape == jewel.Shape(); });
}

void QFEquipmentInstance::EquipJewel(const std::shared_ptr<QFJewelInstance>& jewel, int32_t wish) {
    if (!jewel) return;
    const Socket* wished = GetSocketByIndex(wish);
    const bool takesIt = wished && !wished->jewel && jewel->RSC() &&
                         (wished->shape == jewel->Shape() || wished->shape == Jewel::JEWEL_SHAPE::RAINBOW);
    const int32_t index = takesIt ? wish : GetAvailableSocketIndex(*jewel);
    if (index == NotAvailableSocket) return;
    Socket& socket = jewel_socket[index];
    socket.jewel = jewel;
    jewel->Equip(Shared());
    if (socket.shape == Jewel::JEWEL_SHAPE::RAINBOW) socket.shape = jewel->Shape();
}

void QFEquipmentInstance::UnEquipJewel(int32_t idx) {
    // The socket is emptied first, so that the wearer's skills are rebuilt without the jewel.
    if (GetJewel(idx)) std::exchange(jewel_socket[idx].jewel, nullptr)->UnEquip();
}

void QFEquipmentInstance::RevertRainbowSocket(int32_t socketIndex) {
    const Socket* socket = GetSocketByIndex(socketIndex);
    if (socket && !socket->jewel) jewel_socket[socketIndex].shape = Jewel::JEWEL_SHAPE::RAINBOW;
}

void QFEquipmentInstance::AddSocket(Socket::SOCKET_STATE state, Jewel::JEWEL_SHAPE shape, int64_t jewelId,
                                    const InstanceDic<QFJewelInstance>* tJewelDic) {
    if (SocketCount() >= EquipmentSys::MAX_SOCKET_COUNT) return;
    const auto jewel = state == Socket::SOCKET_STATE::EQUIPPED && tJewelDic ? tJewelDic->Item(jewelId) : nullptr;
    jewel_socket.push_back({shape, jewel});
    if (jewel) jewel->Equip(Shared());
}

std::shared_ptr<QFEquipmentInstance> QFEquipmentInstance::Shared() {
    return std::static_pointer_cast<QFEquipmentInstance>(shared_from_this());
}

}  // namespace gh
