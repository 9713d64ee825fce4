#include "features/runes/RuneManager.h"

#include "features/items/ItemDB.h"
#include "features/runes/QFRuneInstance.h"
#include "player/UserStat.h"

namespace gh {

InstanceDic<QFRuneInstance>* RuneManager::GetRuneDic(int64_t user_id) {
    return ItemDB::Instance().runeInstanceDic.Of(user_id);
}

std::shared_ptr<QFRuneInstance> RuneManager::GetRune(int64_t id, int64_t user_id) {
    return ItemDB::Instance().runeInstanceDic.Find(id, user_id);
}

void RuneManager::AddRune(const std::shared_ptr<QFRuneInstance>& rune, int64_t user_id) {
    ItemDB& items = ItemDB::Instance();
    if (items.runeInstanceDic.Put(rune, user_id) && user_id == UserStat::MyStat().Userid) items.AddNewItem(rune, true);
}

void RuneManager::RemoveRune(int64_t id) {
    ItemDB::Instance().runeInstanceDic.Remove(id, UserStat::MyStat().Userid);
}

}  // namespace gh
