#pragma once

#include <algorithm>
#include <vector>

#include "features/guildbattle/GuildBattleBaseData.h"

namespace gh {

// The bases of one guild.
class GuildBattleBaseListData {
public:
    std::vector<GuildBattleBaseData> baseList;

    const GuildBattleBaseData* GetBaseData(int32_t battleIndex) const {
        const auto base = std::ranges::find(baseList, battleIndex, &GuildBattleBaseData::battle_index);
        return base == baseList.end() ? nullptr : &*base;
    }
    bool IsDefenceUserByUserId(int64_t userId) const {
        return std::ranges::any_of(baseList, [userId](const GuildBattleBaseData& base) {
            return base.member && base.member->userid == userId;
        });
    }
};

}  // namespace gh
