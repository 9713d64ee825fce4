#include "features/cards/CardManager.h"

#include "features/cards/QFCardInstance.h"
#include "features/items/ItemDB.h"
#include "player/UserStat.h"

namespace gh {

InstanceDic<QFCardInstance>* CardManager::GetCardDic(int64_t user_id) {
    return ItemDB::Instance().cardInstanceDic.Of(user_id);
}

std::shared_ptr<QFCardInstance> CardManager::GetCard(int64_t id, int64_t user_id) {
    return ItemDB::Instance().cardInstanceDic.Find(id, user_id);
}

void CardManager::AddCard(const std::shared_ptr<QFCardInstance>& card, int64_t user_id) {
    ItemDB& items = ItemDB::Instance();
    if (items.cardInstanceDic.Put(card, user_id) && user_id == UserStat::MyStat().Userid) items.AddNewItem(card, true);
}

void CardManager::RemoveCard(int64_t id) {
    ItemDB::Instance().cardInstanceDic.Remove(id, UserStat::MyStat().Userid);
}

}  // namespace gh
