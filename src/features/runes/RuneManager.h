#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"

namespace gh {

class QFRuneInstance;

// Finds, adds and removes the runes in ItemDB. Look-ups also take kAnyOwner.
class RuneManager {
public:
    static InstanceDic<QFRuneInstance>* GetRuneDic(int64_t user_id);  // None for an id that is no user's.
    static std::shared_ptr<QFRuneInstance> GetRune(int64_t id, int64_t user_id);
    static bool IsExist(int64_t id, int64_t user_id) { return GetRune(id, user_id) != nullptr; }

    // A known id is replaced; what is new to the player is marked.
    static void AddRune(const std::shared_ptr<QFRuneInstance>& rune, int64_t user_id);
    static void RemoveRune(int64_t id);  // From the player's own.
};

}  // namespace gh
