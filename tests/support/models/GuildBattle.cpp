/*
 * Tells the guild battle as a member sees it: the player's own attacks and defence, the next
 * defenders, and the bases of both sides. Without a guild the model is empty. The own side comes
 * from guildBattleMyInfo, the opponent's from guildBattleInfo, and TellBases gives both the same
 * form.
 */
#include "data/schema/GuildBattleRows.h"
#include "features/guild/GuildDataManager.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// Bases are keyed by battle index, not by defender, so a change of defender shows as a changed
// field within the same base.
JSONObject TellBases(const GuildBattleBaseListData& bases) {
    auto told = JSONObject::Object();
    for (const GuildBattleBaseData& base : bases.baseList) {
        told.AddField(std::to_string(base.battle_index), JSONObject::Object({{"defender", base.defence_userId},
                                                                             {"seen", base.occupy_state},
                                                                             {"life", base.GetLife()},
                                                                             {"state", base.base_state}}));
    }
    return told;
}

const ClientModel guildBattle("guild battle", [] {
    auto told = JSONObject::Object();
    // This comes before any battle data is read, so what may remain from a former guild is not
    // told.
    if (!GuildDataManager::myGuildInfo().userInfo.IsMember()) return told;
    const GuildBattleMyData& own = GuildDataManager::guildBattleMyInfo();
    told.AddField("attacks", own.guild_battle_member.offence_count);
    told.AddField("attacked", ToJSON(own.guild_battle_member.offence_index_list));
    told.AddField("defence is set", own.guild_battle_member.battle_join_check);
    told.AddField("next defenders", ToJSON(own.guild_battle_guild.next_defence_members));
    told.AddField("reward waits", own.rank_rewarded);
    // The two sides get objects of their own, as their indexes may be the same: base 1 here is not
    // base 1 of the opponent.
    told.AddField("own bases", TellBases(own.defenceStageList));
    told.AddField("opponent's bases", TellBases(GuildDataManager::guildBattleInfo().guild_enemy_info.attackStageList));
    return told;
});

}  // namespace
}  // namespace gh
