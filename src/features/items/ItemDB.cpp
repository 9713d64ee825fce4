#include "features/items/ItemDB.h"

#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"

namespace gh {

ItemDB::ItemDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateItemDB)});                                     // Base
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_Mount(values); }});         // Mount
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_ChangeStatus(values); }});  // ChangeStatus
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_SlotExpand(values); }});    // SlotExpand
}

void ItemDB::Init() {
    AbstractDB::Init();
    saveRoutine.Stop();  // It would write empty lists.
    newItemList.clear();
    bNeedSave = false;
    equipmentInstanceDic.Clear();
    jewelInstanceDic.Clear();
    runeInstanceDic.Clear();
    cardInstanceDic.Clear();
}

bool ItemDB::Holds(const QFElementSO& item) const {
    const auto isIn = [&item](const auto& store) { return store.Find(item.id, item.user_id).get() == &item; };
    return isIn(equipmentInstanceDic) || isIn(jewelInstanceDic) || isIn(runeInstanceDic) || isIn(cardInstanceDic);
}

bool ItemDB::IsNewExist(const QFElementSO& item) const {
    return newItemList.contains(&item);
}

void ItemDB::AddNewItem(const std::shared_ptr<QFElementSO>& item, bool needSave) {
    MarkAsNew(item);
    if (needSave) bNeedSave = true;
    Save_NewItemRoutine();
}

void ItemDB::MarkAsNew(const std::shared_ptr<QFElementSO>& item) {
    if (item) newItemList.try_emplace(item.get(), item);
}

void ItemDB::RemoveNewItem(const QFElementSO& item, bool needSave) {
    newItemList.erase(&item);
    if (needSave) bNeedSave = true;
}

void ItemDB::NotifyViewObserver_Mount(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateItemDB_MountItem, ValueAt<bool>(values, 0), ValueAt<QFElementSO*>(values, 1));
}

void ItemDB::NotifyViewObserver_ChangeStatus(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateItemDB_ChangeStatus, ValueAt<QFElementSO*>(values, 0));
}

void ItemDB::NotifyViewObserver_SlotExpand(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateItemDB_SlotExpand, ValueAt<QFGoodsType::Type>(values, 0));
}

}  // namespace gh
