#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "data/schema/ExploreRows.h"

namespace gh {

// Sends heroes out and brings them home. Each step shows at once in the state of its area, and is taken back when the
// server refuses it, also after the exploration screen has closed.
class Expeditions {
public:
    using Areas = std::vector<Explore*>;

    static Areas All();  // In their order.
    static Areas In(Explore::State state);

    static int32_t DefaultRemainTime(const Explore& area);  // How long it takes, with the player's artifact.
    static int32_t SecondsLeft(const Explore& area);
    static bool IsbHighReward(const Explore& area);  // What has just come is among the area's best.

    static void Start(Areas areas);  // Their heroes are told to the server first.
    static void Stop(Explore& area);
    // Each area then holds what has come, or has that state again after a refusal. `onDone` hears whether it was
    // claimed.
    static void Claim(Areas areas, Explore::State afterRefusal, std::function<void(bool isClaimed)> onDone);
    static void ClearReward(Explore& area);  // What has come was seen.
    static void NoteReturns();               // Of those whose time is over.

private:
    static void SendOut(const Areas& areas);
};

}  // namespace gh
