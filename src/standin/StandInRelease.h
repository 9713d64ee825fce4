#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace gh {

// What the stand-in game server announces before the login. A record of StandInState; until it is filled, the sample
// replies stand.
struct StandInRelease {
    int32_t staticDataVersion = 0;
    std::string staticDataAddress;
    std::function<std::string()> contentAddress;  // Of the content as it is when a client asks.
    bool offersServers = false;  // The player chooses one at the first start, and may change it in the options.
};

}  // namespace gh
