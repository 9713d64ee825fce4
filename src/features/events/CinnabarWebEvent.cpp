#include "features/events/CinnabarWebEvent.h"

#include "engine/base/PerRun.h"

namespace gh {
namespace {

const ResetAtRunEnd resetCinnabarWebEvent(CinnabarWebEvent::event_data);

}  // namespace

CinnabarWebEvent::Events CinnabarWebEvent::GetEventData(int32_t pageType) {
    Events events;
    for (const auto& event : event_data) {
        if (event->is_direct && event->is_on && (pageType == kAllPages || event->page_type == pageType))
            events.push_back(event);
    }
    return events;
}

void CinnabarWebEvent::SetUrl(int32_t pageType, std::string_view url) {
    if (const Events events = GetEventData(pageType); !events.empty()) events.front()->cinnabar_url = url;
}

WebEventData* CinnabarWebEvent::QueryingEvent() {
    for (const auto& event : GetEventData(kAllPages)) {
        if (event->cinnabar_url.empty()) return event.get();
    }
    return nullptr;
}

}  // namespace gh
