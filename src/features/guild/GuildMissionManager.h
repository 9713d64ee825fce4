#pragma once

#include "engine/base/Pending.h"

namespace gh {

// Follows the player's progress in the guild missions.
class GuildMissionManager {
public:
    static void RequestCompletedMission() { Pending("GuildMissionManager::RequestCompletedMission"); }
    static void GuildNoticeChatBroadcast() { Pending("GuildMissionManager::GuildNoticeChatBroadcast"); }
    static void SetSendToCompleted() { Pending("GuildMissionManager::SetSendToCompleted"); }
};

}  // namespace gh
