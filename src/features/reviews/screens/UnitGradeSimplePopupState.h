#pragma once

#include <cstdint>

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The grades that players have given a hero.
class UnitGradeSimplePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_REVIEW_GRADE_SIMPLE_POPUP_STATE;

    static void OnOpen(int32_t rscId) {
        Pending("UnitGradeSimplePopupState::OnOpen", rscId);
        Game::PushSubGameState(kId);
    }
};

inline const PopupClass<UnitGradeSimplePopupState> kUnitGradeSimplePopupClass;

}  // namespace gh
