#pragma once

#include <cstdint>

#include "features/guildbattle/screens/GuildBattleVersusPopupState.h"

namespace gh {

struct Stage;

// The parties for a practice battle against a guild mate's defence. They are kept on the device.
class GuildVirtualBattlePartySelectPopupState : public GuildBattleVersusPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_VIRTUAL_BATTLE_PARTY_SELECT_POPUP_STATE;

    static inline int32_t virutalBattleStageId = 120101;  // Which the requests for a practice battle name.

    static void Open(int64_t userId);

    void Start() override;

private:
    static Stage* PracticeStage();

    GuildBattleParties::Parties MyParties() const override;
    void ShowDefender() override;
    bool MayGoOn() override;
    bool TryToStart() override;
    void Leave() override;
};

}  // namespace gh
