#pragma once

#include <map>
#include <memory>

#include "data/AbstractDB.h"
#include "data/InstancesByOwner.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Routine.h"

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFRuneInstance;

// The equipment, jewels, runes and cards of the player and of others.
class ItemDB : public AbstractDB {
public:
    enum class SubDB { Base, Mount, ChangeStatus, SlotExpand, Max };

    static ItemDB& Instance() { return PerRun<ItemDB>(); }

    ItemDB();
    void Init() override;

    // The manager of each kind works on these.
    InstancesByOwner<QFEquipmentInstance> equipmentInstanceDic;
    InstancesByOwner<QFJewelInstance> jewelInstanceDic;
    InstancesByOwner<QFRuneInstance> runeInstanceDic;
    InstancesByOwner<QFCardInstance> cardInstanceDic;

    bool Holds(const QFElementSO& item) const;  // False for what has been sold or used up.

    // --- The marks of what the player has not looked at yet

    bool IsNewExist(const QFElementSO& item) const;
    void AddNewItem(const std::shared_ptr<QFElementSO>& item, bool needSave);
    void RemoveNewItem(const QFElementSO& item, bool needSave);  // The file learns of it at the next save.

    // Those of equipment and runes outlast the run, in a file (ItemDBFile.cpp).
    void Save_NewItemRoutine();   // If they have changed. All requests of one frame are one save, in the next.
    void Load_NewItemSaveFile();  // Only adds marks.

private:
    void NotifyViewObserver_Mount(NoticeValues values);         // {whether it was put on, &item}
    void NotifyViewObserver_ChangeStatus(NoticeValues values);  // {&item}
    void NotifyViewObserver_SlotExpand(NoticeValues values);    // {goods type}

    void MarkAsNew(const std::shared_ptr<QFElementSO>& item);
    Routine Save_NewItemSaveFile();

    std::map<const QFElementSO*, std::shared_ptr<QFElementSO>> newItemList;
    bool bNeedSave = false;
    RoutineHandle saveRoutine;
};

}  // namespace gh
