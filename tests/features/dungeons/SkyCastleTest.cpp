#include "data/schema/DungeonRows.h"
#include "features/dungeons/SkyCastleDB.h"
#include "features/dungeons/requests/QFReqFortressStageState.h"
#include "net/QFNetwork.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using State = SkyCastleData::DungeonState;

class SkyCastleTest : public PlayerTest {
protected:
    static SkyCastleData& Castle() { return SkyCastleDB::Instance().data; }
    static JSONObject Window(int64_t from, int64_t to, State opens, int32_t day) {
        const int64_t now = QFNetwork::EstimatedCurrentServerTime();
        const auto text = [=](int64_t offset) {
            return DateTime::FromStamp(now + offset).ToString("yyyy-MM-dd HH:mm:ss");
        };
        return JSONObject::Object({{"day_time_start", text(from)},
                                   {"day_time_finish", text(to)},
                                   {"fortress_type", opens},
                                   {"fortress_index", day}});
    }
    static void Read(const JSONObject& windows) {
        QFReqFortressStageState::ReqFortressStageState(
            JSONObject::Object({{"fortress_schedule", JSONObject::Object({{"fortress_time_schedule", windows}})}}));
    }
};

TEST_F(SkyCastleTest, TheCurrentWindowOpensItsAreaAndTheOneAfterItIsNext) {
    Read(JSONObject::Object({{"1", Window(-200, -100, State::Area_1, 1)},
                             {"2", JSONObject::Object({{"fortress_index", 9}})},  // It is passed over.
                             {"3", Window(-50, 50, State::Area_2, 2)},
                             {"4", Window(-90, -80, State::Area_3, 3)}}));
    EXPECT_EQ(Castle().State, State::Area_2);
    EXPECT_EQ(std::pair(Castle().day_index, Castle().next_day_index), std::pair(2, 3));
    EXPECT_EQ(Castle().CurrentArea(), Castle().GetArea(2));
    EXPECT_TRUE(Castle().GetArea(2)->CurrentStage());
    EXPECT_FALSE(Castle().GetArea(1)->CurrentStage());
    EXPECT_FALSE(Castle().GetArea(4));

    QFReqFortressStageState::ReqFortressStageState(JSONObject::Object());
    EXPECT_EQ(Castle().State, State::Area_2) << "a reply without a schedule changes nothing";
    Read(JSONObject::Object({{"2", Window(-50, 50, State::All_Area, 2)}}));
    EXPECT_EQ(std::pair(Castle().State, Castle().update_time), std::pair(State::Close, int64_t{0}));
}

TEST_F(SkyCastleTest, TheLevelsOfAnAreaArePlayedInOrder) {
    Read(JSONObject::Object({{"1", Window(0, 50, State::All_Area, 1)}}));
    SkyCastleArea& area = *Castle().GetArea(3);
    for (int32_t level = 1; level <= 3; ++level) {
        EXPECT_EQ(area.CurrentDungeonLv(), level);
        EXPECT_EQ(area.CurrentStage(), area.GetStage(level, 1));
        for (Stage& stage : area.GetDungeon(level)->list) stage.SetStageClear(1);
        area.GetDungeon(level)->Cleared = true;
    }
    EXPECT_EQ(area.CurrentDungeonLv(), 3);
    EXPECT_EQ(area.CurrentStage(), nullptr);
}

}  // namespace
}  // namespace gh
