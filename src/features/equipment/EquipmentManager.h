#pragma once

#include <cstdint>

#include "features/items/GearStore.h"

namespace gh {

class QFEquipmentInstance;

// The equipment of the player and of others.
class EquipmentManager : public GearStore<QFEquipmentInstance> {
public:
    static InstanceDic<QFEquipmentInstance>* GetEquipmentDic(int64_t user_id) { return DicOf(user_id); }
    static int32_t EquipmentCount(int64_t user_id) { return CountOf(user_id); }
    static Shared GetEquipment(int64_t id, int64_t user_id) { return Find(id, user_id); }
    static void AddEquipment(const Shared& equipment, int64_t user_id) { Put(equipment, user_id); }
    static void SetEquipment(const Shared& equipment, int64_t user_id) { Put(equipment, user_id); }
    static void RemoveEquipment(int64_t id) { Remove(id); }
};

}  // namespace gh
