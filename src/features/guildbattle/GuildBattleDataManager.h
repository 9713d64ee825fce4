#pragma once

#include "engine/base/Pending.h"
#include "features/guildbattle/GuildBattleEnemyInfoData.h"
#include "features/guildbattle/GuildBattleMyData.h"
#include "features/guildbattle/GuildBattleTimeInfoData.h"
#include "features/guildbattle/GuildVirtualBattleData.h"

namespace gh {

// All that the client knows about the guild battle.
class GuildBattleDataManager {
public:
    GuildBattleMyData guild_my_info;
    GuildBattleEnemyInfoData guild_enemy_info;
    GuildVirtualBattleData guild_virtual_battle;

    void Init() { Pending("GuildBattleDataManager::Init"); }
    enum class GUILD_BATTLE_STATE { NONE = -1, CALCULATE, BATTLE, BLOCK_GUILD_BATTLE };
    GuildBattleTimeInfoData guild_battle_time;
    GUILD_BATTLE_STATE GuildBattleStateTime() const {
        Pending("GuildBattleDataManager::GuildBattleStateTime");
        return GUILD_BATTLE_STATE::NONE;
    }
};

}  // namespace gh
