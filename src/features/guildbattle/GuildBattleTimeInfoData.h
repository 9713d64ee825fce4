#pragma once

#include <string>

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The guild battle's schedule.
class GuildBattleTimeInfoData {
public:
    // Reads the times in the reply that also tells those of the leagues.
    void SetJsonToData(JSONRef json) { Pending("GuildBattleTimeInfoData::SetJsonToData", json); }
    bool IsWeeklyLock() const {
        Pending("GuildBattleTimeInfoData::IsWeeklyLock");
        return false;
    }
    std::string BattleFinishRemainTime() const {
        Pending("GuildBattleTimeInfoData::BattleFinishRemainTime");
        return {};
    }
    std::string BattleWeeklyCalculateTime() const {
        Pending("GuildBattleTimeInfoData::BattleWeeklyCalculateTime");
        return {};
    }
    std::string BattleAutoRemainTime() const {
        Pending("GuildBattleTimeInfoData::BattleAutoRemainTime");
        return {};
    }
};

}  // namespace gh
