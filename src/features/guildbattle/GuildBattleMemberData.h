#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "features/guildbattle/GuildBattleInfoData.h"

namespace gh {

// The player's own part in the running guild battle.
class GuildBattleMemberData {
public:
    int32_t offence_count = 0;                         // The attacks that are left; negative outside a battle.
    std::vector<int32_t> offence_index_list;           // The bases that the player has attacked today.
    QFGuild::GUILD_BATTLE_REGIST battle_join_check{};  // The defence is complete. Nobody attacks without one.
    QFGuild::GUILD_BATTLE_ENTRY battle_join_entry{};

    bool IsAttacked(int32_t battleIndex) const;
    void SetJsonToData(JSONRef json, std::string_view fieldName);  // Without the block, no base counts as attacked.

    void Fields(auto&& f) {
        f("offence_count", offence_count), f("offence_index_list", offence_index_list);
        f("battle_join_check", battle_join_check), f("battle_join_entry", battle_join_entry);
    }
};

}  // namespace gh
