#pragma once

#include <cstdint>
#include <vector>

#include "features/reviews/UnitGradeDataManager.h"
#include "ui/PopupState.h"

namespace gh {

struct UnitGradeOpening {
    int32_t unit_rsc_id = 0;
    std::vector<UnitGradeDataManager::UnitGradeMyInfoData> grades;  // Those that the player has given before.
};

// Where the player grades a hero in all kinds of battle at once.
class UnitGradePopupState : public PopupWith<UnitGradeOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_REVIEW_GRADE_POPUP_STATE;

    static void OnOpen(UnitGradeOpening opening);  // Only over the hero's board.

    void Start() override;

private:
    void OnProgress(int32_t battleMode, int32_t grade);
    void OnConfiram();
};

}  // namespace gh
