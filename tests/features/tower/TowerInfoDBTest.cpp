#include "features/tower/TowerInfoDB.h"

#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/TowerRows.h"
#include "engine/base/Time.h"
#include "features/tower/HellModeInfo.h"
#include "platform/NativeBridgeInterface.h"
#include "player/UserStat.h"
#include "support/GameTest.h"

namespace gh {
namespace {

using enum TowerInfoDB::TOWER_MODE;

class TowerInfoDBTest : public GameTest {
protected:
    TowerInfoDB& tower = *UserStat::MyStat().tower_info;

    void Read(std::string_view reply) { tower.SetJsonToData(JSONObject::Parse(reply)); }
    HellModeInfo& Hell() { return tower.Hell(); }
};

TEST_F(TowerInfoDBTest, AStateTellsEachModeAndLeavesWhatItLacks) {
    Read(R"({"next_update_time": "2030-02-01 00:00:00",
             "normal_mode": {"stage_id": 110103, "floor": 3, "clear_state": {"1": 4, "2": 2, "4": 1}},
             "hard_mode": {"mode_open": 2}, "hell_mode": {"mode_open": 1, "clear_state": {"1": {"1": 1, "2": 0, "4": 1}}},
             "friend_tower_state": [{"friend_user_id": 901, "floor": 7}, {"friend_user_id": 902, "floor": 0}, null]})");
    EXPECT_TRUE(tower.IsTowerOpenByTowerMode(NORMAL));
    EXPECT_FALSE(tower.IsTowerOpenByTowerMode(HARD));
    EXPECT_TRUE(tower.IsTowerOpenByTowerMode(HELL));
    EXPECT_EQ(tower.GetTowerClearStateByTowerMode(NORMAL, 1), 4);
    EXPECT_EQ(tower.GetTowerClearStateByTowerMode(DISABLE, 2), 2);
    EXPECT_EQ(tower.GetTowerClearStateByTowerMode(NORMAL, 4), -1);  // Floors are numbered without gaps.
    EXPECT_TRUE(tower.GetTowerClearStateMissionByTowerMode(HELL, 1, 4));
    EXPECT_FALSE(tower.GetTowerClearStateMissionByTowerMode(HELL, 1, 2));
    EXPECT_EQ(tower.GetUserFloorPositionDataByTowerMode(NORMAL)->size(), 1u);

    const int64_t reset = tower.TowerResetTime();
    Read(R"({"normal_mode": {"floor": 4}})");
    EXPECT_EQ(tower.TowerResetTime(), reset);
    EXPECT_EQ(tower.GetFloorIdByTowerMode(NORMAL), 4);
    EXPECT_EQ(tower.GetStageIdByTowerMode(NORMAL), 110103);
    EXPECT_EQ(tower.GetTowerClearStateByTowerMode(NORMAL, 1), 4);
}

TEST_F(TowerInfoDBTest, ABattleAddsMissionsAndTakesNoneInNormal) {
    tower.SetTowerClearStateByTowerMode(NORMAL, 5, 2);
    tower.SetTowerClearStateByTowerMode(NORMAL, 5, 1);
    EXPECT_EQ(tower.GetTowerClearStateByTowerMode(NORMAL, 5), 2);
    tower.SetTowerClearStateJsonByTowerMode(HELL, 2, JSONObject::Parse(R"({"clear_state": {"2": {"1": 1, "3": 1}}})"));
    EXPECT_EQ(tower.GetTowerClearStateByTowerMode(HELL, 2), 2);
    EXPECT_FALSE(tower.CheckTowerPerfectClearByTowerMode(HELL));
    for (int32_t floor = 1; floor <= Hell().GetHellStageCount(); ++floor)
        tower.SetTowerClearStateByTowerMode(HELL, floor, 9);
    EXPECT_TRUE(tower.CheckTowerPerfectClearByTowerMode(HELL));
}

// The server draws for the slots 3, 1 and 2 what the screens show in the places 1, 2 and 3.
TEST_F(TowerInfoDBTest, HellKnowsItsHeroesAndWhichFloorsAreOpen) {
    Read(R"({"hell_mode": {"challenge_unit_list": {"3": 10003, "1": 10001}, "clear_count_today": 3,
             "enter_highest_floor": 5, "floor_challenge_reset_info": {"5": {"reset_all": 1, "reset_single": 1}}}})");
    EXPECT_EQ(Hell().GetUnitRscIdByIndex(1), 10003);
    EXPECT_EQ(Hell().GetUnitRscIdByIndex(2), 10001);
    EXPECT_FALSE(Hell().IsChallengeUnitSettting());
    EXPECT_EQ(TowerInfoDB::GetSlotIdBySlotIndex(1), 3);
    EXPECT_EQ(TowerInfoDB::GetSlotIndexBySlotId(99), 1);
    EXPECT_FALSE(Hell().IsFloorResetCountMission(5));
    EXPECT_TRUE(Hell().IsFloorResetCountMission(4));
    EXPECT_TRUE(Hell().IsNotPlayFloor(4));
    EXPECT_TRUE(Hell().IsPlayFloor(5));
    EXPECT_FALSE(Hell().IsPlayFloor(6));  // The day's new floors are used up.
    EXPECT_TRUE(Hell().IsNextFloorReset(6));
}

TEST_F(TowerInfoDBTest, TheDrawsOfYesterdayCountInNoWorld) {
    auto& phone = NativeBridgeInterface::getInstance();
    phone.setServerTimeZone("Asia/Seoul");
    constexpr float kDay = 24 * 60 * 60;
    Time::SkipRealtime(kDay);  // The clock of tests begins with no time at all.
    for (const char* world : {"US/Pacific", "Asia/Seoul"}) {
        phone.setLocalServerTimeZone(world);
        Read(R"({"hell_mode": {"challenge_unit_reset_count_all": 1, "challenge_unit_reset_count_single": 1}})");
        EXPECT_EQ(Hell().ResetCountAllAndSingle(), 2) << world;
        Time::SkipRealtime(kDay);
        EXPECT_EQ(Hell().ResetCountAllAndSingle(), 0) << world;
    }
}

TEST_F(TowerInfoDBTest, APlaceAsksForPurposeClassStarsAndLevel) {
    QFUnitInstance hero;
    hero.SetRSC_ID(10001);  // An attacker.
    hero.quality_now = 4;
    hero.lv = 20;
    const struct {
        TowerUnitRandomSlot slot;
        bool isMet;
    } kCases[] = {
        {{.quality = 4, .level = 20, .class_index = 2, .purpose = 1}, true},
        {{.quality = 4, .level = 20, .purpose = 1}, true},
        {{.quality = 5, .level = 20, .purpose = 1}, false},
        {{.quality = 4, .level = 21, .purpose = 1}, false},
        {{.class_index = 1, .purpose = 1}, false},
        {{.purpose = 2}, false},
    };
    for (const auto& [slot, isMet] : kCases) EXPECT_EQ(HellModeInfo::Meets(slot, hero), isMet);
}

}  // namespace
}  // namespace gh
