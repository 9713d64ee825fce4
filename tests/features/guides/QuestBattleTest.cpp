// What quests and graduation make of a real battle.

#include "data/schema/PlayerRows.h"
#include "engine/input/Finger.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/screens/BeginnerGraduationPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "standin/rules/Friends.h"
#include "support/StageTest.h"

namespace gh {
namespace {

class SeasonedBattleTest : public StageTest {
protected:
    SeasonedBattleTest() : StageTest("seasoned") {}
};

TEST_F(SeasonedBattleTest, AWinWithAFriendsHeroCountsForNoBeginnersQuest) {
    constexpr int32_t kFourthFloor = 160104;
    const auto finishes = [&](bool borrows) {
        Restart();
        Choose(kFourthFloor);
        const auto friends = QFSocial::Instance().Friends();
        Party& party = PartyDB::Instance().partySet.CurParty();
        if (borrows)
            party.SetHelper(party.GetIndexOfSlot(party.GetEmptySlot()) + 1, friends.front()->userid,
                            friends.front()->representer.unit_id);
        Begin();
        AwaitBattle();
        WinByForce();
        ShowWholeResult();
        return BeginnerGuideManager::GetQuestByType(BeginnerQuest::CATEGORY::JewelDungeon,
                                                    BeginnerQuest::QUEST_TYPE::JEWELDUNGEON_4FLOOR_CLEAR)
            ->Rewardable();
    };
    EXPECT_FALSE(finishes(/*borrows=*/true));
    EXPECT_TRUE(finishes(/*borrows=*/false));
}

using GrownBeginnerTest = StageTest;

TEST_F(GrownBeginnerTest, WhoOutgrowsTheBeginnersInBattleIsPaidAndTheResultGoesOn) {
    constexpr size_t kNextLevel = 26;
    for (const bool isRefused : {true, false}) {
        ChangePlayer([](StandIn::Player& player) {
            player.exp = player.tables.user_level->list.at(kNextLevel - 1).exp_floor_this_level - 1;
            player.Of<StandIn::Friends>().graduated = 0;
        });
        if (isRefused) server.FailNext("QFReqFriendTransition", ServerReturnCodes::FAILURE_NOT_EXIST_FRIEND);
        StartStage(101);
        WinByForce();
        ShowWholeResult();
        ASSERT_EQ(TopPopup(), Game::LEVEL_UP_POPUP_STATE);
        Finger::TapAt({20, 20});
        RunFor(2);
        EXPECT_EQ(Game::IsStackedSubGameState(BeginnerGraduationPopupState::kId), !isRefused);
        EXPECT_EQ(UserStat::MyStat().IsBeginnerGradutionGift, isRefused);
        isRefused ? ConfirmErrorDialog() : Tap("OK");
        RunFor(3);
        EXPECT_TRUE(CanTap("Button_Replay")) << ScreenText();
    }
}

}  // namespace
}  // namespace gh
