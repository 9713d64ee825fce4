#include "features/items/ItemDB.h"

namespace gh {

ItemDB::ItemDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateItemDB)});                                     // Base
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_Mount(values); }});         // Mount
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_ChangeStatus(values); }});  // ChangeStatus
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_SlotExpand(values); }});    // SlotExpand
}

void ItemDB::NotifyViewObserver_Mount(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateItemDB_MountItem, ValueAt<bool>(values, 0), ElementAt(values, 1));
}

void ItemDB::NotifyViewObserver_ChangeStatus(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateItemDB_ChangeStatus, ElementAt(values, 0));
}

void ItemDB::NotifyViewObserver_SlotExpand(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateItemDB_SlotExpand, ValueAt<QFGoodsType::Type>(values, 0));
}

}  // namespace gh
