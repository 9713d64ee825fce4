#include "features/reviews/screens/UnitGradeSheet.h"

#include "engine/controls/ProgressBar.h"
#include "engine/words/Says.h"
#include "features/reviews/requests/UnitGradeRequests.h"
#include "features/reviews/screens/UnitGradeTopPopupState.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const TemplateComponent<UnitGradeSheet> registeredSheet("UnitGradeSheet");

}  // namespace

void ShowBattleMode(const ScreenPart& row, int32_t battleMode) {
    for (const int32_t mode : UnitGradeDataManager::gradeCategory)
        row.SetActive(Format("Icon/Icon_{0}", mode), mode == battleMode);
    row.SetText("Text", UnitGradeInfoData::NameOf(battleMode));
}

void UnitGradeUI::Show(const UnitGradeInfoData& grade) {
    ShowBattleMode(*this, grade.battle_mode);
    SetText("Text_Grade", Format("{0:F1}", grade.average));
    SetText("Text_People", Format("({0})", grade.count));
    Says::On(Get("Text_People"), Format("{0} players", grade.count));
    Get<ProgressBar>("ProgressBar").value = grade.AverageUI();
}

void UnitGradeSheet::Ask(int32_t unitRscId) {
    grade_data_manager = {};
    SetUI(/*isLoading=*/true);
    QFNetwork::RequestPacket<QFReqBoardUnitGradeUnit>(unitRscId);
}

void UnitGradeSheet::SetJsonToData(JSONRef reply) {
    grade_data_manager.SetJsonToData(reply);
    SetUI(/*isLoading=*/false);
    if (onShown) onShown();
}

void UnitGradeSheet::SetUI(bool isLoading) {
    SetActive("Loading", isLoading);
    SetActive("03Grade", !isLoading);
    if (isLoading) return;
    auto& rows = Records<UnitGradeUI>("03Grade");
    rows.OnTap("Frame_Black",
               [](const UnitGradeInfoData& grade) { UnitGradeTopPopupState::OnOpen(grade.battle_mode); });
    rows.Decorate([this](UnitGradeUI& row, const UnitGradeInfoData& /*grade*/) {
        for (const char* part : {"Sign", "Frame_Black"}) row.SetActive(part, leadsToBest);
    });
    rows.Show(grade_data_manager.unitGradeList);
}

}  // namespace gh
