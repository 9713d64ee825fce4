#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct AdvanceStep {
    int32_t conditionRscId = 0;  // The advanced hero.
    int64_t unitId = 0;          // Who is used up.
};

// Asks before the next step towards an advanced hero.
class AdvancesUnitNoticePopupState : public PopupWith<AdvanceStep> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVANCES_UNIT_NOTICE_POPUP_STATE;

    void Start() override;

private:
    void OnConfirm();
    static void StepUp(const AdvanceStep& step);  // Once the hero is free.
};

}  // namespace gh
