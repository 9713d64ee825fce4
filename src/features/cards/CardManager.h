#pragma once

#include <cstdint>

#include "features/items/GearStore.h"

namespace gh {

class QFCardInstance;

// The cards of the player and of others.
class CardManager : public GearStore<QFCardInstance> {
public:
    static InstanceDic<QFCardInstance>* GetCardDic(int64_t user_id) { return DicOf(user_id); }
    static int32_t CardCount(int64_t user_id) { return CountOf(user_id); }
    static Shared GetCard(int64_t id, int64_t user_id) { return Find(id, user_id); }
    static void AddCard(const Shared& card, int64_t user_id) { Put(card, user_id); }
    static void SetCard(const Shared& card, int64_t user_id) { Put(card, user_id); }
    static void RemoveCard(int64_t id) { Remove(id); }
};

}  // namespace gh
