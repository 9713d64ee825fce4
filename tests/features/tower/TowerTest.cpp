// The tower as the seasoned player climbs it: the 41st normal floor and the last hard one come next.

#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "data/schema/HeroRows.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDeck.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/stages/FeatureScreen.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerModeInfo.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "features/tower/screens/TowerDungeonUnitSelectPopupState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "features/tutorials/TutorialType.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Tower.h"
#include "support/StageTest.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using enum TowerInfoDB::TOWER_MODE;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

constexpr auto kTower = TowerOfTreasureUIPopupState::kId, kParty = TowerDungeonPartySelectPopupState::kId;
constexpr std::string_view kStart = "04Start_Button", kFight = "Start_Auto/Start_Button";

class TowerTest : public StageTest {
protected:
    explicit TowerTest(std::string_view startingPoint = "seasoned") : StageTest(startingPoint) {
        ChangePlayer([](StandIn::Player& player) { player.parties[2].members = player.parties[1].members; });
        EnterVillage();
    }

    // Some results wait for a touch first.
    static void AwaitResult(SUB_GAME_STATE popup) {
        const auto isShown = [=] {
            if (TopPopup() != popup && ScreenText().find("Tap to go on") != std::string::npos)
                Finger::TapAt({400, 500});
            return TopPopup() == popup;
        };
        ASSERT_TRUE(RunUntil(isShown, 60)) << ScreenText();
        RunFor(1.5);
    }

    static TowerInfoDB& Progress() { return *UserStat::MyStat().tower_info; }
    static void OpenTower(TowerInfoDB::TOWER_MODE mode = NORMAL) {
        UserDataManager::CurrentUserData()->currentTowerMode.Set(mode);
        FeatureScreen::Of(DUNGEON_CATEGORY::TOWER_OF_TREASURE).Open();
        RunRequests();
        RunFor(2);
    }
    void OpenHell(const std::function<void(StandIn::Player&)>& change = {}) {
        ChangePlayer([&](StandIn::Player& player) {
            StandIn::TowerOf(player).hell_open = true;
            if (change) change(player);
        });
        EnterVillage();
        UserDataManager::CurrentUserData()->isTowerDungeonHellTuto.Set(true);
        UserDataManager::CurrentUserData()->isTowerDungeonHellPartyTuto.Set(true);
        OpenTower(HELL);
    }
    static void TapAndWait(std::string_view control) { TapAndSettle(control, 2); }
    static std::vector<int32_t> PartyKinds() {
        std::vector<int32_t> kinds;
        for (const auto& hero : Game::Popup<TowerDungeonPartySelectPopupState>().Deck().GetUnitList()) {
            if (hero) kinds.push_back(hero->rsc_id);
        }
        return kinds;
    }
};

TEST_F(TowerTest, AWonFloorPaysAndLeadsOnByItselfUntilThePlayerStops) {
    OpenTower();
    EXPECT_THAT(ScreenTexts(), Contains("Floor 41"));
    TapAndWait(kStart);
    Tap("Auto_Button_off");
    AwaitBattle();
    WinByForce();
    AwaitResult(Game::TOWER_REWARD_POPUP);
    EXPECT_THAT(ScreenText(), HasSubstr("Floor 41 cleared!"));

    AwaitBattle();
    EXPECT_EQ(BattleInfo::Instance().CurrentTowerFloor, 42);
    WinByForce();
    AwaitResult(Game::TOWER_REWARD_POPUP);
    Tap("AutoButton/Button/Button_Exit");
    RunFor(10);
    EXPECT_EQ(TopPopup(), Game::TOWER_REWARD_POPUP);
    Tap("TwoButton/Button");
    AwaitVillage();
    RunRequests();
    RunFor(3);
    EXPECT_EQ(TopPopup(), kTower);
    EXPECT_EQ(Progress().GetFloorIdByTowerMode(NORMAL), 43);
    ExpectSameAfterLogin();
}

TEST_F(TowerTest, ALostFloorCanBeTriedAgainForEnergy) {
    OpenTower();
    TapAndWait(kStart);
    Tap(kFight);
    AwaitBattle();
    LoseByForce();
    AwaitResult(Game::TOWER_BATTLE_CONTINUE);
    UserStat::MyStat().SetEnergy(0);
    Tap("Re_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("energy"));
    Tap("No");
    UserStat::MyStat().SetEnergy(50);
    TapAndWait("Re_Button");
    Tap(kFight);
    AwaitBattle();
    EXPECT_EQ(BattleInfo::Instance().CurrentTowerFloor, 41);
}

TEST_F(TowerTest, AFloorIsChosenIfItIsReachedAndIsFreeOnceAllItsMissionsAreAchieved) {
    OpenTower();
    UserStat::MyStat().SetEnergy(0);
    TapAndWait(kStart);
    EXPECT_THAT(ScreenText(), HasSubstr("energy"));
    Tap("No");

    auto& screen = Game::Popup<TowerOfTreasureUIPopupState>();
    auto& list = screen.Records<TowerFloorSlotListItemContainer>("TowerDungeonSelectUI/02DungeonList");
    const auto tapFloor = [&](int32_t floor) {
        const auto record = std::ranges::find(list.All(), floor, &TowerFloor::floor);
        list.ScrollTo(*record);
        RunFor(0.2);
        Finger::Tap(list.RowOf(*record)->Get("Frame/Frame01"));
        RunFor(0.5);
    };
    tapFloor(44);
    EXPECT_FALSE(ToastText().empty());
    tapFloor(38);  // All its missions are achieved.
    TapAndWait(kStart);
    EXPECT_EQ(TopPopup(), kParty);
    EXPECT_THAT(ScreenTexts(), Contains("Energy x0"));

    TapAndWait("PartySelectUI/Close_Button");
    tapFloor(37);
    UserStat::MyStat().SetEnergy(50);
    TapAndWait(kStart);
    Tap(kFight);
    AwaitBattle();
    WinByForce();
    AwaitResult(Game::TOWER_REWARD_POPUP);
    UserStat::MyStat().SetEnergy(0);
    TapAndWait("TwoButton/Button_Next");
    Tap(kFight);
    AwaitBattle();
    EXPECT_EQ(BattleInfo::Instance().CurrentTowerFloor, 38);
}

TEST_F(TowerTest, TheHardModeStaysClosedWhenTheServerKnowsNoLessonAboutIt) {
    ChangePlayer([](StandIn::Player& player) { StandIn::TowerOf(player).hard_open = false; });
    EnterVillage();
    Game::tutorialInstanceDic().Remove(static_cast<int32_t>(TutorialType::TreasureTowerHard));
    OpenTower(HARD);
    EXPECT_EQ(Game::Popup<TowerOfTreasureUIPopupState>().GetDifficult(), NORMAL);
    Tap("TowerDungeonSelectUI/Mode_Button");
    Tap("ModeSelect_Button/02");
    EXPECT_EQ(ToastText(), LocalizedText::Get("TowerOfTreasureUIPopupState_CannotPlayHardMode"));
}

TEST_F(TowerTest, TheLastHardFloorOpensHellWhichIntroducesItself) {
    OpenTower(HARD);
    TapAndWait(kStart);
    Tap(kFight);
    AwaitBattle();
    WinByForce();
    AwaitResult(Game::TOWER_REWARD_POPUP);
    Tap("OneButton/Button");
    AwaitVillage();
    RunRequests();
    RunFor(4);
    EXPECT_EQ(TopPopup(), Game::TOWER_DUNGEON_HELL_TUTO_POPUP_STATE);
    Tap("OK");
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("cleared the hard tower"));
    Tap("Mode_Button_Hard");
    Tap("ModeSelect_Button/03");
    RunFor(2);
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_TRUE(CanTap("02DungeonList/Rows/1/Frame/Frame01")) << "the only open floor is in view";

    TapAndWait(kStart);
    EXPECT_EQ(TopPopup(), Game::TOWER_DUNGEON_HELL_PARTY_TUTO_POPUP_STATE);
    EXPECT_TRUE(Progress().Hell().IsChallengeUnitSettting());
    ExpectSameAfterLogin();
}

TEST_F(TowerTest, InHellOnlyDrawnHeroesFightAndSomeAreDrawnAnewForAPrice) {
    int32_t drawn = 0;
    OpenHell([&](StandIn::Player& player) {
        player.parties[26].members = player.parties[1].members;
        const auto& members = player.parties[26].members;
        const int64_t first = *std::ranges::find_if(members, [](int64_t id) { return id > 0; });
        drawn = player.heroes.At(first).rsc_id;
        StandIn::TowerOf(player).entered = 1;
        StandIn::TowerOf(player).heroes = {{1, drawn}};
    });
    TapAndWait(kStart);
    ASSERT_EQ(TopPopup(), kParty);
    EXPECT_THAT(PartyKinds(), testing::ElementsAre(drawn)) << "the others have left the party";
    TapAndWait("PartySelectUI/Close_Button");
    TapAndWait(kStart);

    TapAndWait("03Scroll/02Button");
    const auto gold = UserStat::MyStat().Gold(), crystals = UserStat::MyStat().Crystal();
    const auto draw = [](std::string_view place, std::string_view price) {
        TapAndWait(place);
        EXPECT_THAT(ScreenTexts(), Contains(price));
        TapAndWait("Button_Yes");
    };
    const auto before = Progress().Hell().ChallengeUnitRscIds();
    draw("05Button", "(Free)");
    EXPECT_NE(Progress().Hell().ChallengeUnitRscIds(), before);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold);
    draw("03Slot/5", "Gold x19,000");
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 19000);
    draw("03Slot/5", "Crystal x29");
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - 29);
    TapAndWait("05Button");
    EXPECT_THAT(ToastText(), HasSubstr("any more today"));
    EXPECT_EQ(TopPopup(), Game::TOWER_DUNGEON_UNIT_SELECT_POPUP_STATE);
    TapAndWait("Close_Button");
    TapAndWait("02Party/BonusRewardInfo");
    EXPECT_THAT(ScreenText(), HasSubstr("Heroes drawn anew at most once  (lost)"));
    ExpectSameAfterLogin();
}

TEST_F(TowerTest, ANewDayAllowsNewDrawsAlsoOnTheirOpenScreen) {
    OpenHell([](StandIn::Player& player) { StandIn::TowerOf(player).draws = {.all = 1, .single = 2}; });
    TapAndWait(kStart);
    TapAndWait("03Scroll/02Button");
    EXPECT_THAT(ScreenTexts(), Contains("Drawn anew today: 3/3"));
    Time::SkipRealtime(24 * 60 * 60);
    RunFor(2);
    EXPECT_THAT(ScreenTexts(), Contains("Drawn anew today: 0/3"));
}

// After a fight only the party's page opens again, and nothing asks for the tower's state.
TEST_F(TowerTest, TheDrawsOfANewDayCountAlsoAfterAFightThroughMidnight) {
    OpenHell([](StandIn::Player& player) {
        StandIn::TowerOf(player).entered = 1;
        StandIn::TowerOf(player).draws = {.all = 1, .single = 2};
    });
    Game::ClearSubGameState(true);
    Time::SkipRealtime(24 * 60 * 60);
    BattleInfo::Instance().CurrentTowerFloor = 1;
    Game::Push<TowerDungeonUnitSelectPopupState>();
    RunFor(2);
    for (const std::string_view price : {"(Free)", "Gold x47,500"}) {
        TapAndWait("05Button");
        EXPECT_THAT(ScreenTexts(), Contains(price));
        TapAndWait("Button_Yes");
    }
    EXPECT_THAT(ScreenTexts(), Contains("Drawn anew today: 2/3"));
    TapAndWait("05Button");
    EXPECT_THAT(ScreenTexts(), Contains("Crystal x48"));
    Time::SkipRealtime(24 * 60 * 60);
    Tap("Button_Yes");
    EXPECT_THAT(ScreenTexts(), Contains("(Free)")) << "and it asks again";
}

TEST_F(TowerTest, AHeroWhoFallsInHellCostsOneOfItsMissions) {
    OpenHell([](StandIn::Player& player) {
        StandIn::Tower& tower = StandIn::TowerOf(player);
        tower.entered = 1;
        player.parties[26].members = player.parties[1].members;
        for (int32_t slot = 1; const int64_t member : player.parties[1].members) {
            if (member != 0) tower.heroes[slot++] = player.heroes.At(member).rsc_id;
        }
    });
    TapAndWait(kStart);
    Tap("Start_Default_Button");
    AwaitBattle();
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);
    const auto& squad = TheBattle().heroSquad.squad;
    (*std::ranges::find_if(squad, [](const auto& slot) { return slot->IsLivingUnit(); }))->KillUnit();
    WinByForce();
    AwaitResult(Game::TOWER_REWARD_POPUP);
    for (const int32_t mission : {1, 2, 3, 4})
        EXPECT_EQ(Progress().GetTowerClearStateMissionByTowerMode(HELL, 1, mission), mission != 3) << mission;
}

TEST_F(TowerTest, WhoHasNoOtherHeroForAPlaceCannotHaveItDrawnAnew) {
    constexpr int32_t kMyth = 13, kPlaceOfMyth = 8;
    OpenHell([](StandIn::Player& player) {
        std::vector<int64_t> myths;
        for (const StandIn::OwnedHero& hero : player.heroes) {
            if (player.tables.unit->dic.At(hero.rsc_id).purpose == kMyth) myths.push_back(hero.id);
        }
        for (size_t other = 1; other < myths.size(); ++other) player.Discard(myths[other]);
    });
    TapAndWait(kStart);
    TapAndWait("03Scroll/02Button");
    TapAndWait(Format("03Slot/{0}", kPlaceOfMyth));
    EXPECT_EQ(ToastText(), "You have no other hero who could take this place.");
}

TEST_F(TowerTest, ABossWithFourAwakenedSkillsShowsThemAll) {
    OpenHell([](StandIn::Player& player) { player.Of<StandIn::Battles>().floors[1103] = 9; });
    TapAndWait("01Right_Party/Party/5");
    EXPECT_EQ(TopPopup(), Game::UNIT_BOSS_INFO_POPUPSTATE);
    for (int32_t skill = 1; skill <= 4; ++skill) EXPECT_TRUE(CanTap(Format("05AwakenIcon/{0}", skill))) << ScreenText();
}

TEST_F(TowerTest, HellRefusesFloorsBehindThePlayerAndTooManyNewOnes) {
    const auto enter = [](int32_t cleared, int32_t entered, int32_t newFloors) {
        return [=](StandIn::Player& player) {
            player.Of<StandIn::Battles>().floors[1103] = cleared;
            StandIn::Tower& tower = StandIn::TowerOf(player);
            tower.entered = entered;
            tower.new_floors = newFloors;
        };
    };
    OpenHell(enter(4, 6, 0));  // A floor behind the one that was entered.
    TapAndWait(kStart);
    EXPECT_THAT(ToastText(), HasSubstr("no way back"));
    OpenHell(enter(4, 4, 3));
    TapAndWait(kStart);
    EXPECT_THAT(ToastText(), HasSubstr("tomorrow"));
    OpenHell(enter(4, 4, 2));
    TapAndWait(kStart);
    TapAndWait("Confirm_Button");
    EXPECT_EQ(TopPopup(), kParty);
    EXPECT_EQ(Progress().Hell().EnterHighestFloor(), 5);
}

TEST_F(TowerTest, AfterAResetNobodyIsDrawnForTheFloorThatThePlayerWasAskedAbout) {
    OpenHell([](StandIn::Player& player) {
        player.Of<StandIn::Battles>().floors[1103] = 4;
        StandIn::TowerOf(player).entered = 4;
    });
    TapAndWait(kStart);
    Time::SetWallClock(Time::WallClock() + 32 * 24 * 60 * 60);
    Send<QFReqGoodsState>();  // Any reply tells the time.
    RunFor(2);
    RunRequests();
    RunFor(4);
    EXPECT_EQ(Progress().GetFloorIdByTowerMode(HELL), 1);
    TapAndWait("Confirm_Button");
    EXPECT_EQ(TopPopup(), kTower);
    EXPECT_EQ(Progress().Hell().EnterHighestFloor(), 0);
}

struct BeginnersTowerTest : TowerTest {
    BeginnersTowerTest() : TowerTest("novice") {}

    std::set<int32_t> KindsDrawnBy(std::string_view api, const JSONObject& request) {
        std::set<int32_t> kinds;
        const JSONObject reply = Ask(api, request);
        for (const auto [slot, kind] : reply["retdata"]["user_challenge_unit_list"].Members())
            kinds.insert(kind.Int32());
        return kinds;
    }
};

TEST_F(BeginnersTowerTest, WhoHasNoFriendsSeesItWithoutWaitingForTheirPhotos) {
    OpenTower();
    EXPECT_THAT(ScreenTexts(), Contains("Floor 1"));
}

TEST_F(BeginnersTowerTest, HellTellsForWhichPlaceNobodySuits) {
    OpenHell();
    TapAndWait(kStart);
    TapAndWait("03Scroll/02Button");
    EXPECT_THAT(ScreenText(), HasSubstr("empty: any class, myth, 6 stars, Lv.1"));
    TapAndWait("05Button");
    EXPECT_EQ(ToastText(),
              "Nobody is left for one of the places: defender, normal hero, 3 stars, Lv.5. "
              "Heroes of the same kind count as one.");
}

// All but 104 suit a place of hell and are needed, those of four stars where as many are asked for. None is a myth.
void GiveWhoJustFit(StandIn::Player& player) {
    for (const int32_t kind : {10008, 10009, 10011, 10025}) player.Grant({StandIn::UNIT_APPOINT, 1, kind});
    for (StandIn::OwnedHero& hero : player.heroes) player.SetLevel(hero, hero.id == 104 ? 1 : 10);
}

TEST_F(BeginnersTowerTest, WhoOwnsNoMythFightsInHellRightAfterTheFirstDrawAlsoAnOlderOne) {
    using Draw = std::map<int32_t, int32_t>;
    const Draw older{{1, 10001}, {2, 10002}, {3, 10011}, {4, 10025}, {5, 10008}, {6, 10009}, {7, 0}, {8, 0}};
    ChangePlayer(GiveWhoJustFit);
    for (const Draw& drawn : {older, Draw()}) {
        OpenHell([&](StandIn::Player& player) {
            StandIn::TowerOf(player).entered = drawn.empty() ? 0 : 1;
            StandIn::TowerOf(player).heroes = drawn;
        });
        TapAndWait(kStart);
        TapAndWait("03Scroll/02Button");
        TapAndWait("05Button");
        EXPECT_THAT(ToastText(), HasSubstr("The same heroes would come back"));
        TapAndWait("Close_Button");
        const auto& heroes =
            *Game::Popup<TowerDungeonPartySelectPopupState>().RootObj()->GetComponentInChildren<UnitScrollList>();
        ASSERT_EQ(heroes.Count(), 7) << ScreenText();
        Finger::TapAt(Finger::PointOf(*heroes.Object().GetComponentInChildren<UnitIcon>()));
        RunFor(0.5);
        Tap("Start_Default_Button");
        AwaitBattle();
    }
}

TEST_F(BeginnersTowerTest, EachDrawFillsAllPlacesThatThePlayersHeroesCanFill) {
    ChangePlayer([](StandIn::Player& player) {
        GiveWhoJustFit(player);
        StandIn::TowerOf(player).hell_open = true;
    });
    for (int draw = 0; draw < 50; ++draw) {
        server.WithPlayer([](StandIn::Player& player) { StandIn::TowerOf(player).entered = 0; });
        const auto kinds = KindsDrawnBy("QFReqTowerHellChallengeUnitReset", JSONObject::Object({{"floor", 1}}));
        EXPECT_THAT(kinds, testing::ElementsAre(10001, 10002, 10003, 10008, 10009, 10011, 10025)) << draw;
    }
}

TEST_F(BeginnersTowerTest, EachDrawBringsSomebodyNewAlsoIfOnlyOneIsLeft) {
    ChangePlayer([](StandIn::Player& player) {
        GiveWhoJustFit(player);
        player.SetLevel(player.heroes.At(player.Grant({StandIn::UNIT_APPOINT, 1, 10036})), 5);
        StandIn::TowerOf(player) = {.hell_open = true, .entered = 1};
    });
    const auto draw = JSONObject::Object({{"reset_type", 1}, {"reset_slot", 0}, {"floor", 1}});
    std::set<int32_t> before;
    for (int i = 0; i < 10; ++i) {
        server.WithPlayer([](StandIn::Player& player) { StandIn::TowerOf(player).draws = {}; });
        const auto kinds = KindsDrawnBy("QFReqTowerHellChallengeUnitResetForced", draw);
        EXPECT_NE(kinds, before) << i;
        before = kinds;
    }
}

TEST_F(TowerTest, TheRewardsAreListedAndAFriendsPhotoLeadsToThoseWhoStandThere) {
    OpenTower();
    TapAndWait("Reward_Button");
    EXPECT_EQ(TopPopup(), Game::TOWER_DUNGEON_REWARD_POPUP_STATE);
    EXPECT_THAT(ScreenText(), HasSubstr("Gold"));
    Game::PopSubGameState();

    const auto& friends = *Progress().GetUserFloorPositionDataByTowerMode(NORMAL);
    const auto other = std::ranges::find_if(friends, [](const auto& place) { return place.floor > 0; });
    ASSERT_NE(other, friends.end());
    auto& list = Game::Popup<TowerOfTreasureUIPopupState>().Records<TowerFloorSlotListItemContainer>(
        "TowerDungeonSelectUI/02DungeonList");
    const auto record = std::ranges::find(list.All(), other->floor, &TowerFloor::floor);
    list.ScrollTo(*record);
    RunFor(0.2);
    Finger::Tap(list.RowOf(*record)->Get("Friend_Button01"));
    RunFor(1);
    EXPECT_EQ(TopPopup(), Game::TOWER_NESTED_FRIEND_LIST_POPUP_STATE);
    const std::string name = QFSocial::Instance().getByUID(other->user_id)->username;
    EXPECT_THAT(ScreenText(), HasSubstr(name));
    TapAndWait("Rows/0/02Button");
    EXPECT_FALSE(QFSocial::isHome);
    EXPECT_THAT(ScreenText(), HasSubstr(name));
    TapAndWait("VisitUIGroup/01Friend Button");
    RunFor(4);
    EXPECT_TRUE(Game::IsStackedSubGameState(kTower)) << ScreenText();
}

TEST_F(TowerTest, ADamagedPreferenceOpensTheNormalTower) {
    OpenTower(TowerInfoDB::TOWER_MODE{7});
    EXPECT_THAT(ScreenTexts(), Contains("Floor 41"));
}

TEST_F(TowerTest, AFloorThatIsWonOverTheTurnOfTheMonthCountsForNothing) {
    OpenTower();
    TapAndWait(kStart);
    Tap(kFight);
    AwaitBattle();
    Time::SetWallClock(Time::WallClock() + 32 * 24 * 60 * 60);
    TheBattle().SetState(BATTLE_STATE::WIN);
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); })) << ScreenText();
    ConfirmErrorDialog();
    AwaitVillage();
    RunRequests();
    RunFor(4);
    EXPECT_EQ(Progress().GetFloorIdByTowerMode(NORMAL), 1) << ScreenText();
}

TEST_F(TowerTest, AResetClosesThePartyScreenAndTheTowerBeginsAnew) {
    OpenTower();
    TapAndWait(kStart);
    ASSERT_EQ(TopPopup(), kParty);
    Time::SetWallClock(Time::WallClock() + 32 * 24 * 60 * 60);
    Send<QFReqGoodsState>();  // Any reply tells the time.
    RunFor(2);
    RunRequests();
    EXPECT_THAT(ToastText(), HasSubstr("renewed"));
    RunFor(4);
    EXPECT_EQ(TopPopup(), kTower);
    EXPECT_EQ(Progress().GetFloorIdByTowerMode(NORMAL), 1);
    EXPECT_THAT(ScreenTexts(), Contains("Floor 1"));
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Floor 41")));

    Send<QFReqAchievementState>();
    EXPECT_TRUE(TowerInfoDB::IsNormalTowerAutoBattle()) << "by a former month";
}

}  // namespace
}  // namespace gh
