#include <gmock/gmock.h>

#include "features/reviews/UnitGradeDataManager.h"
#include "support/GameTest.h"

namespace gh {
namespace {

using UnitGradeDataTest = GameTest;

JSONObject Grade(int32_t mode, int32_t average, int32_t count) {
    return JSONObject::Object({{"unit_rsc_id", 10001}, {"battle_mode", mode}, {"average", average}, {"count", count}});
}

TEST_F(UnitGradeDataTest, AveragesHaveOneDecimalAndHalvesGoToTheEvenDigit) {
    for (const auto& [sent, shown] : {std::pair(435, 4.4f), {425, 4.2f}, {105, 1.0f}, {333, 3.3f}, {500, 5.0f}}) {
        UnitGradeInfoData grade;
        ReadJSON(Grade(1, sent, 1), grade);
        EXPECT_EQ(grade.average, shown) << sent;
    }
}

TEST_F(UnitGradeDataTest, AHeroIsBestWhereMostPlayersGiveTheBestGrade) {
    using enum UnitGradeDataManager::UNIT_GRADE_BATTLE_MODE;
    struct Case {
        std::vector<JSONObject> grades;
        int32_t best;
    };
    const Case cases[] = {
        {{}, NORMAL},
        {{Grade(TOWER, 400, 9), Grade(PET, 410, 1)}, PET},
        {{Grade(TOWER, 400, 9), Grade(PET, 400, 10)}, PET},
        {{Grade(PET, 400, 9), Grade(TOWER, 400, 9)}, TOWER},  // Which comes first on the screen.
        {{Grade(JEWEL, 0, 3), Grade(4, 500, 9)}, JEWEL},      // There is no such battle as 4.
    };
    for (const Case& one : cases) {
        UnitGradeDataManager grades;
        grades.SetJsonToData(JSONObject::Object({{"board_unit_grade_unit", ToJSON(one.grades)}}));
        EXPECT_EQ(grades.Best().battle_mode, one.best);
    }
}

TEST_F(UnitGradeDataTest, TheBestReviewNeedsItsRecommendations) {
    for (const auto& [likes, isBest] : {std::pair(9, false), {10, true}}) {
        UnitGradeDataManager grades;
        const auto review = JSONObject::Object({{"writer_id", 905}, {"like", likes}, {"comment", "SGk="}});
        grades.SetJsonToData(JSONObject::Object({{"board_unit_review_top", review}}));
        EXPECT_EQ(grades.top_review_data.comment, "Hi");
        EXPECT_EQ(grades.top_review_data.isBest, isBest) << likes;
    }
}

}  // namespace
}  // namespace gh
