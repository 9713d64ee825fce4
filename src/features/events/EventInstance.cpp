#include "features/events/EventInstance.h"

#include <algorithm>
#include <limits>

#include "engine/text/DateTime.h"
#include "features/events/EventDB.h"
#include "net/QFNetwork.h"

namespace gh {

namespace {

bool IsEventDungeon(const EventInstance& event) {
    using enum EventInstance::EventType;
    return event.event_type >= EVENT_DUNGEON_GOLD && event.event_type <= EVENT_DUNGEON_BLESS;
}

}  // namespace

bool EventInstance::IsRunning() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return date_start <= now && now <= date_end;
}

const EventInstance* EventInstance::GetEvent(EventType type) {
    return EventDB::Instance().eventDic.Find(type);
}

bool EventInstance::IsEventTime(EventType type) {
    const EventInstance* event = GetEvent(type);
    return event && event->IsRunning();
}

int32_t EventInstance::GetRemaintTime(EventType type) {
    const EventInstance* event = GetEvent(type);
    if (!event) return 0;
    const int64_t left = event->date_end - QFNetwork::EstimatedCurrentServerTime();
    return static_cast<int32_t>(std::clamp<int64_t>(left, 0, std::numeric_limits<int32_t>::max()));
}

int32_t EventInstance::ApplyEvent(EventType type, int32_t cost) {
    const EventInstance* event = GetEvent(type);
    if (!event || !event->IsRunning()) return cost;
    if (event->bFree) return 0;
    const int64_t whole = cost, target = event->target;
    const auto price = [](int64_t reduced) {
        return static_cast<int32_t>(std::clamp<int64_t>(reduced, 0, std::numeric_limits<int32_t>::max()));
    };
    switch (type) {
        using enum EventType;
        case ACTION_POINT_NORMAL:
        case ACTION_POINT_SECRET:
        case ACTION_POINT_TOWER: return price(whole - target);
        case SALE_EQUIPMENT_UNMOUNT:
        case SALE_JEWEL_UNMOUNT: return price(whole - whole * target / 100);
        default: return 0;
    }
}

int32_t EventInstance::OpenableEventDungeonCount() {
    const int64_t tomorrow = QFNetwork::EstimatedCurrentServerTime() + DateTime::kSecondsPerDay;
    int32_t count = 0;
    for (const auto& [type, event] : EventDB::Instance().eventDic)
        count += IsEventDungeon(event) && event.date_start < tomorrow;
    return count;
}

int32_t EventInstance::RemainTimeAsSoonAsEarlyOpenable() {
    using Limits = std::numeric_limits<int32_t>;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    int64_t least = Limits::max();
    for (const auto& [type, event] : EventDB::Instance().eventDic) {
        if (IsEventDungeon(event)) least = std::min(least, event.date_start - now);
    }
    return static_cast<int32_t>(std::max<int64_t>(least, Limits::min()));
}

}  // namespace gh
