#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/InstancesByOwner.h"
#include "data/QFElementSO.h"
#include "features/equipment/EquipmentOption.h"
#include "features/equipment/Socket.h"

namespace gh {

class QFUnitInstance;
struct Equipment;

// A weapon, an armour or an accessory.
class QFEquipmentInstance : public QFElementSO {
public:
    int32_t powerup_lv = 0;
    int32_t transcend_count = 0;
    bool isMounted = false;
    std::vector<EquipmentOption> option;  // The first is the base option, before any power-up.
    std::vector<EquipmentOption> extra_option;
    std::vector<EquipmentOption> transcend_option;
    std::vector<Socket> jewel_socket;
    std::weak_ptr<QFUnitInstance> parentUnit;
    bool isLock = false;

    const Equipment* RSC() const;

    // These tell the piece who wears it; the hero's slot is the caller's to set.
    void Equip(const std::shared_ptr<QFUnitInstance>& inst);
    void UnEquip();

    // Beyond the most sockets that a piece can have, nothing. A jewel that is not found leaves the socket open.
    void AddSocket(Socket::SOCKET_STATE state, Jewel::JEWEL_SHAPE shape, int64_t jewelId,
                   const InstanceDic<QFJewelInstance>* tJewelDic);

    void Clear();  // The wearer, the lock and the owner stay.
};

}  // namespace gh
