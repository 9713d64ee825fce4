#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>

#include "data/schema/GuildBattleRows.h"
#include "features/guild/GuildMember.h"

namespace gh {

// One base on a guild battle's map.
class GuildBattleBaseData {
public:
    const GuildBattleUniStageInfo* stageInfo = nullptr;
    std::shared_ptr<GuildMember> member;  // Who defends it, or none.
    int32_t battle_index = 0;
    int32_t occupy_count = 0;  // The points that attacks have taken from it.

    int32_t GetLife() const { return stageInfo ? std::max(stageInfo->defence_count - occupy_count, 0) : 0; }
};

}  // namespace gh
