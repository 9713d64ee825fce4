#pragma once

#include "features/dungeons/screens/BossFloorsPopupState.h"

namespace gh {

// The floors of the hero-advance dungeon.
class UnitAdvanceDungeonPopupState : public BossFloorsPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_ADVANCE_DUNGEON_POPUP_STATE;

    UnitAdvanceDungeonPopupState();
    void Start() override;
    void OnTop() override;
    void UpdateAsset() const;  // The points that pay for entries. Nothing while it is closed.
};

}  // namespace gh
