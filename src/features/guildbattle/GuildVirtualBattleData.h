#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <memory>
#include <optional>

#include "engine/text/JSONObject.h"
#include "features/guild/GuildMember.h"
#include "features/guildbattle/GuildBattleDefenceDeckInfoData.h"
#include "features/parties/Party.h"
#include "features/runes/ArtifactInfo.h"

namespace gh {

// The practice battle against a member of the player's own guild. The player's parties for it are kept on the device.
class GuildVirtualBattleData {
public:
    enum class GUILD_VIRTUAL_BATTLE_TYPE { NONE, GUILD_POPUP, GUILD_BATTLE_MAP };

    GUILD_VIRTUAL_BATTLE_TYPE virtualBattleType = GUILD_VIRTUAL_BATTLE_TYPE::NONE;  // Where it was started.

    void Init();  // Forgets everything, so that the account's parties are read again.

    // --- The opponent

    std::shared_ptr<GuildMember> enemyMemberInfo;  // None until one is chosen.
    ArtifactInfo artifact;
    std::optional<GuildBattleDefenceDeckInfoData> enemyDeckInfo;

    // Chooses a member, and answers whether this one can be fought. 0 keeps the last.
    bool OnBattle(int64_t userId);
    void SetJsonToData(JSONRef json);

    // --- The player's parties, one to a wave

    // Without those whom the player has lost meanwhile.
    Party& GetVirtualBattleDeck(QFGuild::ATTACK_TYPE type);
    Party* GetVirtualBattleDeck(int32_t waveIndex) {
        return &GetVirtualBattleDeck(QFGuild::ATTACK_TYPE{std::clamp(waveIndex, 0, kParties - 1)});
    }
    void SaveVirtualBattleDeck() const;
    bool IsInVirtualBattleParty(const QFUnitInstance* hero) const;

private:
    static constexpr int32_t kParties = static_cast<int32_t>(QFGuild::ATTACK_TYPE::MAX);

    void LoadVirtualBattleDeck();
    void ReadDefence(JSONRef json, GuildBattleDefenceDeckInfoData::Type type);

    bool isLoaded_ = false;
    std::array<Party, kParties> virtualBattleDeck;
};

}  // namespace gh
