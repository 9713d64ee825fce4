#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct HeroKindOpening {
    int32_t rsc_id = 0;
};

// The grades that players have given a kind of hero, in short.
class UnitGradeSimplePopupState : public PopupWith<HeroKindOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_REVIEW_GRADE_SIMPLE_POPUP_STATE;

    static void OnOpen(int32_t rscId);

    void Start() override;
};

}  // namespace gh
