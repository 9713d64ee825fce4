#pragma once

#include <functional>

// How a walk lets time pass. A server that answers promptly answers within the frame, so the same steps always take
// the same frames.
namespace gh::Walk {

// In seconds of the game's clock. More than any time limit of the game, so that its own dialog comes first.
constexpr double kPatience = 120;

// Answers whether the condition came to hold within so many seconds. It is asked once a frame.
bool RunUntil(double seconds, const std::function<bool()>& holds);
void RunFor(double seconds);

// Whether requests wait or are under way, and no dialog holds them.
bool IsAskingServer();

// Lets the game run until it waits for the player.
void Settle();

}  // namespace gh::Walk
