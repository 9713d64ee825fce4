#pragma once

#include <cstdint>

namespace gh {

// The player's explorations and their parties.
class ExploreSet {
public:
    int32_t explore_server_count = 0;  // How many explorations the server knows of.
};

}  // namespace gh
