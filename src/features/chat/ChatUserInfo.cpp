/*
 * Keeps the guild of a chat line's sender and compares the sender's id with this client's player
 * and block list.
 */
#include "features/chat/ChatUserInfo.h"

#include "features/social/BlockUserDataInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

void ChatUserInfo::SetGuild(const CommonChat::GuildUserData& guild) {
    guild_join_state = guild.join_state;
    guild_level = guild.guild_level;
    guild_name = guild.guild_name;
    guild_mark = guild.guild_mark;
    guild_league = guild.guild_league;
}

bool ChatUserInfo::IsPlayer() const {
    return userid == UserStat::MyStat().Userid;
}

// Without a current account there is no list to ask, so nobody counts as blocked.
bool ChatUserInfo::IsBlocked() const {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    return account && account->block_user_data_info->IsBlockUser(userid);
}

}  // namespace gh
