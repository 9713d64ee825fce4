// All kinds of battle, each paid for and judged by the stand-in server.

#include "data/schema/DungeonRows.h"
#include "features/stages/DungeonDB.h"
#include "player/UserStat.h"
#include "support/ModeTest.h"

namespace gh {

namespace {

struct Sent {
    std::string name;
    int32_t stage;
    bool tellsWave = true, listsFriends = true;

    friend void PrintTo(const Sent& mode, std::ostream* out) { *out << mode.name; }
};
class EveryModeTest : public ModeTest, public testing::WithParamInterface<Sent> {};

TEST_P(EveryModeTest, IsPaidForJudgedAndLeft) {
    const auto& [name, stage, tellsWave, listsFriends] = GetParam();
    const int32_t gold = UserStat::MyStat().Gold();
    Prove({name, stage});

    const JSONObject finish = LastSent("QFReqBattleFinish" + name);
    EXPECT_EQ(LastSent("QFReqBattleStart" + name)["floor"].Int32Or(0), stage == 101 ? 0 : 1);
    EXPECT_EQ(finish.HasField("cleared_wave"), tellsWave);
    EXPECT_EQ(finish.HasField("unit_list_live_frd"), listsFriends);
    EXPECT_EQ(DungeonDB::Instance().dungeonSet.GetDungeonStage(stage)->ClearStage, !name.starts_with("Tower"));
    EXPECT_GT(UserStat::MyStat().Gold(), gold);
    GiveUp({name, stage});
    ExpectSameAfterLogin();
}

TEST_P(EveryModeTest, ShowsTheResultOfWhichNothingIsTold) {
    WinWithoutAWord({GetParam().name, GetParam().stage});
}

INSTANTIATE_TEST_SUITE_P(, EveryModeTest,
                         testing::Values(Sent{"Normal", 101}, Sent{"Tower", 110101, false, false},
                                         Sent{"TowerHard", 110201, true, false}, Sent{"TowerHell", 110301, true, false},
                                         Sent{"Equipment", 150101}, Sent{"Jewel", 160101}, Sent{"Pet", 130101},
                                         Sent{"MythologyEquipment", 230101}, Sent{"Rune", 140101, true, false},
                                         Sent{"Event", 250101, true, false}, Sent{"Advances", 170101, true, false}),
                         [](const auto& mode) { return mode.param.name; });

}  // namespace

}  // namespace gh
