#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONRecord.h"

namespace gh {

// An event of the publisher's that takes place on a web page.
struct WebEventData {
    int32_t id = 0;
    bool is_on = false;
    bool is_direct = false;                // It has the village's icon.
    int64_t start_time = 0, end_time = 0;  // On the server's clock.
    bool reward_state = false;             // It has something new for the player.
    std::string cinnabar_url;              // Empty until the promotion module has told it.
    int32_t page_type = 0;                 // The promotion module's show type of its page.

    bool IsProgressing() const;

    void Fields(auto&& f) {
        f("id", id), f("web_event_id", page_type), f("date_start", AsDate(start_time));
        f("date_end", AsDate(end_time)), f("event_state", AsFlag(is_on)), f("new_state", reward_state);
        f("is_direct", AsFlag(is_direct));
    }
};

}  // namespace gh
