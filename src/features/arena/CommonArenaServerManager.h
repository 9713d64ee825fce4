#pragma once

#include "engine/base/Pending.h"

namespace gh {

class User;

// Gathers questions for the server that ranks the players of all game servers.
class CommonArenaServerManager {
public:
    static void AddRequestRankerInfoToCommonServer(const User& user) {
        Pending("CommonArenaServerManager::AddRequestRankerInfoToCommonServer", &user);
    }
    static void UpdateSendRoutine() { Pending("CommonArenaServerManager::UpdateSendRoutine"); }
};

}  // namespace gh
