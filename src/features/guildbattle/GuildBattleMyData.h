#pragma once

#include "features/guildbattle/GuildBattleBaseListData.h"
#include "features/guildbattle/GuildBattleData.h"
#include "features/guildbattle/GuildBattleInfoData.h"
#include "features/guildbattle/GuildBattleMemberData.h"

namespace gh {

// The player's own guild in the running guild battle.
class GuildBattleMyData : public GuildBattleData {
public:
    GuildBattleInfoData guild_battle_guild;
    GuildBattleMemberData guild_battle_member;
    GuildBattleBaseListData defenceStageList;
};

}  // namespace gh
