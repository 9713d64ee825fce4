#pragma once

#include "features/stages/DungeonDifficult.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The map on which the player chooses a dungeon.
class WorldMapUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_MAP_UI_POPUP_STATE;

    // Where it opens next.
    DungeonDifficult currentDifficult = DungeonDifficult::None;
    float prevWorldmapPosition = -1;  // From 0 to 1; -1 for none.
};

inline const PopupClass<WorldMapUIPopupState> kWorldMapUIPopupClass;

}  // namespace gh
