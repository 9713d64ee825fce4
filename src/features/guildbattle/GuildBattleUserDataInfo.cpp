/*
 * Limits what is shown to once a day by storing when the day's settlement ends and comparing that
 * with the server clock.
 */
#include "features/guildbattle/GuildBattleUserDataInfo.h"

#include "features/guild/GuildDataManager.h"
#include "net/QFNetwork.h"
#include "player/UserDataManager.h"

namespace gh {

bool GuildBattleUserDataInfo::IsOver(int64_t time) {
    return time < QFNetwork::EstimatedCurrentServerTime();
}

void GuildBattleUserDataInfo::NoteToday(int64_t& time) {
    time = GuildDataManager::guildBattleInfo().guild_battle_time.guild_battle_daily_account_finish;
    UserDataManager::Save();
}

bool GuildBattleUserDataInfo::IsOpenMap(int32_t area) {
    // With area 1 noted today, area 2 returns true until SaveOpenMap(2) is called, as it is not
    // noted here.
    if (area != 0 && openMapType < area && openMapTime > 0 && !IsOver(openMapTime)) return true;
    SaveOpenMap(area);
    return false;
}

void GuildBattleUserDataInfo::SaveOpenMap(int32_t area) {
    openMapType = area;
    NoteToday(openMapTime);
}

}  // namespace gh
