#pragma once

#include <cstdint>
#include <string>

namespace gh {

// What the stand-in game server announces before the login. A record of StandInState; until it is filled, the sample
// replies stand.
struct StandInRelease {
    int32_t staticDataVersion = 0;
    std::string staticDataAddress, contentAddress;
    bool offersServers = false;  // The player chooses one at the first start, and may change it in the options.
};

}  // namespace gh
