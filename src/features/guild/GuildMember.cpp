/*
 * Reads a guild member from JSON and tells which mission completions still count.
 */
#include "features/guild/GuildMember.h"

#include "features/arena/CommonArenaServerManager.h"

namespace gh {

const GuildMemberMissionUnit* GuildMember::GetMissionUnitInfo(int32_t missionNumber) const {
    const auto found = mission_unit.find(missionNumber);
    if (found == mission_unit.end()) return nullptr;
    const GuildMemberMissionUnit& unit = found->second;
    // A completion dated before the entry into the guild is left out; one at the same second
    // counts.
    return unit.joined == 1 && unit.join_over == 0 && unit.join_time >= join_time ? &unit : nullptr;
}

void GuildMember::SetJsonToData(JSONRef json, int32_t serverId) {
    SetByJSON(json);
    server_id = serverId;
    ReadJSON(json, *this);
    // Neither rank nor grade is known, so the arena's figures are requested separately.
    if (rankerInfo.rank == 0 && rankerInfo.grade == RankerInfo::ArenaGrade::None)
        CommonArenaServerManager::AddRequestRankerInfoToCommonServer(*this);
}

}  // namespace gh
