#pragma once

#include "features/dungeons/screens/BossFloorsPopupState.h"

namespace gh {

// The floors of the rune dungeon.
class RuneDungeonPopupState : public BossFloorsPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_DUNGEON_POPUP_STATE;

    RuneDungeonPopupState();
    void Start() override;

protected:
    void OpenPartyScreen(const DungeonFloor& floor) override;
};

}  // namespace gh
