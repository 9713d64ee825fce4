#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Pending.h"
#include "features/guild/GuildMissionTypes.h"

namespace gh {

class QFElementSO;

// Follows the player's progress in the guild missions.
class GuildMissionManager {
public:
    struct ConditionValue {};  // One detail of a deed.
    using ConditionValues = std::vector<ConditionValue>;

    static void CreateConditionValue(QFGuild::CONDITION_CATEGORY category, QFElementSO& data, ConditionValues& list) {
        Pending("GuildMissionManager::CreateConditionValue", category, data, list);
    }
    static void CreateConditionValue(QFGuild::CONDITION_TYPE type, int32_t data, ConditionValues& list) {
        Pending("GuildMissionManager::CreateConditionValue", type, data, list);
    }
    static void CheckMission(QFGuild::MISSION_TYPE type, ConditionValues& list) {
        Pending("GuildMissionManager::CheckMission", type, list);
    }

    static void RequestCompletedMission() { Pending("GuildMissionManager::RequestCompletedMission"); }
    static void GuildNoticeChatBroadcast() { Pending("GuildMissionManager::GuildNoticeChatBroadcast"); }
    static void SetSendToCompleted() { Pending("GuildMissionManager::SetSendToCompleted"); }
};

}  // namespace gh
