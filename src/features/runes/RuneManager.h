#pragma once

#include <cstdint>

#include "features/items/GearStore.h"

namespace gh {

class QFRuneInstance;

// The runes of the player and of others.
class RuneManager : public GearStore<QFRuneInstance> {
public:
    static InstanceDic<QFRuneInstance>* GetRuneDic(int64_t user_id) { return DicOf(user_id); }
    static int32_t RuneCount(int64_t user_id) { return CountOf(user_id); }
    static Shared GetRune(int64_t id, int64_t user_id) { return Find(id, user_id); }
    static void AddRune(const Shared& rune, int64_t user_id) { Put(rune, user_id); }
    static void SetRune(const Shared& rune, int64_t user_id) { Put(rune, user_id); }
    static void RemoveRune(int64_t id) { Remove(id); }
};

}  // namespace gh
