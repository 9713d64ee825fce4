#include "features/jewels/JewelManager.h"

#include "features/items/ItemDB.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/UserStat.h"

namespace gh {

InstanceDic<QFJewelInstance>* JewelManager::GetJewelDic(int64_t user_id) {
    return ItemDB::Instance().jewelInstanceDic.Of(user_id);
}

std::shared_ptr<QFJewelInstance> JewelManager::GetJewel(int64_t id, int64_t user_id) {
    return ItemDB::Instance().jewelInstanceDic.Find(id, user_id);
}

void JewelManager::AddJewel(const std::shared_ptr<QFJewelInstance>& jewel, int64_t user_id) {
    ItemDB& items = ItemDB::Instance();
    if (items.jewelInstanceDic.Put(jewel, user_id) && user_id == UserStat::MyStat().Userid)
        items.AddNewItem(jewel, false);
}

void JewelManager::RemoveJewel(int64_t id) {
    ItemDB::Instance().jewelInstanceDic.Remove(id, UserStat::MyStat().Userid);
}

}  // namespace gh
