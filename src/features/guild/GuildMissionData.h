#pragma once

#include <cstdint>
#include "engine/base/Pending.h"

namespace gh {

// The guild's missions of one period.
class GuildMissionData {
public:
    void SetMissionDone() { Pending("GuildMissionData::SetMissionDone"); }
    int32_t missionRemainTime() const {
        Pending("GuildMissionData::missionRemainTime");
        return 0;
    }
};

}  // namespace gh
