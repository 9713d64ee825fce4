#pragma once

#include <string>
#include <string_view>

#include "engine/base/Error.h"

// Playing by words instead of by touch: "tap Options", "type Wanderer", "picture options.png". A walk steps the frames
// itself, as fast as the machine and the servers allow; what only waits for the clock takes no real time.
namespace gh::Walk {

// The step could not be taken; the message tells why, for a person.
class BlockedError : public Error {
public:
    using Error::Error;
};

// Takes one step, and lets the game run until it waits for the player again.
void Take(std::string_view step);

std::string Help();

}  // namespace gh::Walk
