#pragma once

#include "engine/base/Pending.h"
#include "features/guildbattle/GuildBattleEnemyInfoData.h"
#include "features/guildbattle/GuildBattleMyData.h"

namespace gh {

// All that the client knows about the guild battle.
class GuildBattleDataManager {
public:
    GuildBattleMyData guild_my_info;
    GuildBattleEnemyInfoData guild_enemy_info;

    void Init() { Pending("GuildBattleDataManager::Init"); }
};

}  // namespace gh
