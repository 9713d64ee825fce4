// The sample story as a player meets it.

#include <gmock/gmock.h>

#include <set>

#include "app/Game.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleLogManager.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Random.h"
#include "player/UserStat.h"
#include "support/BattleChecker.h"
#include "support/StageTest.h"

namespace gh {
namespace {

class StoryTest : public StageTest {
protected:
    using StageTest::StageTest;

    // Answers whether automatic play wins it.
    bool Fight(int32_t stageId) {
        Restart();
        Random::Seed(stageId);
        StartStage(stageId);
        PlayByItself();
        BattleChecker checker;
        const bool isDecided = RunUntil(
            [&] {
                checker.Look();
                const BattleLog* action = TheBattle().logManager.GetCurLog();
                if (action && action->skill) skillsSeen.insert(action->skill->field_name);
                return TheBattle().state == BATTLE_STATE::JUDGE || TheBattle().state == BATTLE_STATE::LOSE;
            },
            600);
        EXPECT_TRUE(isDecided) << stageId << " does not end:\n" << ScreenText();
        EXPECT_THAT(checker.TakeBreaches(), testing::IsEmpty()) << stageId;
        return TheBattle().state == BATTLE_STATE::JUDGE;
    }

    void TakeIntoParty(int32_t rscId, int place) {
        server.WithPlayer([&](StandIn::Player& player) {
            player.parties[1].members[place] = std::ranges::find(player.heroes, rscId, &StandIn::OwnedHero::rsc_id)->id;
        });
    }

    std::set<std::string> skillsSeen;
};

class SeasonedStoryTest : public StoryTest {
protected:
    SeasonedStoryTest() : StoryTest("seasoned") {}
};

TEST_F(StoryTest, TheFirstDungeonTeachesANewPlayerToFillTheParty) {
    for (const int32_t stage : {101, 102, 103, 104}) ASSERT_TRUE(Fight(stage)) << stage;
    EXPECT_FALSE(Fight(105));

    TakeIntoParty(10004, 6);
    TakeIntoParty(10005, 3);  // Found on the way.
    EXPECT_TRUE(Fight(105) && Fight(106));

    EXPECT_GT(UserStat::MyStat().Level(), 1);
    EXPECT_THAT(skillsSeen, testing::IsSupersetOf({"Wide Swing", "Mending Rain", "Bark Wall", "Venom Dust", "Root Slam",
                                                   "Hedge Magic", "Call the Thicket"}));
}

// With three stars there, he may have them repeated by themselves.
TEST_F(SeasonedStoryTest, TheBestHeroesWinTheLastStagesThatAreCleared) {
    server.WithPlayer(
        [](StandIn::Player& player) { player.parties[1].members = {182, 112, 194, 0, 217, 0, 0, 157, 0}; });
    for (const int32_t stage : {1706, 2105, 2106}) EXPECT_TRUE(Fight(stage)) << stage;
}

class LaterStoryTest : public StoryTest, public testing::WithParamInterface<int32_t> {};

// A dungeon's last stage has all its enemies. Whoever wins, nothing is missing and nothing waits for a lesson.
TEST_P(LaterStoryTest, IsFoughtToItsEnd) {
    server.WithPlayer([](StandIn::Player& player) {
        for (StandIn::OwnedHero& hero : player.heroes) player.AddExp(hero, 30'000);
    });
    Fight(GetParam());
}

INSTANTIATE_TEST_SUITE_P(, LaterStoryTest, testing::Values(201, 206, 306, 406, 506, 606, 706));

}  // namespace
}  // namespace gh
