// The secret dungeons of the seasoned player: 9101 is open and attacked once, 9102 is a friend's, 9103 pays. The second
// turn of the event 9112 runs, and 9111 pays by rank.

#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/SecretDungeonRows.h"
#include "engine/base/Time.h"
#include "engine/controls/ProgressBar.h"
#include "engine/input/Finger.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDeck.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/secret/requests/QFReqSecretStageReward.h"
#include "features/secret/screens/SecretDungeonBattlePopupState.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "features/secret/screens/SecretStageListItemContainer.h"
#include "features/social/requests/QFReqMessageList.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/rules/SecretDungeons.h"
#include "support/AsWritten.h"
#include "support/PlayerTest.h"
#include "support/ScreenClips.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

constexpr auto kList = SecretDungeonUIPopupState::kId, kParty = SecretPartySelectPopupState::kId,
               kBattle = SUB_GAME_STATE::SECRET_DUNGEON_BATTLE_POPUP_STATE;

class SecretDungeonsTest : public SeasonedTest {
protected:
    SecretDungeonsTest() { EnterVillage(); }

    static void EnterVillage() {
        PlayerTest::EnterVillage();
        RunRequests();
        RunFor(1);
        RunRequests();
        UserDataManager::CurrentUserData()->isSecretDungeonTuto.Set(true);
    }
    static SecretDungeonUIPopupState& List() { return Game::Popup<SecretDungeonUIPopupState>(); }
    static void OpenList() {
        Game::Push<SecretDungeonUIPopupState>().UpdateSecretDB_State();
        Settle();
    }
    static void ChooseDungeon(int64_t id) {
        auto& rows = List().Records<SecretStageListItemContainer>("SecretUI/Middle_Left/DungeonList");
        const auto dungeon = std::ranges::find(rows.All(), id, [](const auto& one) { return one->stage_id; });
        ASSERT_NE(dungeon, rows.All().end()) << ScreenText();
        rows.ScrollTo(*dungeon);
        Finger::Tap(rows.RowOf(*dungeon)->Get("Touch"));
        Settle();
    }
    static void PickHero(int64_t id) {
        auto& heroes =
            Game::Popup<SecretPartySelectPopupState>().Get<UnitScrollList>("PartySelectUI/03Left/02UnitList");
        heroes.SetPosition(UnitManager::GetUnit(id, kAnyOwner).get());
        RunFor(0.5);
        Finger::TapAt(Finger::PointOf(*heroes.FindUnitIconByUnitID(id)));
        RunFor(0.5);
    }
    static void AwaitResult() {
        ASSERT_TRUE(RunUntil([] { return TopPopup() == kBattle && CanTap("Button_Exit"); }, 60)) << ScreenText();
        RunFor(1);
    }
    static void OpenBox() {
        RunFor(1.5);
        EXPECT_FALSE(CanTap("Button_OK"));
        Finger::TapAt({640, 300});
        ASSERT_TRUE(RunUntil([] { return CanTap("Button_OK"); }, 10)) << ScreenText();
    }
    static int64_t PartOf(int64_t id, int64_t (SecretDungeonUserInfo::*value)() const) {
        return ((*SecretDB::Instance().GetByID(id)->myInfo).*value)();
    }
};

TEST_F(SecretDungeonsTest, TheFirstVisitIsExplainedOnThreePages) {
    UserDataManager::CurrentUserData()->isSecretDungeonTuto.Set(false);
    OpenList();
    for (const int page : {1, 2, 3}) {
        EXPECT_EQ(TopPopup(), Game::SECRET_DUNGEON_TUTO_POPUP_STATE) << page;
        page == 2 ? PressBackKey() : Tap("00Btn");
        RunFor(0.3);
    }
    EXPECT_EQ(TopPopup(), kList);
    Game::PopSubGameState();
    OpenList();
    EXPECT_EQ(TopPopup(), kList);
}

TEST_F(SecretDungeonsTest, APartyOfFiveWhoHaveRestedAttacksAndThenRests) {
    OpenList();
    ChooseDungeon(9102);
    EXPECT_THAT(ScreenTexts(), Contains("Rank -"));  // Others have attacked, the player has not.
    TapAndSettle("04Start_Button_Party");
    ASSERT_EQ(TopPopup(), kParty);
    PickHero(101);
    EXPECT_THAT(ToastText(), HasSubstr("resting"));
    GameUI::HideToastPopup();
    for (const int64_t hero : {112, 107, 109, 148}) PickHero(hero);
    PickHero(106);
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_GuideHeroOverlap"));
    GameUI::HideToastPopup();

    Tap("09Button_Initialization");
    TapAndSettle("OK");
    EXPECT_EQ(UserStat::MyStat().Diamond(), 770);
    Tap("09Button_Initialization");
    EXPECT_THAT(ToastText(), HasSubstr("have rested"));
    GameUI::HideToastPopup();
    PickHero(103);
    GameUI::HideToastPopup();
    PickHero(105);
    EXPECT_THAT(ScreenText(), HasSubstr(LocalizedText::Get("Common_AlreadyFullParty")));
    Tap("OK");

    const int32_t energy = UserStat::MyStat().Energy();
    UserStat::MyStat().SetEnergy(4);
    TapAndSettle("04Start_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("energy"));
    Tap("No");
    UserStat::MyStat().SetEnergy(energy);
    Tap("04Start_Button");
    AwaitResult();
    EXPECT_EQ(UserStat::MyStat().Energy(), energy - 5);
    EXPECT_GT(UnitManager::GetUnit(112, kAnyOwner)->secretDungeonCooltime, QFNetwork::EstimatedCurrentServerTime());
    TapAndSettle("Button_Exit");
    EXPECT_EQ(TopPopup(), kList);
    EXPECT_EQ(Time::TimeScale(), 1);
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, WhatAHeroWearsAddsToTheDamage) {
    const auto damage = [&](bool isDressed) {
        ChangePlayer([=](StandIn::Player& player) {
            StandIn::OwnedHero& hero = player.heroes.At(112);
            if (!isDressed) hero.weapon = hero.armor = hero.accessory = 0;
            hero.secret_cooltime = 0;
            StandIn::SecretStage& stage = player.Of<StandIn::SecretDungeons>().stages.At(9102);
            stage.attacks.clear();
            stage.heroes.clear();
        });
        EnterVillage();
        OpenList();
        ChooseDungeon(9102);
        TapAndSettle("04Start_Button_Party");
        PickHero(112);
        Tap("04Start_Button");
        AwaitResult();
        return PartOf(9102, &SecretDungeonUserInfo::LastDamage);
    };
    const int64_t dressed = damage(true);
    EXPECT_GT(dressed, damage(false) * 10 / 9) << "more than by luck";
}

TEST_F(SecretDungeonsTest, APartyThatHasNotAttackedIsKeptAlthoughANewListHasCome) {
    OpenList();
    ChooseDungeon(9102);
    TapAndSettle("04Start_Button_Party");
    PickHero(112);
    List().UpdateSecretDB_State();
    Settle();
    PressBackKey();
    Settle();
    EXPECT_TRUE(SecretDB::Instance().GetByID(9102)->myInfo->DungeonParty()->IsExist(112));
}

TEST_F(SecretDungeonsTest, SlotsBoughtForHeroesAreCountedAtOnce) {
    OpenList();
    ChooseDungeon(9102);
    TapAndSettle("04Start_Button_Party");
    Tap("01Slot_Number/Frame");
    TapAndSettle("Buy");
    EXPECT_THAT(ScreenText(), HasSubstr("120/155"));
}

TEST_F(SecretDungeonsTest, WhoHasFoughtElsewhereSinceIsNotInTheKeptParty) {
    OpenList();
    ChooseDungeon(9102);
    const auto deck = [] {
        return Game::Popup<SecretPartySelectPopupState>().RootObj()->GetComponentInChildren<PartyDeck>();
    };
    TapAndSettle("04Start_Button_Party");
    PickHero(112);
    PickHero(107);
    PressBackKey();
    Settle();
    UnitManager::GetUnit(112, kAnyOwner)->secretDungeonCooltime = QFNetwork::EstimatedCurrentServerTime() + 99;
    TapAndSettle("04Start_Button_Party");
    EXPECT_FALSE(deck()->IsContainUnitID(UnitManager::GetUnit(112, kAnyOwner).get()));
    EXPECT_TRUE(deck()->IsContainUnitID(UnitManager::GetUnit(107, kAnyOwner).get()));
}

TEST_F(SecretDungeonsTest, AllBlowsLandAlsoWhenOneHeroFightsAfterAShowOfFive) {
    const auto dungeon = SecretDB::Instance().myStageList.front();
    const auto show = [&] {
        dungeon->boss_hp = 0;
        dungeon->myInfo->SetLastDamage(21000);
        SecretDungeonBattlePopupState::Open(dungeon, 21000);
        AwaitResult();
        const auto& gauge = Game::Popup<SecretDungeonBattlePopupState>().RootObj()->Get("HPGauge/HpGauge/Gauge_Red");
        EXPECT_TRUE(gauge.ActiveSelf());
        EXPECT_EQ(gauge.GetComponent<ProgressBar>()->value, 0);
        Game::PopSubGameState(kBattle, true);
    };
    show();
    std::ranges::fill(std::span(dungeon->myInfo->DungeonParty()->partySlotList).subspan(1), PartySlot());
    show();
}

TEST_F(SecretDungeonsTest, ARefusedAttackLeadsBackToTheList) {
    OpenList();
    ChooseDungeon(9102);
    TapAndSettle("04Start_Button_Party");
    PickHero(112);
    server.FailNext("QFReqSecretStageRun", ServerReturnCodes::FAILURE_SECRET_STAGE_CLOSED);
    TapAndSettle("04Start_Button");
    RunFor(2);
    Settle();
    TapAndSettle("OK");
    EXPECT_EQ(TopPopup(), kList) << ScreenText();
    EXPECT_FALSE(GameUI::TopShopButtonLock);
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, ADungeonCanBeAttackedThreeTimesForMoreEachTime) {
    OpenList();
    ChooseDungeon(9101);
    const int64_t former = PartOf(9101, &SecretDungeonUserInfo::Damage);
    TapAndSettle("05Start_Button_Restart");
    EXPECT_THAT(ScreenText(), HasSubstr("Attack 2 has an attack bonus of 40%."));
    Tap("OK");
    AwaitResult();
    EXPECT_EQ(PartOf(9101, &SecretDungeonUserInfo::Damage), former + PartOf(9101, &SecretDungeonUserInfo::LastDamage));
    EXPECT_EQ(UserStat::MyStat().Crystal(), 12000 - 40);
    TapAndSettle("Button_Replay");
    Tap("OK");
    AwaitResult();
    EXPECT_EQ(UserStat::MyStat().Crystal(), 12000 - 40 - 80);
    EXPECT_THAT(ScreenText(), HasSubstr("The boss is defeated!"));
    Tap("Button_Replay");
    EXPECT_EQ(TopPopup(), Game::SECRET_DUNGEON_NOTICE_POPUP_STATE);
    TapAndSettle("OK");
    EXPECT_EQ(TopPopup(), kList);
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, WhenAllWhoHaveAttackedAreGoneAnotherPartyCanBeFormed) {
    UnitManager::RemoveUnit(101);
    EXPECT_FALSE(SecretDB::Instance().GetByID(9101)->myInfo->DungeonParty()->IsExist(101));
    constexpr int64_t kGone = 7;
    ChangePlayer(
        [](StandIn::Player& player) { player.Of<StandIn::SecretDungeons>().stages.At(9101).heroes = {kGone}; });
    EnterVillage();
    OpenList();
    ChooseDungeon(9101);
    TapAndSettle("04Start_Button_Party");
    EXPECT_EQ(TopPopup(), kParty) << ScreenText();
}

TEST_F(SecretDungeonsTest, AClosedDungeonPaysOnce) {
    OpenList();
    TapAndSettle("02_Complete");
    ChooseDungeon(9103);
    TapAndSettle("06Reward_Button");
    ASSERT_EQ(TopPopup(), Game::SECRET_DUNGEON_REWARD_POPUP_STATE) << ScreenText();
    EXPECT_THAT(ScreenText(), testing::AllOf(HasSubstr("Marlo Tidewright x1"), HasSubstr("Bonus +20%")));
    RunFor(1);
    TapAndSettle("OK");
    EXPECT_FALSE(SecretDB::Instance().GetByID(9103)->IsRewardable());
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, HelpersAddToTheGoldAlsoWhenTheBossHasSurvived) {
    ChangePlayer([](StandIn::Player& player) {
        for (auto& attack : player.Of<StandIn::SecretDungeons>().stages.At(9103).attacks) attack.damage = 1;
    });
    EnterVillage();
    OpenList();
    TapAndSettle("02_Complete");
    ChooseDungeon(9103);
    TapAndSettle("06Reward_Button");
    EXPECT_THAT(ScreenText(), testing::AllOf(HasSubstr("Gold x9,000"), HasSubstr("Bonus +50%")));
}

TEST_F(SecretDungeonsTest, TheLastBlowTakesWhatIsLeftClosesTheDungeonAndLetsItPay) {
    ChangePlayer([](StandIn::Player& player) {
        StandIn::SecretStage& stage = player.Of<StandIn::SecretDungeons>().stages.At(9101);
        stage.helpers.clear();
        stage.attacks.front().damage = StandIn::SecretBossRow(player.tables, stage.boss).dungeon_hp - 7;
    });
    EnterVillage();
    OpenList();
    ChooseDungeon(9101);
    Tap("05Start_Button_Restart");
    Tap("OK");
    AwaitResult();
    EXPECT_EQ(PartOf(9101, &SecretDungeonUserInfo::LastDamage), 7);
    TapAndSettle("Button_Exit");
    TapAndSettle("02_Complete");
    ChooseDungeon(9101);
    EXPECT_THAT(ScreenText(), testing::AllOf(HasSubstr("100%"), HasSubstr("100.000%"))) << "The player's share.";
    TapAndSettle("06Reward_Button");
    EXPECT_EQ(TopPopup(), Game::SECRET_DUNGEON_REWARD_POPUP_STATE) << ScreenText();
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, FullHeroSlotsAreToldBeforeARewardIsTaken) {
    ChangePlayer([](StandIn::Player& player) { player.slots.heroes = 1; });
    EnterVillage();
    OpenList();
    TapAndSettle("02_Complete");
    ChooseDungeon(9103);
    TapAndSettle("06Reward_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("Your hero hall has too little room."));
    EXPECT_TRUE(SecretDB::Instance().GetByID(9103)->IsRewardable());
}

TEST_F(SecretDungeonsTest, GoodsArriveAlthoughTheListHasDroppedTheirDungeon) {
    SecretDB::Instance().myStageList.clear();
    SecretDB::Instance().eventStageList.clear();
    Send<QFReqSecretStageReward>(UserStat::MyStat().Userid, int64_t{9103});
    Send<QFReqSecretStageEventReward>(int64_t{9111});
    Send<QFReqSecretStageList>();
    Send<QFReqSecretStageEventList>();
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, AfterARefusedRequestTheShownDungeonCanStillBeEntered) {
    OpenList();
    server.FailNext("QFReqSecretStageDetail", ServerReturnCodes::FAILURE_SECRET_STAGE_WRONG_STAGE_ID);
    ChooseDungeon(9102);
    TapAndSettle("OK");
    TapAndSettle("04Start_Button_Party");
    EXPECT_EQ(TopPopup(), kParty) << ScreenText();
}

TEST_F(SecretDungeonsTest, AnEventTakesOneAttackATurnAndPaysAtOnce) {
    OpenList();
    ChooseDungeon(9112);
    TapAndSettle("04Start_Button_Party");
    EXPECT_FALSE(CanTap("09Button_Initialization"));
    Tap("10Button_Auto");
    Tap("04Start_Button");
    AwaitResult();
    Tap("Button_Exit");
    OpenBox();
    TapAndSettle("Button_OK");
    ExpectAsWritten(TakeScreenClips());
    EXPECT_EQ(TopPopup(), kList);
    EXPECT_THAT(ScreenText(), testing::AllOf(HasSubstr("Turn 2 done"), HasSubstr("Wait for the next turn")));
    Tap("08Event_Button");
    EXPECT_THAT(ToastText(), HasSubstr("next one begins when the time"));
    GameUI::HideToastPopup();

    Time::SetWallClock(Time::WallClock() + 7 * 60 * 60);
    Send<QFReqGoodsState>();  // Its reply tells the time.
    RunFor(3);
    Settle();
    EXPECT_THAT(ScreenText(), HasSubstr("Turn 3 is open"));
    Send<QFReqGuildBattleDefenceState>();  // Its next day has begun, too.
    GuildDataManager::guildBattleInfo().guild_enemy_info.SendPacketByUnLock();
    Send<QFReqMessageList>();  // The last one has paid.
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, ANewEventIsListedOnceItsFirstTurnBegins) {
    ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::SecretDungeons>().events.clear(); });
    EnterVillage();
    OpenList();
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Turn 1 is open")));
    Time::SetWallClock(Time::WallClock() + 60 * 60);
    Send<QFReqGoodsState>();
    RunFor(3);
    Settle();
    EXPECT_THAT(ScreenText(), HasSubstr("Turn 1 is open"));
}

// The others soon beat the boss.
TEST_F(SecretDungeonsTest, WhoPlaysForMinutesAtTheSameHourOfEachDayFindsAnEventToFightEverySecondDay) {
    constexpr int kDays = 8;
    ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::SecretDungeons>().events.clear(); });
    int found = 0;
    for (int day = 0; day < kDays; ++day) {
        for (const int64_t passed : {24 * 60 * 60, 2 * 60}) {
            Time::SetWallClock(Time::WallClock() + passed);
            Send<QFReqSecretStageEventList>();
        }
        found += std::ranges::any_of(SecretDB::Instance().eventStageList, [](const auto& event) {
            return event->IsValidTurnTime() && event->IsEnterable();
        });
    }
    EXPECT_GE(found, kDays / 2);
}

TEST_F(SecretDungeonsTest, AnEventPaysByRankInABoxThatATouchOpens) {
    OpenList();
    TapAndSettle("02_Complete");
    ChooseDungeon(9111);
    Tap("BT_RankReward");
    EXPECT_THAT(ScreenText(), HasSubstr("Legend box x10"));
    Tap("Close_Button");
    TapAndSettle("06Reward_Button");
    ASSERT_EQ(TopPopup(), Game::SECRET_DUNGEON_EVENT_RANK_REWARD_POPUP_STATE) << ScreenText();
    OpenBox();
    Tap("Button_OK");
    Settle();
    EXPECT_FALSE(SecretDB::Instance().GetByEventID(9111)->IsRewardable());
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonsTest, WhoPartsFromTheFinderIsShownNoOtherDungeonInItsPlace) {
    Ask("QFReqFriendDelete", JSONObject::Object({{"frd_userid", 902}}));
    const JSONObject list = Ask("QFReqSecretStageList", JSONObject::Object());
    EXPECT_EQ(list["retdata"]["secret_stage_list_friend"].Count(), 0) << list.Print();
}

TEST_F(SecretDungeonsTest, ADungeonThatClosesAsksForItsListAndNotMoreThanTwiceAMinute) {
    OpenList();
    ChooseDungeon(9101);
    SecretDB::Instance().GetByID(9101)->close_time = QFNetwork::EstimatedCurrentServerTime() + 2;
    server.FailNext("QFReqSecretStageList", 3310);
    TakeSentApis();
    RunFor(20);
    EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqSecretStageList"), 1);
}

}  // namespace
}  // namespace gh
