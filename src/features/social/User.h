#pragma once

#include <cstdint>

namespace gh {

// Another player, as lists, rankings and the chat show that player.
class User {
public:
    int64_t userid = 0;
};

}  // namespace gh
