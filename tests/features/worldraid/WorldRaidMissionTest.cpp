#include <gmock/gmock.h>

#include "app/Game.h"
#include "features/worldraid/WorldRaidManager.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

// Each wave asks for another mission, so that all are judged by the one that is fought.
class WorldRaidMissionTest : public BattleTest {
protected:
    WorldRaidMissionTest() { category = DUNGEON_CATEGORY::WORLD_RAID; }

    static WorldRaidMissionInfoDB& Missions() { return Game::worldRaidManager().worldRaidMissionDB; }

    void BeginWave(const Fighters& heroes, const Fighters& enemies) {
        Fight(heroes, enemies);
        auto& asked = Game::worldRaidManager().worldRaidDungeonInfo.MissionStateServer;
        for (int32_t mission = 1001; mission <= 1007; ++mission) asked.Add(mission, mission);
        Missions().BattleInit();
        Missions().WaveInit(Battle::Instance()->heroSquad, Battle::Instance()->enemySquad);
    }
    static std::vector<int32_t> Cleared() {
        std::vector<int32_t> cleared;
        for (int32_t wave = 1001; wave <= 1007; ++wave) {
            Missions().ClearCheck(wave);
            if (Missions().IsClearByWaveId(wave)) cleared.push_back(wave);
        }
        return cleared;
    }
    static Fighter Of(int32_t attribute, int place) {
        Fighter fighter{.place = place};
        fighter.row.attribute = attribute;
        return fighter;
    }
};

TEST_F(WorldRaidMissionTest, AreClearedByHowTheWaveIsFought) {
    BeginWave({Of(1, 0), Of(2, 1), Of(3, 2), Of(4, 3), Of(5, 4)}, {{.atk = 2000, .place = 8}});
    EXPECT_THAT(Cleared(), ElementsAre(1001, 1002, 1003, 1004, 1005, 1006));
    Missions().useTurn = 25;
    EXPECT_THAT(Cleared(), ElementsAre(1001, 1002, 1003, 1004, 1005, 1006));
    ++Missions().useTurn;
    ++Missions().rebirthCount;
    Attack(Enemy(8));
    EXPECT_THAT(Cleared(), ElementsAre(1004, 1005, 1006));
    EXPECT_EQ(Missions().GetJSON().Print(), R"([{"1004":1004},{"1005":1005},{"1006":1006}])");
}

TEST_F(WorldRaidMissionTest, DependOnThePartyAndItsPlaces) {
    BeginWave({Of(1, 4), Of(1, 5)}, {{.atk = 10, .place = 4}});
    EXPECT_THAT(Cleared(), ElementsAre(1001, 1002, 1003, 1005));
    Attack(Hero(5));
    EXPECT_EQ(Missions().useTurn, 1);
    Missions().AddDamage(heroIds[4]);
    Missions().AddDamage(heroIds[5]);
    EXPECT_THAT(Cleared(), ElementsAre(1001, 1002, 1003));
}

TEST_F(WorldRaidMissionTest, AskNothingOfASummonedCreature) {
    BeginWave({Of(1, 0), Of(2, 4)}, {{.place = 4}});
    Hero(4).isSummoned = true;
    Missions().WaveInit(Battle::Instance()->heroSquad, Battle::Instance()->enemySquad);
    Hero(4).KillUnit();
    Settle();
    ASSERT_TRUE(RunUntil([] { return Hero(4).STATUS() == BattleSquadSlot::STATUS_TYPE::DIED; }));
    EXPECT_TRUE(Hero(4).Rebirth(100, false));
    EXPECT_THAT(Cleared(), ElementsAre(1001, 1002, 1003, 1005, 1006));
}

}  // namespace
}  // namespace gh
