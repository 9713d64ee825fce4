#pragma once

#include <cstdint>

namespace gh {

// One event of the server's fixed schedule. The questions are about the one event of a type that EventDB may hold.
class EventInstance {
public:
    enum class EventType : int32_t {
        NONE = 0,
        BOOSTER_GOLD = 1,
        BOOSTER_EXP = 2,
        SALE_EQUIPMENT_UNMOUNT = 3,
        SALE_JEWEL_UNMOUNT = 4,
        ACTION_POINT_NORMAL = 5,
        ACTION_POINT_SECRET = 6,
        ACTION_POINT_TOWER = 7,
        BONUS_MONSTER = 8,
        BOOSTER_EFARMING = 9,
        BOOSTER_JFARMING = 10,
        ENTRANCE_EXTRA_BATTLE_PET = 11,
        GACHA_PET = 12,
        EVENT_DUNGEON_GOLD = 14,
        EVENT_DUNGEON_POWERUP_STONE = 15,
        EVENT_DUNGEON_BLESS = 16,
    };

    EventType event_type = EventType::NONE;
    int64_t date_start = -1, date_end = -1;  // Its first and its last second.
    bool bFree = false;                      // What it applies to costs nothing.
    int32_t target = 0;  // Its amount: what is taken off a cost, a day's entries, or the multiplier of a booster.

    bool IsRunning() const;

    static const EventInstance* GetEvent(EventType type);  // May be none.
    static bool IsEventTime(EventType type);
    static int32_t GetRemaintTime(EventType type);  // Seconds to its end, also before it begins.
    // The cost under the running event of this type; without one, the cost as it is.
    static int32_t ApplyEvent(EventType type, int32_t cost);

    // --- The event dungeons
    static int32_t OpenableEventDungeonCount();        // Those that have begun or begin within a day.
    static int32_t RemainTimeAsSoonAsEarlyOpenable();  // Until the first begins; negative once it has.
};

}  // namespace gh
