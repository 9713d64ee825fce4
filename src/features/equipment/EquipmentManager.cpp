#include "features/equipment/EquipmentManager.h"

#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemDB.h"
#include "player/UserStat.h"

namespace gh {

InstanceDic<QFEquipmentInstance>* EquipmentManager::GetEquipmentDic(int64_t user_id) {
    return ItemDB::Instance().equipmentInstanceDic.Of(user_id);
}

std::shared_ptr<QFEquipmentInstance> EquipmentManager::GetEquipment(int64_t id, int64_t user_id) {
    return ItemDB::Instance().equipmentInstanceDic.Find(id, user_id);
}

void EquipmentManager::AddEquipment(const std::shared_ptr<QFEquipmentInstance>& equipment, int64_t user_id) {
    ItemDB& items = ItemDB::Instance();
    if (items.equipmentInstanceDic.Put(equipment, user_id) && user_id == UserStat::MyStat().Userid)
        items.AddNewItem(equipment, true);
}

void EquipmentManager::RemoveEquipment(int64_t id) {
    ItemDB::Instance().equipmentInstanceDic.Remove(id, UserStat::MyStat().Userid);
}

}  // namespace gh
