#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "standin/StandInGameServer.h"

namespace gh {

// Sees whether the screen names what a deed costs and brings:
//     PurseWatch purse(server);
//     for (...) Walk::Take(touch), purse.Read();
//     EXPECT_EQ(purse.TakeUntold(), "");
class PurseWatch {
public:
    explicit PurseWatch(StandInGameServer& server) : server_(server), owned_(Look()) { Read(); }

    void Read();  // What the screen says now.
    // The changes since the last call whose amounts nobody could read in the meantime.
    std::string TakeUntold();

private:
    using Amounts = std::map<std::string, int64_t>;
    Amounts Look() const;

    StandInGameServer& server_;
    Amounts owned_;
    std::string read_;
};

}  // namespace gh
