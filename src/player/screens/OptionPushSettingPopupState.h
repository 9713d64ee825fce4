#pragma once

#include <cstdint>

namespace gh {

// The screen on which the player switches notifications and chooses the quiet hours.
class OptionPushSettingPopupState {
public:
    // Seconds to add to a time of day on the device to get the server's, or the other way round.
    static int64_t GetDiffTime(bool clientToServer);
};

}  // namespace gh
