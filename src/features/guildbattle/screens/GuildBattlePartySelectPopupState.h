#pragma once

#include <cstdint>

#include "features/guildbattle/screens/GuildBattleVersusPopupState.h"

namespace gh {

class GuildBattleBaseData;

// The parties for an attack on one of the enemy's bases. Whoever defends the player's own base of that number lends
// heroes.
class GuildBattlePartySelectPopupState : public GuildBattleVersusPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_PARTY_SELECT_POPUP_STATE;

    int32_t enemy_battle_index = 0;

    static void Open(int32_t battleIndex);

    void Start() override;
    void UpdatePartyDB() override;

private:
    static void CheckDispatchUnit(int32_t battleIndex);

    GuildBattleParties::Parties MyParties() const override { return GuildBattleParties::OfAttack(); }
    void ShowDefender() override;
    bool MayGoOn() override;
    bool TryToStart() override;
    void Leave() override;
    bool IsLoading() const override { return isPartyLoad; }

    void Borrow() const;
    const GuildBattleBaseData* AttackedBase() const;
    Routine StartGuildBattle();

    bool isPartyLoad = false;
};

}  // namespace gh
