// The dungeons beside the story, as the seasoned player visits them.

#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "battle/result/BattleResult.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "features/dungeons/screens/FloorsPopupState.h"
#include "features/dungeons/screens/RunePartySelectPopupState.h"
#include "features/equipment/EquipmentManager.h"
#include "features/jewels/JewelManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/runes/RuneManager.h"
#include "features/stages/FeatureScreen.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/rules/Battles.h"
#include "support/StageTest.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class FarmingDungeonsTest : public StageTest {
protected:
    explicit FarmingDungeonsTest(std::string_view account = "seasoned") : StageTest(account) {
        ChangePlayer([](StandIn::Player& player) {
            using Type = PartySet::ServerParty::Type;
            for (const Type type :
                 {Type::Equipment, Type::Jewel, Type::PetDungeon, Type::MytologyEquipment, Type::Event, Type::Advance})
                player.parties[static_cast<int32_t>(type) + 1].members = player.parties[1].members;
        });
        EnterVillage();
    }

    static void Open(DUNGEON_CATEGORY category) {
        FeatureScreen::Of(category).Open();
        RunRequests();
        RunFor(1);
    }
    static void TapAndWait(std::string_view control) { TapAndSettle(control, 1); }
    static auto& List(std::string_view root) {
        return Game::GetSubGSO(Game::TopSubGameState())
            ->Records<FloorRow>(Format("{0}/03Middle_SubPanel/02DungeonStageList", root));
    }
    static const std::vector<DungeonFloor>& Floors(std::string_view root) { return List(root).All(); }
    static void TapFloor(std::string_view root, int32_t floor) {
        auto& list = List(root);
        const DungeonFloor record = list.All().at(floor - 1);
        list.ScrollTo(record);
        RunFor(0.2);
        Finger::Tap(list.RowOf(record)->Object());
        RunFor(0.2);
    }
    void FinishWithWin() {
        AwaitBattle();
        WinByForce();
        ShowWholeResult();
    }
};

TEST_F(FarmingDungeonsTest, AFloorIsClearedReadyOrLockedAndAHeldSkillExplainsItself) {
    using enum DungeonFloor::State;
    Open(DUNGEON_CATEGORY::RUNE);
    const auto& floors = Floors("RuneStoneDungeonUI");
    ASSERT_EQ(floors.size(), 3u);
    EXPECT_EQ(std::tuple(floors[0].state, floors[1].state, floors[2].state), std::tuple(Cleared, Ready, Locked));
    TapFloor("RuneStoneDungeonUI", 3);
    EXPECT_EQ(ToastText(), "Clear the stage before it first.");
    EXPECT_EQ(List("RuneStoneDungeonUI").Selected()->floor, 2);
    TapFloor("RuneStoneDungeonUI", 1);
    EXPECT_EQ(List("RuneStoneDungeonUI").Selected()->floor, 1);

    const GameObject& skill =
        Game::GetSubGSO(TopPopup())
            ->Get(
                "RuneStoneDungeonUI/03Middle_SubPanel/01DungeonInfoPanel/02BossInfo/SkillInfo/01SkillGroup/SkillIcon1");
    const auto words = ScreenTexts();
    Finger::Press(skill);
    RunFor(0.2);
    EXPECT_NE(ScreenTexts(), words);
    Finger::Lift();
    RunFor(0.2);
    EXPECT_EQ(ScreenTexts(), words);
}

TEST_F(FarmingDungeonsTest, ARunePartyIsMadeByClassFromHeroesWhoHaveNotFoughtToday) {
    const int32_t runes = RuneManager::GetRuneDic(UserStat::MyStat().Userid)->Count();
    Open(DUNGEON_CATEGORY::RUNE);
    TapAndWait("04Start_Button");
    ASSERT_EQ(TopPopup(), RunePartySelectPopupState::kId);
    auto& screen = Game::Popup<RunePartySelectPopupState>();
    EXPECT_EQ(screen.Deck().EditPartyMemberCount(), 0);
    TapAndWait("AutoPartyPick_Button");
    const int32_t members = screen.Deck().EditPartyMemberCount();
    EXPECT_GT(members, 0);
    int64_t fighter = 0;
    for (const auto& hero : screen.Deck().GetUnitList()) {
        if (hero) fighter = hero->id;
    }
    Tap("Start_Auto/Start_Button");
    FinishWithWin();
    TheBattle().BattleEnd();
    AwaitVillage();
    EXPECT_GT(RuneManager::GetRuneDic(UserStat::MyStat().Userid)->Count(), runes);

    RunRequests();
    RunFor(2);
    ASSERT_EQ(TopPopup(), Game::RUNE_DUNGEON_POPUP_STATE);
    TapAndWait("04Start_Button");
    TapAndWait("AutoPartyPick_Button");
    for (const auto& hero : screen.Deck().GetUnitList()) EXPECT_TRUE(!hero || hero->id != fighter);
    TapAndWait("PartySelectUI/Close_Button");
    ExpectSameAfterLogin();
}

TEST_F(FarmingDungeonsTest, ARuneBattleIsPlayedAgainByOthers) {
    Open(DUNGEON_CATEGORY::RUNE);
    TapAndWait("04Start_Button");
    TapAndWait("AutoPartyPick_Button");
    Tap("Start_Auto/Start_Button");
    FinishWithWin();
    const std::string first = LastSent("QFReqBattleStartRune")["unit_check"].Print();
    Finger::TapAt({20, 20});  // The chest opens.
    RunFor(5);
    Tap("Button_Replay");
    RunFor(1);
    ASSERT_EQ(TopPopup(), RunePartySelectPopupState::kId) << ScreenText();
    TapAndWait("AutoPartyPick_Button");
    Tap("Start_Auto/Start_Button");
    FinishWithWin();
    EXPECT_NE(LastSent("QFReqBattleStartRune")["unit_check"].Print(), first);
    ExpectSameAfterLogin();
}

TEST_F(FarmingDungeonsTest, ARunePartyIsSavedByTheBackKeyAndWhenItIsMadeAgain) {
    const auto screen = []() -> auto& { return Game::Popup<RunePartySelectPopupState>(); };
    const auto open = [&] {
        EnterVillage();
        Open(DUNGEON_CATEGORY::RUNE);
        TapAndWait("04Start_Button");
        EXPECT_EQ(screen().Deck().EditPartyMemberCount(), 0);
    };
    open();
    screen().SetUIEnable(false);
    TapAndWait("AutoPartyPick_Button");
    EXPECT_EQ(screen().Deck().EditPartyMemberCount(), 0);
    screen().OnAutoSelection();  // As the lesson does.
    EXPECT_GT(screen().Deck().EditPartyMemberCount(), 0);
    screen().SetUIEnable(true);
    screen().OnPressBackKey();
    EXPECT_GT(PartyDB::Instance().partySet.PartyMemberCountByPartyType(PartySet::ServerParty::Type::Rune), 0);
    ExpectSameAfterLogin();

    open();
    TapAndWait("AutoPartyPick_Button");
    screen().OnPressBackKey();
    RunFor(1);
    TapAndWait("04Start_Button");
    TapAndWait("AutoPartyPick_Button");
    TapAndWait("PartySelectUI/Close_Button");
    EXPECT_GT(PartyDB::Instance().partySet.PartyMemberCountByPartyType(PartySet::ServerParty::Type::Rune), 0);
    ExpectSameAfterLogin();
}

class FullRunesTest : public FarmingDungeonsTest {
protected:
    FullRunesTest() : FarmingDungeonsTest("full-runes") {}
};

TEST_F(FullRunesTest, TheStartLeadsToTheHeroHall) {
    Open(DUNGEON_CATEGORY::RUNE);
    TapAndWait("04Start_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("too little room for more runes"));
    TapAndWait("Yes");
    EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
    EXPECT_EQ(BattleInfo::CurrentStage, nullptr);
}

TEST_F(FarmingDungeonsTest, FullMythicPointsAreToldOfBeforeTheBattleUntilTheBoxIsTicked) {
    constexpr std::string_view kStart = "PartySelectUI/Start_Button";
    Game::PushSubGameState(Game::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE);
    RunFor(1);
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"10/30", "5/5"}));
    TapAndWait("EquipDungeonListItem1/04Button/Button_On");
    EXPECT_EQ(List("SpecialDungeonUI").Selected()->floor, 7);
    TapAndWait("04Start_Button");
    TapAndWait(kStart);
    ASSERT_EQ(TopPopup(), Game::MYTHOLOGY_FARMING_POINT_LIMIT_POPUP_STATE);
    PressBackKey();
    RunFor(0.5);
    EXPECT_EQ(TopPopup(), Game::PARTY_SELECT_UI_POPUP_STATE);
    TapAndWait(kStart);
    Tap("ToggleBtn/Check");
    EXPECT_THAT(ToastText(), HasSubstr("options"));
    TapAndWait("Cancel_Button");
    Tap(kStart);
    AwaitBattle();
}

TEST_F(FarmingDungeonsTest, ARepeatedBattleAsksOnlyOnceAboutFullMythicPoints) {
    Open(DUNGEON_CATEGORY::EQUIPMENT);
    TapAndWait("04Start_Button");
    TapAndWait("Auto_Button_off");
    ASSERT_EQ(TopPopup(), Game::MYTHOLOGY_FARMING_POINT_LIMIT_POPUP_STATE);
    TapAndWait("Confirm_Button");
    AwaitBattle();
    TheBattle().SetState(BATTLE_STATE::WIN);
    AwaitBattle();
}

TEST_F(FarmingDungeonsTest, WithoutAMythicPointTheMythicDungeonStaysClosed) {
    RunFor(2);  // What the village asks for meanwhile tells the points that the server knows.
    UserStat::MyStat().SetMythorogyEfarmingP(0);
    Game::PushSubGameState(Game::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE);
    RunFor(1);
    TapAndWait("EquipDungeonListItem2/04Button/Button_Off");
    EXPECT_THAT(ToastText(), HasSubstr("forge key"));
    UserStat::MyStat().SetMythorogyEfarmingP(1);
    Game::PopSubGameState();
    Game::PushSubGameState(Game::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE);
    RunFor(1);
    TapAndWait("EquipDungeonListItem2/04Button/Button_On");
    EXPECT_EQ(Floors("PetDungeonUI").size(), 3u);
}

TEST_F(FarmingDungeonsTest, OnceAllJewelFloorsAreClearedTheOnePlayedLastIsChosen) {
    Open(DUNGEON_CATEGORY::JEWEL);
    EXPECT_EQ(List("SpecialDungeonUI").Selected()->floor, 6);
    TapFloor("SpecialDungeonUI", 8);
    TapAndWait("04Start_Button");
    Game::ClearSubGameState();
    Open(DUNGEON_CATEGORY::JEWEL);
    EXPECT_EQ(List("SpecialDungeonUI").Selected()->floor, 8);
}

TEST_F(FarmingDungeonsTest, TheFourthPetBattleOfADayIsRefusedUntilTheNext) {
    UserStat::MyStat().SetFarmingP(10);
    ChangePlayer([](StandIn::Player& player) { player.Grant({StandIn::FARMING_POINT, 50}); });
    EnterVillage();
    for (int battle = 0; battle < 3; ++battle) {
        Open(DUNGEON_CATEGORY::PET);
        EXPECT_THAT(ScreenTexts(), Contains(Format("Tries left {0}/3", 3 - battle)));
        EXPECT_EQ(List("PetDungeonUI").Selected()->floor, std::min(battle + 2, 3)) << "a win opens the next";
        TapAndWait("04Start_Button");
        Tap("PartySelectUI/Start_Button");
        FinishWithWin();
        TheBattle().BattleEnd();
        AwaitVillage();
        RunRequests();
        RunFor(2);
        Game::ClearSubGameState();
    }
    Open(DUNGEON_CATEGORY::PET);
    TapAndWait("04Start_Button");
    TapAndWait("PartySelectUI/Start_Button");
    EXPECT_EQ(TopPopup(), Game::MESSAGE_POPUP);
    ExpectSameAfterLogin();
}

TEST_F(FarmingDungeonsTest, OnTheRiverThePartyMeetsItsOwnCopiesAndWinsSouls) {
    Open(DUNGEON_CATEGORY::ADVANCE);
    TapAndWait("04Start_Button");
    Tap("PartySelectUI/Start_Button");
    AwaitBattle();
    for (const BattleSquadSlot* slot : TheBattle().enemySquad.Occupied())
        EXPECT_TRUE(TheBattle().heroSquad.GetSlot(-slot->Unit()->id));
    WinByForce();
    ShowWholeResult();
    EXPECT_THAT(ScreenText(), Not(HasSubstr("_")));
    ExpectSameAfterLogin();
}

TEST_F(FarmingDungeonsTest, ABoosterDoublesTheFinds) {
    for (const auto& [booster, id, category] : {std::tuple(StandIn::BOOSTER_EFARMING, 3, DUNGEON_CATEGORY::EQUIPMENT),
                                                {StandIn::BOOSTER_JFARMING, 4, DUNGEON_CATEGORY::JEWEL}}) {
        ChangePlayer([&](StandIn::Player& player) { player.Grant({booster, 1, id}); });
        EnterVillage();
        const auto owned = [] { return EquipmentManager::PossessItemCount() + JewelManager::PossessItemCount(); };
        const int32_t before = owned();
        Open(category);
        TapAndWait("04Start_Button");
        Tap("PartySelectUI/Start_Button");
        if (CanTap("Go")) Tap("Go");  // Although no further mythic key fits.
        FinishWithWin();
        EXPECT_EQ(owned(), before + 2);
        EXPECT_TRUE(TheBattle().result.reward.HaveBoosterReward());
    }
    ExpectSameAfterLogin();
}

TEST_F(FarmingDungeonsTest, TheMapAnnouncesEventsOnceOneIsOpenOneIsAheadAndOneIsOver) {
    Open(DUNGEON_CATEGORY::EVENT);
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"3/3", "-/-", "--:--:--", "Not yet", "Closed", "Enter"}));
    Game::ClearSubGameState();

    Game::Push<WorldMapUIPopupState>();
    RunFor(0.5);
    EXPECT_EQ(TopPopup(), Game::EVENT_OPEN_DUNGEON_POPUP_STATE);
    PressBackKey();
    RunFor(3);
    EXPECT_EQ(TopPopup(), Game::WORLD_MAP_UI_POPUP_STATE);
    Game::ClearSubGameState();
    Game::Push<WorldMapUIPopupState>();
    RunFor(1);
    EXPECT_EQ(TopPopup(), Game::WORLD_MAP_UI_POPUP_STATE);

    UIDungeon::Of(DUNGEON_CATEGORY::EVENT)->OnDungeonButton();
    RunRequests();
    RunFor(1);
    TapAndWait("Button_On");
    const int32_t gold = UserStat::MyStat().Gold();
    TapAndWait("04Start_Button");
    Tap("PartySelectUI/Start_Button");
    FinishWithWin();
    EXPECT_GT(UserStat::MyStat().Gold(), gold + 20000);
    TheBattle().BattleEnd();
    AwaitVillage();
    RunRequests();
    RunFor(2);
    ASSERT_EQ(TopPopup(), Game::EVENT_DUNGEON_POPUP_STATE);
    EXPECT_THAT(ScreenTexts(), Contains("Tries left 2/3"));
    Time::SetWallClock(Time::WallClock() + 86400);
    Send<QFReqGoodsState>();  // Any reply tells the time.
    RunFor(2);
    EXPECT_EQ(TopPopup(), Game::EVENT_DUNGEON_SELECT_POPUP_STATE);
}

}  // namespace
}  // namespace gh
