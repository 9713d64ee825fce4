#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"

namespace gh {

class QFEquipmentInstance;

// Finds, adds and removes the equipment in ItemDB. Look-ups also take kAnyOwner.
class EquipmentManager {
public:
    static InstanceDic<QFEquipmentInstance>* GetEquipmentDic(int64_t user_id);  // None for an id that is no user's.
    static std::shared_ptr<QFEquipmentInstance> GetEquipment(int64_t id, int64_t user_id);
    static bool IsExist(int64_t id, int64_t user_id) { return GetEquipment(id, user_id) != nullptr; }

    // A known id is replaced; what is new to the player is marked.
    static void AddEquipment(const std::shared_ptr<QFEquipmentInstance>& equipment, int64_t user_id);
    static void RemoveEquipment(int64_t id);  // From the player's own.
};

}  // namespace gh
