#pragma once

#include "features/dungeons/screens/BossFloorsPopupState.h"

namespace gh {

// The floors of the pet dungeon, which can be entered a few times a day.
class PetDungeonPopupState : public BossFloorsPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_DUNGEON_POPUP_STATE;

    PetDungeonPopupState();
    void Start() override;
    void OnTop() override;
    void UpdateTryCount() const;  // Nothing while it is closed.
};

}  // namespace gh
