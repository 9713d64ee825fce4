#include "features/reviews/UnitGradeDataManager.h"

#include <algorithm>
#include <tuple>

#include "engine/text/Format.h"
#include "net/replies/Reading.h"

namespace gh {

UnitGradeDataManager::UnitGradeDataManager() {
    for (const int32_t mode : gradeCategory) {
        unitGradeList.push_back({.battle_mode = mode});
        myUnitGradeList.push_back({.battle_mode = mode});
    }
}

void UnitGradeDataManager::SetJsonToData(JSONRef reply) {
    for (const JSONRef entry : CommonPacket::ElementsWith("battle_mode", reply["board_unit_grade_unit"])) {
        const auto grade =
            std::ranges::find(unitGradeList, entry["battle_mode"].Int32(), &UnitGradeInfoData::battle_mode);
        if (grade != unitGradeList.end()) ReadJSON(entry, *grade);
    }
    if (const JSONRef grades = reply["board_unit_grade_user"]; !grades.IsNull()) {
        for (UnitGradeMyInfoData& mine : myUnitGradeList)
            ReadJSON(grades[Format("battle_mode_{0}", mine.battle_mode)], mine.grade);
    }
    if (const JSONRef review = reply["board_unit_review_top"]; review.Count() > 0) {
        top_review_data = {};
        top_review_data.SetJsonToData(review, /*asBest=*/true);
    }
}

const UnitGradeInfoData& UnitGradeDataManager::Best() const {
    return *std::ranges::max_element(
        unitGradeList, {}, [](const UnitGradeInfoData& grade) { return std::tuple(grade.average, grade.count); });
}

}  // namespace gh
