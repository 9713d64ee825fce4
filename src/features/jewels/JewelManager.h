#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"

namespace gh {

class QFJewelInstance;

// Finds, adds and removes the jewels in ItemDB. Look-ups also take kAnyOwner.
class JewelManager {
public:
    static InstanceDic<QFJewelInstance>* GetJewelDic(int64_t user_id);  // None for an id that is no user's.
    static std::shared_ptr<QFJewelInstance> GetJewel(int64_t id, int64_t user_id);
    static bool IsExist(int64_t id, int64_t user_id) { return GetJewel(id, user_id) != nullptr; }

    // A known id is replaced; what is new to the player is marked.
    static void AddJewel(const std::shared_ptr<QFJewelInstance>& jewel, int64_t user_id);
    static void RemoveJewel(int64_t id);  // From the player's own.
};

}  // namespace gh
