#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "features/guild/GuildMissionManager.h"

namespace gh {

class ConditionInfoInstance;
struct GuildMissionInfo;

// One mission of the guild's present period: a block of its bingo board. Each member may complete it once; the client
// finds out when the player has, and the server counts for how many members that holds.
class MissionInfoInstance {
public:
    using MISSION_STATE = QFGuild::MISSION_STATE;

    const GuildMissionInfo* mission_info = nullptr;  // None before the server has told it.
    int32_t mission_unit_index = 0;                  // Its block, from 0.
    int32_t mission_done_count = 0, mission_goal_count = 0;
    MISSION_STATE mission_state = MISSION_STATE::NONE;
    int32_t mission_hide_state = 0;  // Not 0 for a hidden one.
    int32_t mission_join = 0;        // 1 once the player has completed it,
    int32_t mission_reward = 0;      // and 1 once the reward for that was taken.
    std::vector<std::shared_ptr<ConditionInfoInstance>> conditionList;

    // --- From the server

    void CreateMissionInfo(int32_t index, int32_t missionId, int32_t goal, int32_t done, int32_t hide);
    void SetMissionInfo(int32_t goal, int32_t done, int32_t hide);
    void SetUpdateState(int32_t joined, int32_t rewarded);

    // --- Its progress

    void DoMission(QFGuild::MISSION_TYPE type, const GuildMissionManager::ConditionValues& details);
    void ClearMission();
    // The progress of the other one, which from then on is that of both.
    void Copy(const MissionInfoInstance& other);

    // --- As the player sees it

    bool IsGone() const { return mission_state == MISSION_STATE::CLEAR || mission_state == MISSION_STATE::REWARDED; }
    QFGuild::MISSION_HIDE_STATE GetHideState() const;
    int32_t MissionGuildPoint() const;
    QFGuild::BINGO_BLOCK_TYPE BingonBlockType() const;
    std::string GetMissionProgress() const;
    std::string MissionInfoTitle() const;
    std::string MissionInfoSummary() const;
    std::string GetMissionBannerText() const;
};

}  // namespace gh
