/*
 * Keeps the player's own part in the battle and mirrors the state of the defence into the player's
 * entry in the guild's member list.
 */
#include "features/guildbattle/GuildBattleMemberData.h"

#include <algorithm>

#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "player/UserStat.h"

namespace gh {

bool GuildBattleMemberData::IsAttacked(int32_t battleIndex) const {
    return std::ranges::count(offence_index_list, battleIndex) > 0;
}

void GuildBattleMemberData::SetJsonToData(JSONRef json, std::string_view fieldName) {
    offence_index_list.clear();
    const JSONRef record = json[fieldName];
    ReadJSON(record, *this);
    GuildMember* self = GuildDataManager::myGuildInfo().GetMemberInfoByUserId(UserStat::MyStat().Userid);
    // The player may be missing from the member list, and a reply without the field must not
    // overwrite the entry.
    if (self && record.HasField("battle_join_check"))
        self->guild_battle_party_ok = static_cast<int32_t>(battle_join_check);
}

}  // namespace gh
