#pragma once

#include <cstdint>

#include "features/items/GearStore.h"

namespace gh {

class QFJewelInstance;

// The jewels of the player and of others.
class JewelManager : public GearStore<QFJewelInstance> {
public:
    static InstanceDic<QFJewelInstance>* GetJewelDic(int64_t user_id) { return DicOf(user_id); }
    static int32_t JewelCount(int64_t user_id) { return CountOf(user_id); }
    static Shared GetJewel(int64_t id, int64_t user_id) { return Find(id, user_id); }
    static void AddJewel(const Shared& jewel, int64_t user_id) { Put(jewel, user_id); }
    static void SetJewel(const Shared& jewel, int64_t user_id) { Put(jewel, user_id); }
    static void RemoveJewel(int64_t id) { Remove(id); }
};

}  // namespace gh
