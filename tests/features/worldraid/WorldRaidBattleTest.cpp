// The party screen of the world raid, and the battle behind it.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "app/startup/GameTexts.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleFinish.h"
#include "battle/result/BattleResult.h"
#include "battle/squads/BattleSquad.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "features/chat/ChatNotifyFrame.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/WorldRaid.h"
#include "support/ModeTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

constexpr std::string_view kStart = "Start_Default_Button";

class WorldRaidBattleTest : public ModeTest {
protected:
    WorldRaidBattleTest() {
        LoadGameTexts(LocalizedText::GetLanguageCode());
        Send<QFReqRaidUserState>();
        Send<QFReqRaidUserReward>();
        Send<QFReqRaidUserState>();
        Send<QFReqRaidMemberRewardType>(WorldRaidUserInfo::kRival);
        Game::ClearSubGameState(true);
        RunRequests();
    }

    static WorldRaidManager& Raid() { return Game::worldRaidManager(); }
    static WorldRaidPartySelectUIPopupState& Screen() { return Game::Popup<WorldRaidPartySelectUIPopupState>(); }
    static void OpenParty() {
        GameTest::Enter(Game::PLAY_STATE);
        WorldRaidPartySelectUIPopupState::OnOpen();
        Settle();
    }
    static void Settle() {
        RunRequests();
        RunFor(1.2);
    }
    static void TapAndWait(std::string_view control) {
        Tap(control);
        Settle();
    }
    static void Leave(int64_t heroId) {
        Screen().Deck().ExcludeMember(*UnitManager::GetUnit(heroId, UserStat::MyStat().Userid));
        Screen().SetUI();
        Settle();
    }
    void ChangeRaid(const std::function<void(StandIn::WorldRaid&)>& change) {
        server.WithPlayer([&](StandIn::Player& player) { change(player.Of<StandIn::WorldRaid>()); });
        Send<QFReqRaidUserState>();
    }
};

TEST_F(WorldRaidBattleTest, TheScreenNamesAMissionThatThisPartyCanFulfil) {
    OpenParty();
    EXPECT_THAT(ScreenTexts(), Contains("Bring all five elements"));
    Leave(103);
    EXPECT_THAT(ScreenTexts(), Contains("Lose no hero"));  // 101 stands before an enemy of the third wave.
    Leave(101);
    EXPECT_THAT(ScreenTexts(), Contains("Stand on no enemy's place"));

    Raid().worldRaidDungeonInfo.MissionStateServer.SetItem(2701012, 1999);  // Of a newer server.
    TapAndWait("MissionInfo");
    EXPECT_THAT(ScreenTexts(), Contains("Wave 4: Lose no hero"));
    for (const int64_t hero : {102, 104, 105}) Leave(hero);
    EXPECT_THAT(ScreenTexts(), Not(Contains("Lose no hero")));
    TapAndWait(kStart);
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_AlertMemberCountZero"));
    PressBackKey();
    Settle();
    EXPECT_FALSE(Screen().IsOpen());
}

TEST_F(WorldRaidBattleTest, ItTellsWhenThereAreNewBattles) {
    ChangeRaid([](StandIn::WorldRaid& raid) { raid.battles.assign(2, {.day = StandIn::DayOf(raid.week)}); });
    OpenParty();
    TapAndWait(kStart);
    EXPECT_THAT(ToastText(), HasSubstr("There are more in "));
    ChangeRaid([](StandIn::WorldRaid& raid) { raid.battles.assign(3, {}); });
    RunFor(1);
    TapAndWait(kStart);
    EXPECT_EQ(ToastText(), LocalizedText::Get("WorldRaidPartySelectUIPopupState_NoBattleCount"));
}

TEST_F(WorldRaidBattleTest, ARefusedSaveLeavesTheScreenFree) {
    OpenParty();
    Leave(103);
    server.FailNext("QFReqPartyListSetting", 7777);
    Tap(kStart);
    RunFor(3);
    ConfirmErrorDialog();
    Settle();
    TapAndWait("Close_Button");
    EXPECT_FALSE(Screen().IsOpen());
    ExpectSameAfterLogin();
}

TEST_F(WorldRaidBattleTest, WhenTheRaidEndsTheScreenClosesAndForgetsTheParty) {
    OpenParty();
    Leave(103);
    Raid().worldRaidTimeDB = {};
    RunFor(1.2);
    EXPECT_FALSE(Screen().IsOpen());
    EXPECT_EQ(ToastText(), LocalizedText::Get("WorldRaidUIPopupState_EndWorldRaid"));
    ExpectSameAfterLogin();
}

TEST_F(WorldRaidBattleTest, ABattleIsPaidForScoredAndKept) {
    Prove({"Raid", 270101});
    EXPECT_EQ(LastSent("QFReqBattleFinishRaid")["giveup"].Int32(), 0);
    EXPECT_EQ(Raid().worldRaidUserInfo.battle_count_sum, 2);
    Send<QFReqGoodsState>();
    ExpectSameAfterLogin();
}

TEST_F(WorldRaidBattleTest, FourWavesAreFoughtAndTheirMissionsPay) {
    OpenParty();
    Tap(kStart);
    AwaitBattle();
    PlayByItself();
    ASSERT_TRUE(RunUntil(
        [] {
            if (TheBattle().state == BATTLE_STATE::FIGHTING) TheBattle().enemySquad.KillUnitAll();
            return TheBattle().state == BATTLE_STATE::RESULT;
        },
        120));
    const JSONObject finish = LastSent("QFReqBattleFinishRaid");
    EXPECT_EQ(finish["cleared_wave"].Int32(), 4);
    EXPECT_EQ(finish["mission_state"].Count(), 2);  // Somebody stands on an enemy's place.
    const WorldRaidUserInfo& me = Raid().worldRaidUserInfo;
    EXPECT_EQ(me.cleard_wave, 4);
    EXPECT_EQ(me.MissionState.Count(), 2);
    ASSERT_EQ(Raid().worldRaidMissionDB.MissionReward.size(), 1);  // Both pay crystals.
    EXPECT_EQ(Raid().worldRaidMissionDB.MissionReward.front().GoodsQty, 70);
    EXPECT_EQ(me.battle_score, me.best_score);
    EXPECT_EQ(me.MyScore(), me.best_score);

    RunFor(2);
    EXPECT_THAT(ScreenText(), HasSubstr("Crystal x70"));
    TapAndWait("OK");
    RunFor(5);
    Finger::TapAt({640, 360});  // The chest.
    ChatNotifyFrame::Instance()->NotifyMessage({"Good luck!", {}});
    RunFor(8);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Good luck!"))) << "The turns that are left stand there.";
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"Gold x50,000", "1/2"}));
    for (const std::string_view line : {"04", "04wave", "05RaidPoint_Record"}) {
        for (const std::string_view mark : {"Rank_up", "Rank_down"})
            EXPECT_FALSE(TheBattle().result.panel.Get(Format("{0}/{1}", line, mark)).ActiveSelf())
                << line << ": nobody knew the group before";
    }
    TapAndWait("Fight again");
    EXPECT_TRUE(Screen().IsOpen());
    ExpectSameAfterLogin();
}

TEST_F(WorldRaidBattleTest, WhoGivesUpHasLostTheTryAndNothingElse) {
    Choose(270101);
    Begin();
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_READY, 30);
    TheBattle().SetBossScore(5000);
    TheBattle().finish.BattlePauseExitButton();
    AwaitVillage();
    EXPECT_EQ(Raid().worldRaidUserInfo.BattlCount(), 1);
    EXPECT_EQ(Raid().worldRaidUserInfo.best_score, 0);
    ExpectSameAfterLogin();
}

TEST_F(WorldRaidBattleTest, AfterTheLastBattleOfARaidItsRewardWaits) {
    OpenParty();
    Tap(kStart);
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_READY, 30);
    TheBattle().SetBossScore(5000);
    Time::SetWallClock(Time::WallClock() + 7 * 86400);
    TheBattle().SetState(BATTLE_STATE::LOSE);
    RunFor(10);
    EXPECT_EQ(Raid().worldRaidUserInfo.best_score, 5000);
    EXPECT_EQ(Raid().worldRaidUserInfo.MyScore(), 5000) << "the result tells of the raid for which the battle counts";
    TheBattle().BattleEnd();
    AwaitVillage();
    Settle();
    EXPECT_THAT(ScreenTexts(), Contains("Take the reward"));
}

TEST_F(WorldRaidBattleTest, WithoutItsGroupTheResultIsLeftForTheVillage) {
    Choose(270101);
    Begin();
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_READY, 30);
    server.FailNext("QFReqCommonRaidGroupInfo", 7777);
    TheBattle().SetState(BATTLE_STATE::WIN);
    AwaitVillage();
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
