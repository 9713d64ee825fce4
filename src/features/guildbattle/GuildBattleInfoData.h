#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "net/ServerType.h"

namespace gh {

namespace QFGuild {

enum class GUILD_BATTLE_ENEMY_STATE : int32_t { NORMAL, DELETE, NO_MATCHED };
enum class GUILD_BATTLE_REGIST : int32_t { NOT_JOIN, JOIN };
using GUILD_BATTLE_ENTRY = GUILD_BATTLE_REGIST;

}  // namespace QFGuild

// A guild's match of the day: whom it attacks, and who attacks it.
class GuildBattleInfoData {
public:
    int32_t flag_count = 0;
    int64_t guild_id_offence = 0, guild_id_defence = 0;      // The guild that it attacks; its attacker.
    GS_SEVER_TYPE server_id_offence{}, server_id_defence{};  // Their servers.
    QFGuild::GUILD_BATTLE_ENEMY_STATE state_offence{}, state_defence{};
    int32_t group_offence_count = 0, group_defence_count = 0;  // How many they are in the whole week.
    QFGuild::GUILD_BATTLE_REGIST battle_join_check{};          // It is registered for the next day,
    QFGuild::GUILD_BATTLE_ENTRY battle_join_entry{};           // and takes part in this one,
    int64_t date_battle_join_time_entry = 0;                   // since then.
    int32_t league = 0, group_no = 0;
    std::vector<int64_t> next_defence_members;  // Who is to defend its bases tomorrow.

    void Init();
    // What the reply lacks stays. The league is also that of the player's guild, whichever guild this is.
    void SetJsonToData(JSONRef json, std::string_view fieldName);

    void Fields(auto&& f) {
        f("flag_count", flag_count), f("guild_id_offence", guild_id_offence), f("guild_id_defence", guild_id_defence);
        f("server_id_offence", server_id_offence), f("server_id_defence", server_id_defence);
        f("state_offence", state_offence), f("state_defence", state_defence);
        f("battle_join_check", battle_join_check), f("battle_join_entry", battle_join_entry);
        f("date_battle_join_time_entry", AsDate(date_battle_join_time_entry));
        f("league", league), f("group_no", group_no), f("next_defence_members", next_defence_members);
    }
};

}  // namespace gh
