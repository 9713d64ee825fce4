#pragma once

#include <cstdint>

namespace gh {

class JSONObject;
class JSONRef;

// The daily window in which the phone stays quiet. It may run over midnight.
struct PushDoNotDisturb {
    static constexpr int32_t kNeverChosen = 1;  // The start that the server gives until the player has chosen one.

    bool dnd_on = true;
    int32_t startTime = 0;  // Seconds after midnight on the server's clock.
    int32_t interval = 0;   // Its length in seconds.

    JSONObject GetData() const;
    void SetData(JSONRef block);  // None changes nothing.
};

}  // namespace gh
