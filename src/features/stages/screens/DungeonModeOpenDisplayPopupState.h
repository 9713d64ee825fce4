#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

class Animation;

// Announces over the world map that a dungeon or a difficulty has opened. A touch closes it and leads there.
class DungeonModeOpenDisplayPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::DUNGEON_MODE_OPEN_DISPLAY_POPUP_STATE;
    static constexpr int32_t TornadoOfChaosDungeonRSCID = 999, PetDungeonRSCID = 1301, RuneDungeonRSCID = 1401,
                             AdvanceDungeonRSCID = 1701;

    static void OpenPopup(int32_t dungeonId);  // The first dungeon of a difficulty stands for the difficulty.

    void Start() override;
    void InputListener() override;
    void End() override;

private:
    void LeadToStoryDungeon() const;

    int32_t dungeon_id = 0;
    Ref<Animation> animation_;
};

}  // namespace gh
