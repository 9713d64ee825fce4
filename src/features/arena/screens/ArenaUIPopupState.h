#pragma once

#include <string>

#include "engine/base/Pending.h"
#include "features/arena/RankerInfo.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class AbstractTabPanel;

// The arena.
class ArenaUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_UI_POPUP_STATE;

    static bool isForceChangedDefenceParty;  // By a rule event, of which the player is still to be told.

    static int32_t GetGradeIconImgID(RankerInfo::ArenaGrade grade);  // The number of the grade's picture.
    static std::string GetStringForGrade(RankerInfo::ArenaGrade grade);

    AbstractTabPanel* CurrentTabPanel() const {
        Pending("ArenaUIPopupState::CurrentTabPanel");
        return nullptr;
    }
};

inline const PopupClass<ArenaUIPopupState> kArenaUIPopupClass;

}  // namespace gh
