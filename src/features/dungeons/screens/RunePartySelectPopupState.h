#pragma once

#include "features/parties/screens/DungeonPartySelectPopupState.h"

namespace gh {

struct Stage;

// The party screen of the rune dungeon. A hero fights there once a day, so each party is made anew.
class RunePartySelectPopupState : public DungeonPartySelectPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_PARTY_SELECT_POPUP_STATE;

    // For the stage in BattleInfo.
    static void OpenPopup(Stage* stage);

    void SetUIText() override;
    void Start() override;
    void SetUI() override;
    void OnAutoSelection();  // Also while the screen is locked, for the lesson.
    void PetButtonClick() const;

protected:
    Type PartyType() const override { return Type::Rune; }
    GAME_STATE StartState() const override;
    const BattlePrice& Price() const override;
    void StartAction() override;
    bool Admits(const QFUnitInstance& hero) const override;
    void Mark(UnitIconInfo& entry) const override;
    size_t ShownWaves() const override { return 1; }
    void BeforeRepeat() override;

private:
    static void UpdateUncryptedBattleValue();
    static void EndRefusedReplay();
};

}  // namespace gh
