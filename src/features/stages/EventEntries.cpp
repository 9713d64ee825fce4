#include "features/stages/EventEntries.h"

#include "battle/setup/BattleInfo.h"
#include "features/stages/DungeonDB.h"

namespace gh {

std::optional<EventEntries> EventEntries::Current() {
    using enum BattleInfo::EventDungeonType;
    const DungeonDB& today = DungeonDB::Instance();
    switch (BattleInfo::CurrentEventDungeonType) {
        case Gold: return EventEntries{today.goldDungeonEnterableCount(), today.goldDungeonLimitCount};
        case PowerupStone: return EventEntries{today.powerupDungeonEnterableCount(), today.powerupDungeonLimitCount};
        case BlessedUnit: return EventEntries{today.blessedDungeonEnterableCount(), today.blessedDungeonLimitCount};
        default: return std::nullopt;
    }
}

bool EventEntries::AreLeft() {
    return Current().value_or(EventEntries{}).left > 0;
}

}  // namespace gh
