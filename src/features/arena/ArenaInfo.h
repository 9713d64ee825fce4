#pragma once

#include <cstdint>
#include <vector>

#include "core/QFDictionary.h"

namespace gh {

// The arena's rule events: limits on parties that the server sets for a time.
struct ArenaInfo {
    enum class RuleEventType { None = 0, GodUnitLimit = 1, BanUnit = 2, QualityLimit = 3, Not_Implement = 4 };

    struct ArenaEvent {
        int32_t event_id = 0;
        RuleEventType event_type = RuleEventType::None;
        std::vector<int32_t> banUnitList;
        std::vector<int32_t> qualityLimitList;
        int64_t rule_event_start_time = 0;
        int64_t rule_event_end_time = 0;
        int32_t limitGodCount = 1;
        int32_t banUnitCount = 0;
        int32_t qualityLimitCount = 0;

        bool IsCurrentEvent() const;
    };

    int32_t registeredEventCount = 0;
    int64_t arena_refresh_list_expire_time = 0;
    QFDictionary<int32_t, ArenaEvent> ArenaEventDic;

    // The event that was running when the list arrived.
    RuleEventType current_event_type = RuleEventType::None;
    int64_t current_rule_event_start_time = 0;
    int64_t current_rule_event_end_time = 0;
    int32_t currentLimitGodCount = 1;
    std::vector<int32_t> currentBanUnitList;
    std::vector<int32_t> currentQualityLimitList;

    bool IsRuleEventTime() const;
    bool IsInForce(RuleEventType rule) const { return current_event_type == rule && IsRuleEventTime(); }
    int32_t LimitGodUnitCount() const;  // Of an arena party: the event's, or else the table's.

    void InitLimitRule();    // Forgets all events and limits.
    void SetCurrentEvent();  // The first event that runs now becomes the rule.

    // Whether the player's level has unlocked it.
    static bool IsArenaOpen();
    static bool IsArenaPlayable();
};

}  // namespace gh
