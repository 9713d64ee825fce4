#pragma once

#include "features/guildbattle/GUILD_BATTLE_MAP_TYPE.h"
#include "features/guildbattle/GuildBattleEnemyInfoData.h"
#include "features/guildbattle/GuildBattleMyData.h"
#include "features/guildbattle/GuildBattleRankInfoData.h"
#include "features/guildbattle/GuildBattleRecordInfoData.h"
#include "features/guildbattle/GuildBattleTimeInfoData.h"
#include "features/guildbattle/GuildVirtualBattleData.h"

namespace gh {

// All that the client knows about the guild battle.
class GuildBattleDataManager {
public:
    GuildBattleTimeInfoData guild_battle_time;
    GuildBattleRecordInfoData record_Info;
    GuildBattleRankInfoData guild_rank_info;
    GuildBattleMyData guild_my_info;
    GuildBattleEnemyInfoData guild_enemy_info;
    GuildVirtualBattleData guild_virtual_battle;

    void Init();  // Forgets what the server has told of the guilds. The schedule and the practice stay.
    GuildBattleData& GuildOn(GUILD_BATTLE_MAP_TYPE map);

    QFGuild::GUILD_BATTLE_STATE GuildBattleStateTime() const { return guild_battle_time.GetState(); }
    QFGuild::GUILD_BATTLE_DETAIL_STATE GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE map) const;
    bool IsAttackPossible() const;  // There is a guild to attack.
    SERVER_TYPE OpponentsServer() const;
};

}  // namespace gh
