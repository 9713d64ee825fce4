#pragma once

#include <cstdint>

#include "engine/text/JSONObject.h"
#include "ui/PopupState.h"

namespace gh {

struct BattleModeOpening {
    int32_t battle_mode = 0;
};

// The heroes whom players grade best in one kind of battle. Each leads to its own board.
class UnitGradeTopPopupState : public PopupWith<BattleModeOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_REVIEW_GRADE_TOP_POPUP_STATE;

    static void OnOpen(int32_t battleMode);  // Nothing while it is open.

    void Start() override;
    void SetUnitGradeData(JSONRef reply);
};

}  // namespace gh
