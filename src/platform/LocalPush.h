#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/PushManager.h"

namespace gh {

// A notification that the phone is to show later.
struct LocalPush {
    std::string title, text;
    int64_t after = 0;  // Seconds from now.

    // From the player's state and the static data. None when nothing is due, when the player's language has no text for
    // it, or when it would arrive in the quiet hours.
    static std::optional<LocalPush> For(PushManager::PUSH_TYPE type, int32_t forcedPushAfter);
};

}  // namespace gh
