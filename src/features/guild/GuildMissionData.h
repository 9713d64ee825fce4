#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The guild's missions of one period.
class GuildMissionData {
public:
    void SetMissionDone() { Pending("GuildMissionData::SetMissionDone"); }
};

}  // namespace gh
