#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "standin/StandInServers.h"
#include "support/DiskCopy.h"

namespace gh {

// The client is killed at this moment: whatever it and its servers have written to the disk later never was.
class Kill {
public:
    explicit Kill(StandInServers& servers);

    void PutBack() const { disk_.PutBack(); }  // While the client is off.
    // What the player owns now and did not own then, or the other way round; empty when the next start has changed
    // nothing. Goods that come back by themselves don't count.
    std::string Changes(StandInServers& servers) const;

private:
    struct Owner {
        int64_t id = 0;
        std::map<std::string, int64_t> belongings;
    };
    static Owner Look(StandInServers& servers);

    const DiskCopy disk_;
    const Owner owner_;
};

}  // namespace gh
