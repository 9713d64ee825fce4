#pragma once

#include <array>
#include <cstdint>

#include "features/guild/MissionInfoInstance.h"

namespace gh {

using GuildMissions = std::array<MissionInfoInstance, GuildMissionManager::mission_count>;

// What the player has done for the missions since the server last heard of it. The tracker stores it after every deed,
// and it outlives a refresh of the guild, for the server's reply does not know it.
class MissionState {
public:
    void Init() { *this = {}; }
    void SaveMissionState(const GuildMissions& missions, int64_t periodEnd);
    void SetMissionState(GuildMissions& missions, int64_t periodEnd);

private:
    bool isInit = false;
    int64_t periodEnd_ = 0;
    GuildMissions mission_info_list;
};

}  // namespace gh
