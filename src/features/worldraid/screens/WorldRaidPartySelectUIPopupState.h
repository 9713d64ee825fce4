#pragma once

#include <cstdint>
#include <string>

#include "features/parties/screens/DungeonPartySelectPopupState.h"

namespace gh {

// The party screen of the world raid, with the missions of its waves.
class WorldRaidPartySelectUIPopupState : public DungeonPartySelectPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE;

    static void OnOpen();  // Makes the raid the current stage.

    void SetUIText() override;
    void Start() override;
    void GameLoop() override;
    void SetUI() override;

protected:
    Type PartyType() const override { return Type::WorldRaid; }
    GAME_STATE StartState() const override;
    const BattlePrice& Price() const override;
    void StartAction() override;
    bool OffersRepeat() const override { return false; }
    std::vector<SimplePartySlot> EnemiesOf(int32_t waveId) const override;
    void OnClose() override;

private:
    // Whether a control may still act. Once the raid is over, the screen has closed by the answer.
    bool MayAct() const;
    static std::string WhyNoBattle();  // None while there is one left.

    void SetStartUI() const;
    void SetMissionState() const;
    bool CanFulfil(int32_t wave, int32_t mission) const;  // As far as the party decides it.
    void SetRewardInfo() const;
};

}  // namespace gh
