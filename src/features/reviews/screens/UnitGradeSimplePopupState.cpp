#include "features/reviews/screens/UnitGradeSimplePopupState.h"

#include "app/Game.h"
#include "features/reviews/screens/UnitGradeSheet.h"

namespace gh {
namespace {

const PopupClass<UnitGradeSimplePopupState> registered("Popup_UnitInfoGrade");

}  // namespace

void UnitGradeSimplePopupState::OnOpen(int32_t rscId) {
    Game::Push<UnitGradeSimplePopupState>({rscId});
}

void UnitGradeSimplePopupState::Start() {
    Get<UnitGradeSheet>("Popup/Grades").Ask(given.rsc_id);
}

}  // namespace gh
