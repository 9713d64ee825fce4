#include "features/guild/MissionState.h"

namespace gh {

void MissionState::SaveMissionState(const GuildMissions& missions, int64_t periodEnd) {
    for (size_t i = 0; i < missions.size(); ++i) mission_info_list[i].Copy(missions[i]);
    periodEnd_ = periodEnd;
    isInit = true;
}

void MissionState::SetMissionState(GuildMissions& missions, int64_t periodEnd) {
    if (periodEnd_ < periodEnd) Init();  // These are new missions.
    if (!isInit) return;
    for (size_t i = 0; i < missions.size(); ++i) {
        MissionInfoInstance& mission = missions[i];
        const MissionInfoInstance& stored = mission_info_list[i];
        if (!mission.mission_info || mission.mission_info != stored.mission_info || mission.IsGone()) continue;
        mission.Copy(stored);
        // The server has not counted that report, so it is told once more.
        if (mission.mission_state == QFGuild::MISSION_STATE::SEND)
            mission.mission_state = QFGuild::MISSION_STATE::COMPLETED;
    }
}

}  // namespace gh
