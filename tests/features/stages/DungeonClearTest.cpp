#include <gmock/gmock.h>

#include "standin/player/Player.h"
#include "support/StageTest.h"

namespace gh {
namespace {

// The last stages whose dungeons give a ticket, a piece of equipment and a hero.
class DungeonClearTest : public StageTest, public testing::WithParamInterface<int32_t> {
protected:
    DungeonClearTest() : StageTest("seasoned") {}
};

TEST_P(DungeonClearTest, TheThingsOfTheRewardReachTheStores) {
    ChangePlayer([](StandIn::Player& player) {
        player.stars.erase(GetParam());
        std::erase(player.cleared_dungeons, GetParam() / 100);
        std::erase(player.rewarded_dungeons, GetParam() / 100);
    });
    StartStage(GetParam());
    WinByForce();
    ShowWholeResult();
    while (TopPopup() != Game::DUNGEON_GET_REWARD_POPUP_STATE && Game::CountSubGameStateStack() > 0) {
        Game::PopSubGameState();
        RunFor(2);
    }
    ASSERT_EQ(TopPopup(), Game::DUNGEON_GET_REWARD_POPUP_STATE);
    RunFor(1);
    Tap("Button_OK");
    RunRequests();
    ExpectSameAfterLogin();
}

INSTANTIATE_TEST_SUITE_P(, DungeonClearTest, testing::Values(306, 506, 706));

}  // namespace

}  // namespace gh
