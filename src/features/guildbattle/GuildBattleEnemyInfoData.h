#pragma once

#include "features/guildbattle/GuildBattleBaseListData.h"
#include "features/guildbattle/GuildBattleData.h"

namespace gh {

// The guild that the player's guild attacks.
class GuildBattleEnemyInfoData : public GuildBattleData {
public:
    GuildBattleBaseListData attackStageList;
};

}  // namespace gh
