#include "features/arena/ArenaInfo.h"

#include "net/QFNetwork.h"

namespace gh {

bool ArenaInfo::ArenaEvent::IsCurrentEvent() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return rule_event_start_time <= now && now <= rule_event_end_time;
}

void ArenaInfo::InitLimitRule() {
    *this = {.arena_refresh_list_expire_time = arena_refresh_list_expire_time};
}

void ArenaInfo::SetCurrentEvent() {
    for (const auto& entry : ArenaEventDic) {
        const ArenaEvent& event = entry.Value;
        if (!event.IsCurrentEvent()) continue;
        current_event_type = event.event_type;
        current_rule_event_start_time = event.rule_event_start_time;
        current_rule_event_end_time = event.rule_event_end_time;
        currentLimitGodCount = event.limitGodCount;
        currentBanUnitList = event.banUnitList;
        currentQualityLimitList = event.qualityLimitList;
        return;
    }
}

}  // namespace gh
