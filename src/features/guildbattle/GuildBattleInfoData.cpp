/*
 * Reads one guild's match of the day from a named block of a reply over the values already held,
 * and passes its league on to the player's guild.
 */
#include "features/guildbattle/GuildBattleInfoData.h"

#include "features/guild/GuildDataManager.h"

namespace gh {

// The entry time and the group number outlive the reset.
void GuildBattleInfoData::Init() {
    *this = {.date_battle_join_time_entry = date_battle_join_time_entry, .group_no = group_no};
}

void GuildBattleInfoData::SetJsonToData(JSONRef json, std::string_view fieldName) {
    const JSONRef record = json[fieldName];
    ReadJSON(record, *this);
    // The block lists the enemies, of whom only the number is kept.
    if (const JSONRef enemies = record["group_enemy_offence"]; !enemies.IsNull()) group_offence_count = enemies.Count();
    if (const JSONRef enemies = record["group_defence_count"]; !enemies.IsNull()) group_defence_count = enemies.Count();
    if (record.HasField("league")) GuildDataManager::myGuildInfo().guildInfo.league = league;
}

}  // namespace gh
