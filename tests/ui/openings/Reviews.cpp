#include "../SampleOpening.h"
#include "features/heroes/UnitManager.h"
#include "features/reviews/requests/UnitReviewRequests.h"
#include "features/reviews/screens/ReviewUnitInfoPopupState.h"
#include "features/reviews/screens/UnitGradePopupState.h"
#include "features/reviews/screens/UnitGradeSimplePopupState.h"
#include "features/reviews/screens/UnitGradeTopPopupState.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

constexpr int32_t kKind = 10001;

void OpenBoard() {
    UnitReviewExtendPopupState::OnOpen(UnitManager::GetUnitByRSC(kKind));
}

const SampleOpening heroBoard(UnitReviewExtendPopupState::kId, OpenBoard);
const SampleOpening simpleGrades(UnitGradeSimplePopupState::kId, [] { UnitGradeSimplePopupState::OnOpen(kKind); });
const SampleOpening bestHeroes(UnitGradeTopPopupState::kId,
                               [] { UnitGradeTopPopupState::OnOpen(UnitGradeDataManager::PVP); });

const SampleOpening ownGrades(UnitGradePopupState::kId, [] {
    OpenBoard();
    UnitGradePopupState::OnOpen({kKind, UnitGradeDataManager().myUnitGradeList});
});

const SampleOpening reviewedHero(ReviewUnitInfoPopupState::kId, [] {
    QFNetwork::RequestPacket<QFReqBoardUnitReviewUnitInfo>(UserStat::MyStat().Userid, kKind);
});

}  // namespace
}  // namespace gh
