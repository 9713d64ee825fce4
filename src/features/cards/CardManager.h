#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"

namespace gh {

class QFCardInstance;

// Finds, adds and removes the cards in ItemDB. Look-ups also take kAnyOwner.
class CardManager {
public:
    static InstanceDic<QFCardInstance>* GetCardDic(int64_t user_id);  // None for an id that is no user's.
    static std::shared_ptr<QFCardInstance> GetCard(int64_t id, int64_t user_id);
    static bool IsExist(int64_t id, int64_t user_id) { return GetCard(id, user_id) != nullptr; }

    // A known id is replaced; what is new to the player is marked.
    static void AddCard(const std::shared_ptr<QFCardInstance>& card, int64_t user_id);
    static void RemoveCard(int64_t id);  // From the player's own.
};

}  // namespace gh
