// From paying for a battle to its reward, against the stand-in server.

#include <gmock/gmock.h>

#include "app/SceneLoadState.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/result/BattleResult.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/BattlePrepareState.h"
#include "battle/setup/GameUIBattle.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/display/Painter.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/TutorialInstance.h"
#include "features/tutorials/TutorialType.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/player/Blocks.h"
#include "standin/rules/Battles.h"
#include "support/StageTest.h"

namespace gh {

namespace {

using Apis = std::vector<std::string>;
using Mishap = StandInGameServer::Mishap;
using Code = ServerReturnCodes;

class StageRoadTest : public StageTest {
protected:
    using StageTest::StageTest;

    static UserStat& Me() { return UserStat::MyStat(); }
    Apis TakeBattleApis() {
        Apis apis = TakeSentApis();
        std::erase_if(apis, [](const std::string& api) { return !api.starts_with("QFReqBattle"); });
        return apis;
    }
    static void ConfirmDialogs() {
        RunFor(1);
        if (ErrorDialogText()) ConfirmErrorDialog();
        RunRequests();
    }
    static void Picture(const std::string& name) {
        if (const char* folder = std::getenv("POPUP_PICTURES")) SavePicture(std::string(folder) + "/" + name + ".png");
    }
};

TEST_F(StageRoadTest, TheFirstStageIsPaidLoadedFoughtAndRewarded) {
    const int32_t energy = Me().Energy(), gold = Me().Gold(), crystals = Me().Crystal();
    const Stage& stage = Choose(101);
    Begin();
    std::vector<std::string> bar;
    ASSERT_TRUE(RunUntil([&] {
        for (const std::string& text : Game::GameState == Game::BATTLE_START_STATE ? ScreenTexts() : Apis()) {
            if (text.ends_with('%') && (bar.empty() || bar.back() != text)) bar.push_back(text);
        }
        return Game::GameState == Game::BATTLE_STATE;
    }));
    EXPECT_THAT(bar, testing::IsSupersetOf({"48%", "65%", "82%", "100%"}));
    EXPECT_EQ(Me().Energy(), energy - 3);

    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY);
    Picture("stage101");
    PlayByItself();
    RunTo(BATTLE_STATE::JUDGE);
    EXPECT_EQ(LastSent("QFReqBattleFinishNormal")["cleared_wave"].Int32(), 3);
    EXPECT_TRUE(BattleInfo::Instance().m_battle_loot_list.at(0).isLooted);
    EXPECT_EQ(TheBattle().result.reward.RewardItems()[0].rsc_id, 10007);
    EXPECT_EQ(stage.ClearStar, 3);
    EXPECT_EQ(Me().Gold(), gold + 300);
    EXPECT_EQ(Me().Crystal(), crystals + 15);

    ShowWholeResult();
    Picture("stage101-result");
    Tap("Button/Button_OK");
    AwaitVillage();
    ExpectSameAfterLogin();
}

TEST_F(StageRoadTest, TheSameSeedGivesTheSameThreeWavesAndOneFinishRequest) {
    std::vector<std::vector<int32_t>> courses[2];  // All hit points, at each change.
    for (auto& course : courses) {
        Random::Seed(7);
        StartStage(101);
        PlayByItself();
        ASSERT_TRUE(RunUntil(
            [&] {
                std::vector<int32_t> now;
                for (const BattleSquad* squad : {&TheBattle().heroSquad, &TheBattle().enemySquad})
                    std::ranges::transform(squad->squad, std::back_inserter(now), &BattleSquadSlot::HP);
                if (course.empty() || course.back() != now) course.push_back(now);
                return TheBattle().state == BATTLE_STATE::JUDGE;
            },
            300));
        EXPECT_EQ(TheBattle().wave_num, 3);
        EXPECT_EQ(TakeBattleApis(), Apis({"QFReqBattleStartNormal", "QFReqBattleFinishNormal"}));
    }
    EXPECT_EQ(courses[0], courses[1]);
}

TEST_F(StageRoadTest, AFallenHeroCostsAStarAndADungeonPaysOnce) {
    StartStage(106);
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);
    TheBattle().heroSquad.squad[4]->KillUnit();
    WinByForce();
    EXPECT_EQ(TheBattle().result.star, 2);
    EXPECT_EQ((*TheBattle().result.dungeonClearReward)["crystal"][0]["qty"].Int32(), 50);
    server.WithPlayer(
        [](StandIn::Player& player) { EXPECT_EQ(2 * player.heroes.At(101).exp, player.heroes.At(102).exp); });
    EXPECT_EQ(DungeonDB::Instance().dungeonSet.newDungeonNameAlertQueue, std::deque<int32_t>{2});

    StartStage(106);
    WinByForce();
    EXPECT_EQ(BattleInfo::CurrentStage->ClearStar, 3);
    EXPECT_FALSE(TheBattle().result.dungeonClearReward);
    ShowWholeResult();
    ExpectSameAfterLogin();
}

// --- A network that fails

TEST_F(StageRoadTest, AStartWhoseReplyIsLostIsPaidOnce) {
    const int32_t energy = Me().Energy();
    server.BreakNext(Mishap::Drop);
    StartStage(101);
    EXPECT_EQ(TakeBattleApis(), Apis({"QFReqBattleStartNormal", "QFReqBattleStateInfo"}));
    EXPECT_EQ(Me().Energy(), energy - 3);
}

TEST_F(StageRoadTest, AStartThatNeverArrivedIsSentOnceMore) {
    const int32_t energy = Me().Energy();
    server.FailNext("QFReqBattleStartNormal", Code::NETWORK_FAIL);
    server.BreakNext(Mishap::Empty);
    StartStage(101);
    EXPECT_EQ(TakeBattleApis(), Apis({"QFReqBattleStartNormal", "QFReqBattleStateInfo", "QFReqBattleStartNormal"}));
    EXPECT_EQ(Me().Energy(), energy - 3);
}

TEST_F(StageRoadTest, ASessionThatCannotBeCheckedEndsABattleAndAStartWithItsMessage) {
    StartStage(101);
    RunTo(BATTLE_STATE::WAVE_READY, 30);
    server.FailNext("QFReqBattleFinishNormal", Code::FAILURE_BATTLE_SESSION_EXPIRE);
    server.FailNext("QFReqUpdateCheckSession", StandIn::kBadRequest);
    TheBattle().SetState(BATTLE_STATE::WIN);
    ConfirmDialogs();
    AwaitVillage();

    Choose(101);
    Game::PushSubGameState(Game::PARTY_SELECT_UI_POPUP_STATE);
    server.FailNext("QFReqBattleStartNormal", Code::FAILURE_BATTLE_SESSION_EXPIRE);
    server.FailNext("QFReqUpdateCheckSession", StandIn::kBadRequest);
    server.TakeSeen();
    Begin();
    ConfirmDialogs();
    EXPECT_EQ(TakeBattleApis(), Apis({"QFReqBattleStartNormal"}));
    EXPECT_FALSE(Game::IsStackedSubGameState(Game::PARTY_SELECT_UI_POPUP_STATE));
}

// Its buttons still count from the stage that was won.
TEST_F(StageRoadTest, ANextStageThatIsRefusedLeavesTheResultAsItWas) {
    StartStage(101);
    WinByForce();
    ShowWholeResult();
    Tap("Next battle");
    ASSERT_TRUE(RunUntil([] { return CanTap("Start_Button"); })) << ScreenText();
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 102);
    server.FailNext("QFReqBattleStartNormal", Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR);
    Tap("Start_Button");
    ConfirmDialogs();
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 101);
}

TEST_F(StageRoadTest, ARefusedStartClosesThePartyScreenAndLoadsNothing) {
    for (const auto& [stage, api, screen, follows] :
         {std::tuple{101, "QFReqBattleStartNormal", Game::PARTY_SELECT_UI_POPUP_STATE, Apis{"QFReqGoodsState"}},
          {140101, "QFReqBattleStartRune", Game::RUNE_PARTY_SELECT_POPUP_STATE, {"QFReqGoodsState"}},
          {110101,
           "QFReqBattleStartTower",
           Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE,
           {"QFReqTowerState", "QFReqGoodsState"}}}) {
        Choose(stage);
        Game::PushSubGameState(screen);
        RunRequests();
        server.TakeSeen();
        server.FailNext(api, Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR);
        Begin();
        ConfirmDialogs();
        EXPECT_FALSE(Game::IsStackedSubGameState(screen)) << api;
        EXPECT_FALSE(SceneLoadState::IsLoading() || Battle::Instance()) << api;
        EXPECT_THAT(TakeSentApis(), testing::IsSupersetOf(follows));
        Game::ClearSubGameState();
    }
}

// --- The continue

TEST_F(StageRoadTest, AContinueCostsTenCrystalsOnceWhateverBecomesOfItsReply) {
    StartStage(101);
    RunFor(20);  // The caches fill one a second, and their requests must not meet the mishaps.
    for (const auto& [arrives, isAnswered] : {std::pair{true, true}, {true, false}, {false, false}}) {
        const int32_t crystals = Me().Crystal();
        LoseByForce();
        RunFor(1);
        Picture("continue");
        if (!arrives) server.FailNext("QFReqBattleContinue", Code::NETWORK_FAIL);
        if (!isAnswered) server.BreakNext(Mishap::Drop);
        Tap("OK");
        RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 20);
        EXPECT_EQ(Me().Crystal(), crystals - 10);
        EXPECT_FALSE(TheBattle().heroSquad.IsExterminated());
        EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    }
    ExpectSameAfterLogin();
}

TEST_F(StageRoadTest, WithoutCrystalsTheShopOpensOverTheBattleWhichThenGoesOn) {
    StartStage(101);
    LoseByForce();
    RunFor(1);
    Me().SetCrystal(9);
    Tap("OK");
    RunFor(1);
    Tap("Yes");
    RunFor(1);
    Picture("shop over the battle");
    Tap("$0.99");
    Tap("Buy");
    RunRequests();
    EXPECT_GT(Me().Crystal(), 100);
    PressBackKey();
    RunFor(1);
    Tap("OK");
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 20);
    ExpectSameAfterLogin();
}

TEST_F(StageRoadTest, WithoutAContinueTheLossIsJudgedOnce) {
    const std::function<void()> ways[] = {
        [] { Tap("Cancel"); },
        [&] { server.FailNext("QFReqBattleContinue", StandIn::kBadRequest), Tap("OK"), ConfirmDialogs(); },
        [&] { server.FailNext("QFReqBattleContinue", Code::FAILURE_NOT_ENOUGH_CRYSTAL), Tap("OK"), ConfirmDialogs(); },
        [&] { server.ReplyNext("QFReqBattleContinue", JSONObject::Object({{"continue_count", 5}})), Tap("OK"); },
        [] { Me().SetCrystal(9), Tap("OK"), RunFor(1), Tap("No"), RunFor(1), Tap("OK"); },
    };
    for (const auto& decline : ways) {
        SCOPED_TRACE(&decline - ways);
        StartStage(101);
        LoseByForce();
        RunFor(1);
        server.TakeSeen();
        decline();
        RunTo(BATTLE_STATE::JUDGE, 10);
        RunRequests();
        EXPECT_EQ(TheBattle().result.winner, 2);
        EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqBattleFinishNormal"), 1);
        GameUI::BattleEndButton();
        AwaitVillage();
    }
    ExpectSameAfterLogin();
}

// --- The HUD's buttons

TEST_F(StageRoadTest, PauseStopsTheBattleAndGivingUpLeadsHomeWithNothing) {
    const int32_t gold = Me().Gold();
    StartStage(101);
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY);
    for (const auto& [face, scale] : {std::pair{"x3", 1.5f}, {"x1", 2.0f}, {"x2", 2.5f}}) {
        Tap(std::string("BattleUISpeedBT/") + face);
        EXPECT_EQ(Time::TimeScale(), scale);
    }
    Tap("BattleUIAutoBT/OFF");
    Tap("BattleUIAutoBT/SAUTO");
    EXPECT_EQ(UserDataManager::CurrentUserData()->auto_in_battle(), 2);
    RunTo(BATTLE_STATE::FIGHTING, 5);

    Tap("Button_Pause");
    RunFor(1);
    Picture("pause");
    EXPECT_EQ(Time::TimeScale(), 0);
    PressBackKey();
    EXPECT_EQ(Time::TimeScale(), 2.5f);

    Tap("Button_Pause");
    Tap("Give up");
    Tap("Leave");
    AwaitVillage();
    EXPECT_EQ(LastSent("QFReqBattleFinishNormal").Print(),
              R"({"stage_id":101,"giveup":1,"winner":2,"cleared_wave":0,"unit_list_bonus":[],"unit_list_live":[],)"
              R"("unit_list_dead":[],"unit_list_live_frd":[],"unit_list_dead_frd":[]})");
    EXPECT_EQ(Time::TimeScale(), 1);
    EXPECT_EQ(Me().Gold(), gold);
    ExpectSameAfterLogin();
}

TEST_F(StageRoadTest, ASkippedTutorialStageIsRewardedWithoutAJudgement) {
    const int32_t gold = Me().Gold();
    StartStage(102);
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY);
    for (const auto due : {TutorialType::Second_Clear, TutorialType::NicknameSetting})
        Game::tutorialInstanceDic()[static_cast<int64_t>(due)]->isDone = 0;
    TheBattle().tutorial.ShowTutorialSkipButton(true);
    RunFor(1);
    Tap("Skip");
    Game::Instance()->StartRoutine(GameUI::FinishNormalBattleCoroutine());  // As the tutorial does next.
    RunRequests();
    EXPECT_EQ(LastSent("QFReqBattleFinishNormal")["cleared_wave"].Int32(), 3);
    EXPECT_EQ(TheBattle().state, BATTLE_STATE::WAVE_MOVE_STANDBY);
    EXPECT_EQ(BattleInfo::CurrentStage->ClearStar, 3);
    EXPECT_EQ(Me().Gold(), gold + 300);
}

// --- The other modes

class SeasonedRoadTest : public StageRoadTest {
protected:
    SeasonedRoadTest() : StageRoadTest("seasoned") {}
};

TEST_F(SeasonedRoadTest, AFriendsHeroIsBorrowedFirstAndListedApart) {
    Party& party = PartyDB::Instance().partySet.CurParty();
    party.SetHelper(party.GetIndexOfSlot(party.GetEmptySlot()) + 1, 901, 901001);
    StartStage(101);
    EXPECT_EQ(TakeBattleApis(), Apis({"QFReqBattleFriendSelect", "QFReqBattleStartNormal"}));
    EXPECT_NEAR(QFSocial::Instance().getByUID(901)->last_help, QFNetwork::EstimatedCurrentServerTime(), 5);
    WinByForce();
    EXPECT_EQ(LastSent("QFReqBattleFinishNormal")["unit_list_live_frd"].Print(), "[901001]");
}

TEST_F(SeasonedRoadTest, AReplyLostWhileTheBattleLoadsIsAskedForAgain) {
    const std::string state = "QFReqFarmingEventState";
    Choose(250101);
    Begin();
    ASSERT_TRUE(RunUntil([&] { return QFNetwork::IsExistPacketQueue(state); }));
    server.TakeSeen();
    server.BreakNext(Mishap::Drop);
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }));
    Tap("Yes");
    AwaitBattle();
    EXPECT_EQ(std::ranges::count(TakeSentApis(), state), 2);
}

TEST_F(SeasonedRoadTest, ALostFarmingBattleIsRepeatedOrLeadsBackToItsPage) {
    using enum UserCommonData::GAME_SETTING;
    UserDataManager::CommonData().SetGameSetting(CONTINUE_AUTO_REPEAT_BATTLE, true, false);
    UserDataManager::CommonData().SetGameSetting(MYTHOLOGY_FARMING_POINT_LIMIT_NOTI, false, false);
    server.WithPlayer([](StandIn::Player& player) {
        for (auto& [key, amount] : player.purse) amount += 50;
    });
    const struct {
        int32_t stage;
        std::string_view mode;
        SUB_GAME_STATE page;
    } kFarming[] = {{150101, "Equipment", Game::EQUIPMENT_DUNGEON_POPUP_STATE},
                    {160101, "Jewel", Game::JEWEL_DUNGEON_POPUP_STATE},
                    {130101, "Pet", Game::PET_DUNGEON_POPUP_STATE},
                    {230101, "MythologyEquipment", Game::EQUIPMENT_DUNGEUN_SPECIAL_POPUP_STATE},
                    {140101, "Rune", Game::RUNE_DUNGEON_POPUP_STATE},
                    {250101, "Event", Game::EVENT_DUNGEON_POPUP_STATE},
                    {170101, "Advances", Game::UNIT_ADVANCE_DUNGEON_POPUP_STATE}};
    for (const auto& [stage, mode, page] : kFarming) {
        SCOPED_TRACE(mode);
        StartStage(stage);
        BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::Reserve);
        LoseByForce();
        AwaitBattle();
        server.FailNext(Format("QFReqBattleStart{0}", mode), StandIn::kBadRequest);
        LoseByForce();
        ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }, 30)) << ScreenText();
        ConfirmDialogs();
        AwaitVillage();
        EXPECT_TRUE(Game::IsStackedSubGameState(page)) << ScreenText();
    }
}

TEST_F(SeasonedRoadTest, ABattleThatALostSessionEndsWhileItLoadsIsGone) {
    Choose(250101);
    Begin();
    ASSERT_TRUE(RunUntil([] { return Battle::Instance() != nullptr; }));
    Game::GoToTitle();
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
    EXPECT_FALSE(Battle::Instance());
}

TEST_F(SeasonedRoadTest, APausedTowerFloorIsGivenUpForAnotherTryWhenThereIsEnergy) {
    StartStage(110101);
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY);
    Tap("Button_Pause");
    RunFor(1);
    Picture("tower-pause");
    const int32_t energy = Me().Energy();
    Me().SetEnergy(0);
    Tap("Button_Replay");
    RunFor(1);
    Tap("No");
    EXPECT_FALSE(BattleInfo::Instance().towerReplay);

    Me().SetEnergy(energy);
    Tap("Button_Replay");
    RunFor(1);
    TakeBattleApis();
    Tap("PartySelectUI/Start_Auto/Start_Button");
    AwaitBattle();
    EXPECT_EQ(LastSent("QFReqBattleFinishTower")["giveup"].Int32(), 1);
    EXPECT_EQ(TakeBattleApis(), Apis({"QFReqBattleFinishTower", "QFReqBattleStartTower"}));
    EXPECT_FALSE(BattleInfo::Instance().towerReplay);
}

TEST_F(SeasonedRoadTest, AGivenUpFloorIsLeftWhenItCannotBeBegunAnew) {
    for (const bool isStart : {false, true}) {
        SCOPED_TRACE(isStart);
        StartStage(110101);
        RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY);
        Tap("Button_Pause");
        RunFor(1);
        Tap("Button_Replay");
        RunFor(1);
        server.FailNext(isStart ? "QFReqBattleStartTower" : "QFReqBattleFinishTower",
                        Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR);
        Tap("PartySelectUI/Start_Auto/Start_Button");
        RunFor(5);
        isStart ? ConfirmDialogs() : Tap("OK");
        AwaitVillage();
        EXPECT_FALSE(BattleInfo::Instance().towerReplay);
    }
}

TEST_F(SeasonedRoadTest, WhatTheTowerRefusesDecidesWhichOfItsScreensStay) {
    constexpr auto kTower = Game::TOWER_OF_TREASURE_UI_POPUP_STATE,
                   kParty = Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE;
    const struct {
        int32_t code;
        bool towerStays, hasToast;
        bool isStateRefused = false;
    } kCases[] = {
        {Code::FAILURE_BATTLE_TOWER_ALL_CLEAR, true, false},
        {Code::FAILURE_BATTLE_TOWER_RESET, false, false},
        {Code::FAILURE_NOT_EXIST_STAGE_STATE_TOWER_HELL, false, true},
        {Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT, true, true},
        {Code::FAILURE_NOT_EXIST_STAGE_STATE_TOWER_HELL, false, true, true},
        {Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT, true, true, true},
        {StandIn::kBadRequest, true, false},
    };
    Choose(110301);
    for (const auto& [code, towerStays, hasToast, isStateRefused] : kCases) {
        SCOPED_TRACE(Format("{0} {1}", code, isStateRefused));
        Game::PushSubGameState(kTower);
        Game::PushSubGameState(kParty);
        server.FailNext("QFReqBattleStartTowerHell", code);
        if (isStateRefused) server.FailNext("QFReqTowerState", StandIn::kBadRequest);
        Begin();
        RunRequests();
        EXPECT_EQ(!ToastText().empty(), hasToast);
        for (int i = 0; i < 2; ++i) ConfirmDialogs();
        RunFor(5);
        EXPECT_FALSE(Game::IsStackedSubGameState(kParty));
        EXPECT_EQ(Game::IsStackedSubGameState(kTower), towerStays);
        Game::ClearSubGameState();
    }

    // Over a battle, a hell that has been reset meanwhile leads home.
    StartStage(110301);
    server.FailNext("QFReqBattleStartTowerHell", Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT);
    RunFor(20);
    Begin();
    ConfirmDialogs();
    RunFor(1);
    server.FailNext("QFReqTowerState", StandIn::kBadRequest);
    Tap("OK");
    AwaitVillage();
}

TEST_F(SeasonedRoadTest, TheStorysBoostersRaiseExperienceAndGoldByHalf) {
    const auto gains = [this] {
        StartStage(101);
        WinByForce();
        const BattleResultReward& reward = TheBattle().result.reward;
        return std::pair(reward.exp, reward.gold);
    };
    const auto [exp, gold] = gains();
    ChangePlayer([](StandIn::Player& player) {
        player.Grant({StandIn::BOOSTER_EXPERIENCE, 1, 1});
        player.Grant({StandIn::BOOSTER_GOLD, 1, 2});
    });
    EXPECT_EQ(gains(), std::pair(exp * 3 / 2, gold * 3 / 2));
}

TEST_F(SeasonedRoadTest, ABoostersGoldJoinsTheRestAndItsOtherFindsAreMarked) {
    StartStage(160101);
    RunTo(BATTLE_STATE::WAVE_READY, 30);
    JSONObject reply = JSONObject::Parse(R"({"winner":1,"next_floor":0,"reward":{"drop_gold":[{"qty":5}]},
        "reward_booster":{"drop_gold":[{"qty":6}],"drop_crystal":[{"qty":7}]}})");
    server.WithPlayer([&](StandIn::Player& player) { reply.AddField("user_goods_state", GoodsStateBlock(player)); });
    server.ReplyNext("QFReqBattleFinishJewel", reply);
    TheBattle().SetState(BATTLE_STATE::WIN);
    RunTo(BATTLE_STATE::JUDGE, 10);

    using enum BattleLoot::DROP_TYPE;
    using Item = BattleResultReward::reward_item;
    EXPECT_THAT(TheBattle().result.reward.RewardItems(),
                testing::ElementsAre(Item{0, 0, GOLD_BOX, 11, false}, Item{0, 0, CRYSTAL_BOX, 7, true}));
    EXPECT_TRUE(BattleInfo::CurrentDungeon->list.back().ClearStage);  // No next floor means that all are cleared.
}

}  // namespace

}  // namespace gh
