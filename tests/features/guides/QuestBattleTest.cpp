// What quests and graduation make of a real battle.

#include <gmock/gmock.h>

#include "battle/loop/BattleATB.h"
#include "battle/setup/StoryProgress.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/PlayerRows.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/screens/BeginnerGraduationPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/stages/DungeonDB.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "standin/rules/Friends.h"
#include "support/AsWritten.h"
#include "support/DeedWatch.h"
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

TEST_F(SeasonedBattleTest, TheFirstWinOnAStageCountsForWhatItsFileSays) {
    StartStage(101);
    RunTo(BATTLE_STATE::WAVE_READY);
    DeedWatch deeds;
    std::string counted;
    for (int32_t id = 101; id < 2800; ++id) {
        Stage* stage = DungeonDB::Instance().dungeonSet.GetDungeonStage(id);
        if (!stage) continue;
        stage->ClearStage = false;
        BattleInfo::Instance().SetStageInfoWithFloor(stage, 0);
        StoryProgress::NoteWin(3);
        counted += Format("{0}{1}\n", id, deeds.TakeText());
    }
    ExpectAsWritten(counted);
}

// With the hero who wears the skill in the party, each of these quests is the next of its chain. The story's counts
// with the win, whose reply first brings a new hero.
TEST_F(SeasonedBattleTest, ASkillCountsForTheQuestThatAsksForIt) {
    constexpr int32_t kStoryStage = 1503;
    Game::isFirstLoading = false;  // Else no hero is new.
    StartStage(kStoryStage);
    RunTo(BATTLE_STATE::WAVE_READY);
    for (const auto& [quest, stage] : {std::pair(2030, 160103), {3030, 150103}, {1120, kStoryStage}}) {
        SCOPED_TRACE(quest);
        Choose(stage);
        for (const auto& [id, record] : Game::beginnerguideInstanceDic()) {
            record->locked = id == quest ? IGuideInstance::kOpen : IGuideInstance::kLocked;
            record->do_cnt = record->rewarded = 0;
            record->ConditionCheckInit();
        }
        DeedWatch deeds;
        for (BattleSquadSlot* slot : TheBattle().heroSquad.squad) {
            for (const int32_t skill : {0, 1}) TheBattle().ATB.choice.SelectHeroSkill(slot, skill, false);
        }
        if (stage == kStoryStage) WinByForce();
        EXPECT_TRUE(BeginnerGuideManager::CurrentGuide(BeginnerQuest::CATEGORY{quest / 1000})->ConditionCompleted());
        EXPECT_THAT(deeds.TakeText(), testing::HasSubstr(Format(" +beginner{0}", quest)));
    }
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
