#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "features/events/WebEventData.h"

namespace gh {

class CinnabarWebEventIcon;
class JSONRef;

// The publisher's web events.
class CinnabarWebEvent {
public:
    using Events = std::vector<std::shared_ptr<WebEventData>>;

    static constexpr int32_t kAllPages = 0;

    static inline Events event_data;

    static void SetByJson(JSONRef list);  // In place of all others, and without their pages' addresses.
    static bool IsExistNewEvent();        // One that is on has something new for the player.

    // These know only the direct events that are on.
    static Events GetEventData(int32_t pageType);
    static void SetUrl(int32_t pageType, std::string_view url);  // For the first of that page.
    static WebEventData* QueryingEvent();                        // The first without an address, or none.

    static CinnabarWebEventIcon* EventIcon();  // None outside the village.
};

}  // namespace gh
