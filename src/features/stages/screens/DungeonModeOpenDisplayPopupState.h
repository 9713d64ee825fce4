#pragma once

#include <cstdint>

#include "app/Game.h"
#include "ui/PopupState.h"

namespace gh {

class Animation;

// Announces over the world map that a dungeon or a difficulty has opened. A touch closes it and leads there.
class DungeonModeOpenDisplayPopupState : public PopupWith<int32_t> {
public:
    static constexpr auto kId = SUB_GAME_STATE::DUNGEON_MODE_OPEN_DISPLAY_POPUP_STATE;
    static constexpr int32_t TornadoOfChaosDungeonRSCID = 999, PetDungeonRSCID = 1301, RuneDungeonRSCID = 1401,
                             AdvanceDungeonRSCID = 1701;

    // The first dungeon of a difficulty stands for the difficulty.
    static void OpenPopup(int32_t dungeon_id) { Game::Push<DungeonModeOpenDisplayPopupState>(dungeon_id); }

    void Start() override;
    void InputListener() override;
    void End() override;

private:
    void LeadToStoryDungeon() const;

    Ref<Animation> animation_;
};

}  // namespace gh
