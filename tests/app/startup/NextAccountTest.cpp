// Two accounts log in, one after the other, in one run of the client.

#include "engine/base/Time.h"
#include "standin/StandInAccounts.h"
#include "support/ClientModel.h"
#include "support/Leftovers.h"
#include "support/PlayerThings.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using namespace testing;

class NextAccountTest : public StartupTest {
protected:
    void EnterAs(std::string_view startingPoint) {
        RunToTitle();
        // Chosen after the title is reached and before the touch, since the login that follows
        // uses it.
        servers->game.WithAccounts([&](StandInAccounts& accounts) { accounts.ChooseStartingPoint(startingPoint); });
        TouchAndRunToVillage();
    }
};

TEST_F(NextAccountTest, MeetsNothingOfAPlayerWhoHadEverything) {
    RunToTitle();
    // Taken before any login, as the state to compare with after the logout.
    const Leftovers leftovers;
    EnterAs("seasoned");
    // Opening these popups lets them fill whatever they keep about the player, so that it is
    // searched too.
    for (const auto id : {Game::WORLD_MAP_UI_POPUP_STATE, Game::HERO_PUB_UI_POPUP_STATE, Game::PET_MANAGE_POPUP_STATE,
                          Game::ARTIFACT_INFO_POPUP_STATE}) {
        Game::PushSubGameState(id);
        RunFor(1);
    }
    const auto things = ThingsOfThePlayer();
    // Without a good number of things to look for, finding none of them later would prove little.
    EXPECT_GT(things.size(), 100);

    Game::GoToTitle();  // Which ends the session.
    RunToTitle();
    EXPECT_THAT(leftovers.Find(), IsEmpty()) << "outlives the account; see app/AtLogout.h";
    ExpectForgotten(things);

    const int64_t date = Time::WallClock();
    EnterAs("novice");
    const ClientModel::Values afterAnother = ClientModel::ReadAll();
    Restart();
    // The clock goes back to the moment of the first novice login, so that values which depend on
    // time do not differ between the two runs.
    Time::SetWallClock(date);
    EnterAs("novice");
    EXPECT_EQ(ClientModel::Differences(afterAnother, ClientModel::ReadAll()), "");
}

}  // namespace
}  // namespace gh
