/*
 * Gives a guild mission's level, or 0 for an unknown mission.
 */
#include "data/schema/GuildRows.h"

namespace gh {

int32_t GuildMissionLevelProtocol::GetMissionLevel(int32_t mission_id) const {
    const int32_t* level = dic.Find(mission_id);
    return level ? *level : 0;
}

}  // namespace gh
