#pragma once

#include "engine/base/PerRun.h"

namespace gh {

// Lets the caches of server data age. While the transport has nothing else to do, it asks again for what the server has
// refused, and fetches what the caches lack: one request at a time, in a fixed order. What is merely stale is fetched
// by the screen that shows it.
class GameDBManager {
public:
    static constexpr float DelayTime = 0.5f;  // The idle seconds before a request.

    // Whether the player can play these now. Their data is fetched only then.
    struct PlayableModes {
        bool arena = false;
        bool worldBoss = false;
    };

    static void Init();
    static void SetupManagerbyRSC();  // Takes its switch and the caches' periods from the static data.
    static void UpdateManager();      // Once for each tick of the game loop, in the village and in battle.
    static void UpdateTimer();
    static void SendDBPacket(PlayableModes playable);  // Asks for the first thing that is missing, if any.

private:
    static inline float sendDelayTimer = 0;
    static inline bool bUseManager = true;  // While off, only friend requests are fetched.
    static const ResetAtRunEnd reset_;
};

}  // namespace gh
