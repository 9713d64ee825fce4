#pragma once

#include "features/guildbattle/GuildBattleData.h"

namespace gh {

// The guild that the player's guild attacks.
class GuildBattleEnemyInfoData : public GuildBattleData {};

}  // namespace gh
