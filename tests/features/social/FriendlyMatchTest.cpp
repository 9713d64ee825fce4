#include <gmock/gmock.h>

#include "battle/squads/BattleSquad.h"
#include "features/parties/Party.h"
#include "features/social/QFSocial.h"
#include "features/social/screens/SocialPopupState.h"
#include "player/UserStat.h"
#include "support/StageTest.h"

namespace gh {
namespace {

class FriendlyMatchTest : public StageTest {
protected:
    FriendlyMatchTest() : StageTest("seasoned") {}
};

TEST_F(FriendlyMatchTest, ItCostsAndPaysNothingAndEndsOnTheFriendsScreen) {
    Enter(Game::PLAY_STATE);
    const auto settle = [] {
        RunRequests();
        RunFor(1);
    };
    Party& party = QFSocial::Friendly_match_party();
    party.partySlotList[4].unit_id = 112;
    const auto goods = [] { return std::pair(UserStat::MyStat().Energy(), UserStat::MyStat().Gold()); };
    const auto before = goods();

    Game::PushSubGameState(SocialPopupState::kId);
    settle();
    Tap("TopButton01");
    settle();
    Tap("Rows/0/Button_Visit");
    settle();
    Tap("03Battle Button");
    settle();
    Tap("PartySelectUI/Start_Button2");
    AwaitBattle();
    EXPECT_EQ(BattleInfo::Instance().EnemyName, "Maple");
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);
    TheBattle().enemySquad.KillUnitAll();
    ASSERT_TRUE(RunUntil([] { return CanTap("OK"); }, 60)) << ScreenText();
    Tap("OK");
    AwaitVillage();
    settle();
    EXPECT_EQ(TopPopup(), SocialPopupState::kId);
    EXPECT_EQ(goods(), before);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
