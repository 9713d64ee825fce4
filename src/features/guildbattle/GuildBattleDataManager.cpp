/*
 * Ties the parts of the guild battle together and works out what each map can show.
 * GuildBattleDetailState goes from the general to the particular: first the schedule, then how the
 * match stands for that side, then whether there is an opponent at all. The match is read from the
 * player's own guild data, even for the attack map, so guild_my_info has to be filled before the
 * answer means anything.
 */
#include "features/guildbattle/GuildBattleDataManager.h"

#include "net/QFServerManager.h"

namespace gh {

void GuildBattleDataManager::Init() {
    guild_my_info.Init();
    guild_enemy_info.Init();
    guild_rank_info.Init();
    record_Info.Init();
}

GuildBattleData& GuildBattleDataManager::GuildOn(GUILD_BATTLE_MAP_TYPE map) {
    // NONE gets the player's own guild too, so there is always a block to return.
    if (map == GUILD_BATTLE_MAP_TYPE::ATTACK) return guild_enemy_info;
    return guild_my_info;
}

QFGuild::GUILD_BATTLE_DETAIL_STATE GuildBattleDataManager::GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE map) const {
    using enum QFGuild::GUILD_BATTLE_DETAIL_STATE;
    using Enemy = QFGuild::GUILD_BATTLE_ENEMY_STATE;
    const QFGuild::GUILD_BATTLE_STATE state = GuildBattleStateTime();
    if (state == QFGuild::GUILD_BATTLE_STATE::BLOCK_GUILD_BATTLE) return BLOCK_GUILD_BATTLE;
    if (state != QFGuild::GUILD_BATTLE_STATE::BATTLE || map == GUILD_BATTLE_MAP_TYPE::NONE) return CALCULATE;

    const GuildBattleInfoData& match = guild_my_info.guild_battle_guild;
    // The offence fields describe the guild that the player's guild attacks, the defence fields
    // the one that attacks it.
    const bool isAttack = map == GUILD_BATTLE_MAP_TYPE::ATTACK;
    const int64_t guild = isAttack ? match.guild_id_offence : match.guild_id_defence;
    const GS_SEVER_TYPE server = isAttack ? match.server_id_offence : match.server_id_defence;
    const int32_t ofWeek = isAttack ? match.group_offence_count : match.group_defence_count;
    switch (isAttack ? match.state_offence : match.state_defence) {
        // A count of 0 for the week gives NOT_MATCHED_WEEKLY; with 2, only today is without a
        // match.
        case Enemy::NO_MATCHED: return ofWeek < 1 ? NOT_MATCHED_WEEKLY : NOT_MATCHED_TODAY;
        case Enemy::DELETE: return DELETE_BATTLE;
        case Enemy::NORMAL: break;
        default: return CALCULATE;
    }
    if (guild < 1 || static_cast<int32_t>(server) < 1) return NOT_MATCHED_TODAY;
    // Only the enemy's block can be disowned, so the defence map goes on even when the attack map
    // has lost its opponent.
    return isAttack && guild_enemy_info.IsDisowned() ? NOT_MATCHED_TODAY : BATTLE;
}

bool GuildBattleDataManager::IsAttackPossible() const {
    return GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK) == QFGuild::GUILD_BATTLE_DETAIL_STATE::BATTLE;
}

SERVER_TYPE GuildBattleDataManager::OpponentsServer() const {
    return QFServerManager::ConvertServerTypeToClientType(guild_my_info.guild_battle_guild.server_id_offence);
}

}  // namespace gh
