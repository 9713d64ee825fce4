#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "features/reviews/UnitGradeInfoData.h"
#include "features/reviews/UnitReviewUserData.h"

namespace gh {

// What players think of one kind of hero: its grades in the seven kinds of battle, those of the player, and its best
// review.
class UnitGradeDataManager {
public:
    enum UNIT_GRADE_BATTLE_MODE : int32_t { NORMAL = 1, TOWER = 2, PVP = 3, BOSS = 5, EQUIP = 6, JEWEL = 7, PET = 13 };
    // The order in which screens show them and grades are sent.
    static constexpr std::array<int32_t, 7> gradeCategory{NORMAL, PVP, TOWER, BOSS, EQUIP, JEWEL, PET};

    struct UnitGradeMyInfoData {
        int32_t battle_mode = 0;
        int32_t grade = 0;  // From 1 to 5; 0 for none.

        bool operator==(const UnitGradeMyInfoData&) const = default;
    };

    // Both in that order.
    std::vector<UnitGradeInfoData> unitGradeList;
    std::vector<UnitGradeMyInfoData> myUnitGradeList;
    UnitReviewUserData top_review_data;  // Without a writer when there is none.

    UnitGradeDataManager();

    void SetJsonToData(JSONRef reply);  // What it lacks stays.
    // Where the hero is best. Among equals the one with more grades, and then the first.
    const UnitGradeInfoData& Best() const;
};

}  // namespace gh
