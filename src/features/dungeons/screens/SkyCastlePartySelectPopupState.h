#pragma once

#include "features/parties/screens/DungeonPartySelectPopupState.h"

namespace gh {

struct Stage;

// The party screen of the sky castle. A stage that is not cleared yet takes a try; without one, crystals buy it.
class SkyCastlePartySelectPopupState : public DungeonPartySelectPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKY_CASTLE_PARTY_SELECT_POPUP_STATE;

    static void OpenPopup(Stage* stage);

    void Start() override;
    GameObject* GetBossTransform() const;  // The great enemy's icon in the second wave, or none.

protected:
    Type PartyType() const override { return Type::SkyCastle; }
    GAME_STATE StartState() const override;
    const BattlePrice& Price() const override;
    void StartAction() override;
    bool OffersRepeat() const override { return false; }

private:
    void OnStartByCrystal();
    void ShowTries(int32_t left) const;
    Routine SaveAndClose();
};

}  // namespace gh
