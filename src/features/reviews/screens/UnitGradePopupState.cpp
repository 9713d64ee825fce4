#include "features/reviews/screens/UnitGradePopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "features/reviews/requests/UnitGradeRequests.h"
#include "features/reviews/screens/UnitGradeSheet.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace owngrades {

using Grade = UnitGradeDataManager::UnitGradeMyInfoData;

const PopupClass<UnitGradePopupState> registered("Popup_ReviewGrade");

constexpr std::string_view kRows = "Popup/Grade";

std::string StarOf(int32_t number) {
    return Format("Progress/Star_{0}", number);
}

}  // namespace owngrades

struct GradeUI : ScreenComponent<> {
    void Show(const owngrades::Grade& mine) {
        ShowBattleMode(*this, mine.battle_mode);
        for (int32_t star = 1; star <= UnitGradeInfoData::averageGradeOrder; ++star) {
            SetActive(owngrades::StarOf(star) + "/Dark", star > mine.grade);
            SetActive(owngrades::StarOf(star) + "/Star_Active", star <= mine.grade);
            Says::On(Get(owngrades::StarOf(star)),
                     Format(star == mine.grade ? "{0} of {1} stars, your choice" : "{0} of {1} stars", star,
                            UnitGradeInfoData::averageGradeOrder));
        }
    }
};

}  // namespace

void UnitGradePopupState::OnOpen(UnitGradeOpening opening) {
    if (Game::IsStackedSubGameState(Game::UNIT_REVIEW_EXTEND_POPUP_STATE))
        Game::Push<UnitGradePopupState>(std::move(opening));
}

void UnitGradePopupState::Start() {
    auto& rows = Records<GradeUI>(owngrades::kRows);
    for (int32_t star = 1; star <= UnitGradeInfoData::averageGradeOrder; ++star) {
        rows.OnTap(owngrades::StarOf(star),
                   [this, star](const owngrades::Grade& mine) { OnProgress(mine.battle_mode, star); });
    }
    rows.Show(given.grades);
    BindClick("Popup/Button", &UnitGradePopupState::OnConfiram);
}

void UnitGradePopupState::OnProgress(int32_t battleMode, int32_t grade) {
    auto& rows = Records<GradeUI>(owngrades::kRows);
    auto gradeList = rows.All();
    std::ranges::find(gradeList, battleMode, &owngrades::Grade::battle_mode)->grade = grade;
    rows.Show(std::move(gradeList));
}

// The reply closes it.
void UnitGradePopupState::OnConfiram() {
    const auto& gradeList = Records<GradeUI>(owngrades::kRows).All();
    if (std::ranges::any_of(gradeList, [](const owngrades::Grade& mine) { return mine.grade < 1; }))
        return GameUI::ToastPopupMessegeWithTextID("UnitGradePopupState_NeedToGradeOverZero");
    if (gradeList == given.grades) return Close();
    auto grades = JSONObject::Object();
    for (const owngrades::Grade& mine : gradeList) grades.AddField(std::to_string(mine.battle_mode), mine.grade);
    QFNetwork::RequestPacket<QFReqBoardUnitGradeWrite>(given.unit_rsc_id, grades);
}

}  // namespace gh
