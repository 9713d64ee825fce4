#include "features/equipment/QFEquipmentInstance.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/EquipmentSys.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"

namespace gh {

const Equipment* QFEquipmentInstance::RSC() const {
    return FindGoodsRow(&GhRSC::equipment, rsc_id);
}

void QFEquipmentInstance::Equip(const std::shared_ptr<QFUnitInstance>& inst) {
    parentUnit = inst;
    isMounted = true;
    if (inst) inst->SetLegendAwakendSkill();
}

void QFEquipmentInstance::UnEquip() {
    isMounted = false;
    if (const auto wearer = parentUnit.lock()) wearer->SetLegendAwakendSkill();
    parentUnit.reset();
}

void QFEquipmentInstance::AddSocket(Socket::SOCKET_STATE state, Jewel::JEWEL_SHAPE shape, int64_t jewelId,
                                    const InstanceDic<QFJewelInstance>* tJewelDic) {
    if (std::ssize(jewel_socket) >= EquipmentSys::MAX_SOCKET_COUNT) return;
    const auto jewel = state == Socket::SOCKET_STATE::EQUIPPED && tJewelDic ? tJewelDic->Item(jewelId) : nullptr;
    jewel_socket.push_back({shape, jewel});
    if (jewel) jewel->Equip(std::static_pointer_cast<QFEquipmentInstance>(shared_from_this()));
}

void QFEquipmentInstance::Clear() {
    id = 0;
    rsc_id = 0;
    displayName.clear();
    powerup_lv = transcend_count = 0;
    option.clear();
    extra_option.clear();
    transcend_option.clear();
    jewel_socket.clear();
}

}  // namespace gh
