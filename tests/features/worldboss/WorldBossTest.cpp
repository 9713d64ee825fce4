// The world boss in a Monday's league, as the seasoned player meets it.

#include <gmock/gmock.h>

#include "app/startup/GameTexts.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleFinish.h"
#include "battle/result/BattleResult.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "features/achievements/AchievementManager.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/WorldBossActiveSkillSet.h"
#include "features/worldboss/requests/BossBattleRequests.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldboss/screens/BossRaidRewardPreviewPopupState.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "features/worldboss/screens/BossUnitInfoPopupState.h"
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"
#include "standin/player/Player.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/WorldBoss.h"
#include "support/ModeTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

class WorldBossTest : public ModeTest {
protected:
    WorldBossTest() { LoadGameTexts(LocalizedText::GetLanguageCode()); }

    static void GoTo(DateTime date) {
        Time::SetWallClock(StandIn::UtcOf(StandIn::dayZone, date));
        Send<QFReqAccountTimeInfo>();
        if (PopupState* screen = Game::SubGameStateOBJECT()) screen->GameLoop();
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
    static void OpenScreen() {
        Game::Instance()->StartRoutine(BossRaidUIPopupState::CreateCoroutine());
        Settle();
    }
    // Past the reward of the last league.
    void OpenAfterReward() {
        Send<QFReqBossUserState>();
        Send<QFReqRankRewardBoss>();
        Game::ClearSubGameState(true);
        OpenScreen();
    }
    static void ChooseMonday() {
        BattleInfo::CurrentBossRaidItem = BossRaidInfo::Instance().GetRaidItem(1);
        BossRaidUIPopupState::BossIndex = 1;
    }
    static StartRequest AskForMonday() {
        const JSONObject abilities = PartyDB::Instance().partySet.CurParty().GetPartyAbilityInfo();
        return StartRequest::Of<QFReqBattleStartBoss>(240101, false, abilities);
    }
    void BeginMonday() {
        Send<QFReqBossMatchBossList>();
        Choose(240101);
        ChooseMonday();
        Begin(AskForMonday());
        AwaitBattle();
    }
    static int32_t TriesLeft() { return GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount; }
};

TEST_F(WorldBossTest, TheChooserTellsUntilWhenTheBossIsOpenOrClosed) {
    GoTo({2026, 6, 2, 21, 15, 30});
    WorldBossDungeonSelectPopupState::OnOpen();
    Settle();  // It asks for the world raid first.
    EXPECT_THAT(ScreenTexts(), Contains(StartsWith("Time left 02:44:")));
    EXPECT_TRUE(CanTap("EquipDungeonListItem1/04Button/Button_On"));

    GoTo({2026, 6, 7, 12, 0});
    EXPECT_THAT(ScreenTexts(), Contains(StartsWith("Results in 1")));
    Tap("EquipDungeonListItem1/04Button/Button_Off");
    EXPECT_THAT(ToastText(), HasSubstr("1"));
    Game::ClearSubGameState(true);
    OpenScreen();
    EXPECT_FALSE(Game::IsStackedSubGameState(BossRaidUIPopupState::kId));
    EXPECT_THAT(ToastText(), HasSubstr("weekly ranking"));
}

TEST_F(WorldBossTest, EachWeekdayHasItsBossAndSaturdayHasAll) {
    using enum BossRaidItem::PlayableState;
    const auto openBosses = [] {
        std::string open;
        for (const auto& boss : BossRaidInfo::Instance().raid_list)
            if (boss->GetPlayableState() == Playable) open += std::to_string(boss->Index);
        return open;
    };
    Send<QFReqBossMatchBossList>();
    const std::pair<int, std::string> days[] = {{1, "1"}, {3, "3"}, {5, "5"}, {6, "12345"}, {7, ""}};
    for (const auto& [day, open] : days) {
        GoTo({2026, 6, day, 22, 30});
        EXPECT_EQ(openBosses(), open) << day;
    }
    GoTo({2026, 6, 6, 22, 30});
    EXPECT_EQ(BossRaidInfo::RemainBossSeconds() / 60, 29);
    BossRaidInfo::Instance().league.start = static_cast<int32_t>(Time::WallClock()) + 99;
    EXPECT_EQ(BossRaidInfo::Instance().raid_list.front()->GetPlayableState(), WaitLeagueStart);

    // Who has beaten a boss may leave it to the automatic mode. This player has beaten Monday's.
    constexpr int32_t kColossusBeaten = 3201;
    for (int32_t day = BossRaidInfo::MON; day <= BossRaidInfo::FRI; ++day) {
        EXPECT_EQ(BossRaidInfo::IsBossRaidAutoBattle(day), day == BossRaidInfo::MON) << day;
        AchievementManager::GetAchievementByRscId(kColossusBeaten + day - BossRaidInfo::MON)->do_cnt = 1;
        EXPECT_TRUE(BossRaidInfo::IsBossRaidAutoBattle(day)) << day;
    }
    EXPECT_FALSE(BossRaidInfo::IsBossRaidAutoBattle(BossRaidInfo::SAT));
    BattleInfo::CurrentBossRaidItem = BossRaidInfo::Instance().GetRaidItem(1);
    EXPECT_TRUE(BossRaidInfo::IsBossRaidAutoBattle(BossRaidInfo::SAT));
}

TEST_F(WorldBossTest, TheLastLeaguesRewardComesOnceAndThenItsBox) {
    OpenScreen();
    EXPECT_EQ(TopPopup(), Game::WORLD_BOSS_REWARD_POPUP_STATE);
    EXPECT_THAT(ScreenText(), HasSubstr("700"));
    RunFor(1);
    Finger::TapAt({40, 300});
    Settle();
    EXPECT_EQ(TopPopup(), Game::RANK_RANDOM_REWARD_POPUP_STATE);
    RunFor(2);
    Finger::TapAt({40, 300});
    RunFor(4);
    EXPECT_THAT(ScreenText(), HasSubstr("x80"));
    Finger::TapAt({40, 300});
    Settle();
    EXPECT_EQ(TopPopup(), BossRaidUIPopupState::kId);
    Game::ClearSubGameState(true);
    OpenScreen();
    EXPECT_EQ(TopPopup(), BossRaidUIPopupState::kId);
    ExpectSameAfterLogin();
}

TEST_F(WorldBossTest, ALeagueIsPaidByTheRankingAtItsEnd) {
    const BossRaidInfo& info = BossRaidInfo::Instance();
    GoTo({2026, 6, 1, 9, 0});
    BeginMonday();
    TheBattle().SetBossScore(230'000);
    TheBattle().SetState(BATTLE_STATE::WIN);
    ShowWholeResult();
    EXPECT_LE(info.MyInfo.Rank(), 10);
    GoTo({2026, 6, 6, 22, 50});
    Send<QFReqBossUserState>();
    const int32_t lastGroup = info.MyInfo.group;
    EXPECT_GT(info.MyInfo.Rank(), 10);
    GoTo({2026, 6, 6, 23, 30});
    Send<QFReqBossUserState>();
    EXPECT_EQ(info.MyInfo.group, lastGroup) << "nobody fights while the results are settled";
    GoTo({2026, 6, 8, 9, 0});
    for (int league = 0; league < 2; ++league) {  // That of the league before still waits.
        Send<QFReqBossUserState>();
        Send<QFReqRankRewardBoss>();
    }
    EXPECT_EQ(info.rank_reward_quantity, Game::RSC().reward_rank_boss_raid->list[lastGroup - 1].reward_qty);
}

TEST_F(WorldBossTest, AfterARefusedRewardTheStateIsAskedForAnew) {
    server.FailNext("QFReqRankRewardBoss", 7777);
    OpenScreen();
    ConfirmErrorDialog();
    Settle();
    EXPECT_FALSE(Game::IsStackedSubGameState(BossRaidUIPopupState::kId));
    TakeSentApis();
    OpenScreen();
    EXPECT_THAT(TakeSentApis(), Contains("QFReqBossUserState"));
}

TEST_F(WorldBossTest, TheScreenTellsWhyABossCantBeFought) {
    GoTo({2026, 6, 3, 12, 0});
    OpenAfterReward();
    EXPECT_THAT(ScreenText(), HasSubstr("The Thornmother"));
    Tap("4/04Button/Button_Off");  // Tuesday's, behind the others.
    EXPECT_EQ(ToastText(), LocalizedText::Get("Bossraid_NoticeBossraidEndTime"));

    GoTo({2026, 6, 4, 0, 5});  // The next day's boss comes first by itself.
    TapAndWait("0/04Button/Button_On");
    EXPECT_EQ(TopPopup(), Game::PARTY_SELECT_UI_POPUP_STATE);
    EXPECT_EQ(BossRaidUIPopupState::BossIndex, 4);
    Tap("Auto_Button_off");
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIPopupState_WorldBossAutoPlayNotUse"));
    EXPECT_THAT(ScreenText(), HasSubstr("100/100 points, each time one and the price beside it (not now)"));
    PressBackKey();
    Settle();
    GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount = 0;
    BossRaidInfo::Instance().NotifyViewObserver(BossRaidInfo::SubDB::State);
    Tap("0/04Button/Button_On");
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIPopupState_BossCannotPlay"));

    ChangePlayer([](StandIn::Player& player) { player.slots.equipment = 1; });
    OpenAfterReward();
    TapAndWait("0/04Button/Button_On");
    EXPECT_THAT(ScreenText(), HasSubstr(LocalizedText::Get("Common_EquipementIsFull")));
}

TEST_F(WorldBossTest, ABossAndItsSkillsAreExplained) {
    OpenAfterReward();
    TapAndWait("0/02BossImage/Frame");
    EXPECT_THAT(ScreenText(), HasSubstr("It has slept in its crater"));
    TapAndWait("05Button_Ok");

    const auto enemy = std::make_shared<QFUnitInstance>();
    enemy->SetRSC_ID(20112);
    BossUnitInfoPopupState::OpenPopup(enemy, PopupState::PopupPosition::LEFT, true);
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"Saltglass Kraken, Water", "???"}));
    EXPECT_TRUE(CanTap("04SkillIcon/3"));
    EXPECT_FALSE(CanTap("04SkillIcon/4"));
}

TEST_F(WorldBossTest, BothRankingsShowAndThePreviewMarksTheOwnGroup) {
    OpenAfterReward();
    TapAndWait("Ranking");
    EXPECT_FALSE(BossRaidInfo::Instance().rank_global.empty());
    const std::string all = ScreenText();
    TapAndWait("00Button_Rank");
    EXPECT_EQ(BossRaidInfo::Instance().rank_friend.size(), 4);
    EXPECT_NE(ScreenText(), all);
    EXPECT_THAT(ScreenTexts(), Contains("Veteran1001"));

    TapAndWait("Rewards");
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"1st", "~10th", "~50th", "~10%"}));
    for (const auto& [rank, word] : {std::pair(2, "2nd"), {3, "3rd"}, {11, "11th"}, {21, "21th"}})
        EXPECT_EQ(BossRaidRewardPreviewPopupState::RankWord(rank), word);
}

TEST_F(WorldBossTest, ABattleIsPaidForAndScoredAndTheNextGoesOnWhereItHasEnded) {
    Send<QFReqBossMatchBossList>();
    Prove({"Boss", 240101, ChooseMonday, AskForMonday});
    const JSONObject finish = LastSent("QFReqBattleFinishBoss");
    EXPECT_EQ(finish["winner"].Int32(), 1);
    Send<QFReqBossUserState>();
    server.ReplyNext("QFReqBossMatchBossList", JSONObject::Object());
    Send<QFReqBossMatchBossList>();
    EXPECT_EQ(TriesLeft(), 1) << "an empty answer tells nothing";
    const int32_t rank = BossRaidInfo::Instance().MyInfo.Rank();
    ExpectSameAfterLogin();
    EXPECT_EQ(BossRaidInfo::Instance().MyInfo.Rank(), rank);
}

TEST_F(WorldBossTest, TheNextBattleSkipsTheWavesBeforeTheFurthestTwo) {
    Send<QFReqBossUserState>();
    BeginMonday();
    --GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount;  // As the party screen does.
    RunTo(BATTLE_STATE::WAVE_READY, 30);
    EXPECT_EQ(TheBattle().wave_num, 2);
    EXPECT_GT(TheBattle().BossScore(), 0);

    const int32_t best = BattleInfo::CurrentBossRaidItem->BestHighScore;
    TheBattle().finish.BattlePauseExitButton();
    AwaitVillage();
    EXPECT_EQ(TriesLeft(), 2);
    EXPECT_EQ(BossRaidInfo::Instance().GetRaidItem(1)->BestHighScore, best);
    ExpectSameAfterLogin();
}

TEST_F(WorldBossTest, WhoHasNotComeFarBeginsWithTheFirstWave) {
    server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::WorldBoss>().bosses[1].wave = 2; });
    Send<QFReqBossUserState>();
    BeginMonday();
    EXPECT_EQ(BattleInfo::CurrentBossRaidItem->StartWave, 1);
}

TEST_F(WorldBossTest, WhatABattleHasOutlastedIsNotFoughtAgain) {
    const struct {
        DateTime begun, ended;
        std::string_view reason;
    } cases[] = {{{2026, 6, 1, 23, 58}, {2026, 6, 2, 0, 1}, "Bossraid_NoticeBossraidEndTime"},
                 {{2026, 6, 6, 22, 58}, {2026, 6, 6, 23, 1}, "Common_BlockGame"}};
    for (const auto& [begun, ended, reason] : cases) {
        GoTo(begun);
        BeginMonday();
        RunTo(BATTLE_STATE::WAVE_READY, 30);
        GoTo(ended);
        TheBattle().SetState(BATTLE_STATE::WIN);
        ShowWholeResult();
        EXPECT_GT(TriesLeft(), 0);
        RunFor(3);
        Finger::TapAt({640, 360});  // The chest.
        RunFor(8);
        EXPECT_THAT(ScreenText(), HasSubstr("Fight again (not now)"));
        Tap("Fight again");
        EXPECT_EQ(ToastText(), LocalizedText::Get(reason));
        Tap("Leave");
        AwaitVillage();
    }
}

TEST_F(WorldBossTest, ARefusedStartGivesTheTryBack) {
    GameTest::Enter(Game::PLAY_STATE);
    OpenAfterReward();
    TapAndWait("0/04Button/Button_On");
    const auto& heroes = *Game::Popup<PartySelectUIPopupState>().RootObj()->GetComponentInChildren<UnitScrollList>();
    Finger::TapAt(Finger::PointOf(*heroes.FindUnitIconByUnitID(107)));
    server.FailNext("QFReqBattleStartBoss", 7777);
    TapAndWait("Start_Button");
    RunFor(3);
    RunRequests();
    ConfirmErrorDialog();
    Settle();
    EXPECT_EQ(TriesLeft(), 3);
}

TEST_F(WorldBossTest, AnEnemysSkillsGetOneOfTwoAlternativesForAllWhoHaveThem) {
    auto& sets = *Game::RSC().active_skill_set;
    sets.dic.Set(112, {.active_skill_set_rsc_id = 112, .active_skill1_rsc_id = 101, .active_skill2_rsc_id = 102});
    sets.dic.Set(106, {.active_skill_set_rsc_id = 106, .active_skill1_rsc_id = 103});
    BeginMonday();
    Random::Script({1, 1});
    WorldBossActiveSkillSet skills;
    skills.Init();
    EXPECT_THAT(skills.activeSkillSet, ElementsAre(testing::Pair(106, 103), testing::Pair(112, 102)));
    EXPECT_THAT(Game::RSC().unit->dic.At(20102).variable_active_skill_id_list, ElementsAre(102, 103));
}

}  // namespace
}  // namespace gh
