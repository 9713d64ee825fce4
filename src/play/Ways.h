#pragma once

#include <string_view>

namespace gh::Walk {

// Does by touch what a player does on the usual way to "title", "village" or "result". Any dialog that does not belong
// to that way means that something is wrong, and raises a BlockedError.
void GoTo(std::string_view goal);
void GoToBattle();  // On the way to the result: the first wave begins, played automatically.

}  // namespace gh::Walk
