#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// The equipment, jewels, runes and cards of the player and of others.
class ItemDB : public AbstractDB {
public:
    enum class SubDB { Base, Mount, ChangeStatus, SlotExpand, Max };

    static ItemDB& Instance() { return PerRun<ItemDB>(); }

    ItemDB();

private:
    void NotifyViewObserver_Mount(NoticeValues values);         // {whether it was put on, &item}
    void NotifyViewObserver_ChangeStatus(NoticeValues values);  // {&item}
    void NotifyViewObserver_SlotExpand(NoticeValues values);    // {goods type}
};

}  // namespace gh
