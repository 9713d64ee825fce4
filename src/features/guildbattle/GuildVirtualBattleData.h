#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Pending.h"
#include "features/guild/GuildMember.h"
#include "features/runes/ArtifactInfo.h"

namespace gh {

class Party;

// The practice battle against a member of the player's own guild.
class GuildVirtualBattleData {
public:
    std::shared_ptr<GuildMember> enemyMemberInfo;
    ArtifactInfo artifact;  // The opponent's.

    Party* GetVirtualBattleDeck(int32_t waveIndex) {
        Pending("GuildVirtualBattleData::GetVirtualBattleDeck", waveIndex);
        return nullptr;
    }
    enum class GUILD_VIRTUAL_BATTLE_TYPE { NONE, GUILD_POPUP, GUILD_BATTLE_MAP };
    GUILD_VIRTUAL_BATTLE_TYPE virtualBattleType = GUILD_VIRTUAL_BATTLE_TYPE::NONE;  // Where it was started.
};

}  // namespace gh
