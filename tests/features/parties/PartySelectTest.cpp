#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleSpeed.h"
#include "data/GeneralData.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/parties/screens/HelperListItemContainer.h"
#include "features/shop/GameUIShop.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "lobby/FollowUps.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/rules/Friends.h"
#include "support/PartyScreenTest.h"
#include "ui/TextColors.h"

namespace gh {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class PartySelectTest : public PartyScreenTest {
protected:
    static UnitScrollList& List() { return *Screen().RootObj()->GetComponentInChildren<UnitScrollList>(); }

    static void ExpectMessage(std::string_view key, std::string_view button = "OK") {
        EXPECT_THAT(ScreenText(), HasSubstr(LocalizedText::Get(key, 3).substr(0, 20)));
        Tap(button);
        RunFor(0.5);
    }
};

TEST_F(PartySelectTest, AnEditedFormationKeepsTheRulesAndIsThereAfterARestart) {
    Open();
    Pick(107);
    ExpectMessage("Common_AlreadyFullParty");
    Finger::Tap(Slot(2));
    Pick(105);
    Pick(106);
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_GuideHeroOverlap"));
    Pick(107);
    Pick(108);
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_GuideNotDefenceSettingGoidUnit", 1));
    RunFor(5);
    Finger::DragOnto(Slot(1), Slot(5));
    Finger::DragOnto(Slot(8), Slot(9));
    Finger::DragOnto(Slot(9), Screen().Get("PartySelectUI/Start_Button"));

    Tap("PartyDeck/Pet_Button");
    RunFor(0.5);
    Tap("Rows/3/FrameBox");
    Tap("Take along");
    Tap("Popup_PetSelect/Close_Button");
    Close();

    Restart();
    EXPECT_EQ(Formation(), (Ids{101, 0, 0, 0, 107, 104, 0, 0, 102}));
    EXPECT_EQ(Parties().partyList[0].pet_id, 5002);
}

TEST_F(PartySelectTest, HoldingAHeroShowsItsDetailsAndChangesNothing) {
    Open();
    Finger::Tap(Slot(2));
    const Ids before = Formation();
    for (const GameObject* hero : {&Slot(5), &FriendRow(901)}) {
        Hold(*hero, 1);
        EXPECT_EQ(TopPopup(), Game::UNIT_INFO_DETAIL_POPUP_STATE) << hero->Path();
        EXPECT_EQ(Formation(), before);
        Game::PopSubGameState(Game::UNIT_INFO_DETAIL_POPUP_STATE, true);
    }
    EXPECT_THAT(TakeSentApis(), Contains("QFReqFriendUnitInfo").Times(1));
}

TEST_F(PartySelectTest, AfterARefusalTheOldPartyIsBackAndCanBeEditedAgain) {
    const Ids before = Formation();
    for (const std::string_view button : {"PartySelectUI/Start_Button", "PartySelectUI/Close_Button"}) {
        Open();
        Finger::Tap(Slot(2));
        server.FailNext("QFReqPartyListSetting", 2553);
        Tap(button);
        RunFor(3);
        Tap("OK");
        RunFor(1);
        EXPECT_FALSE(Screen().IsOpen());
        EXPECT_EQ(Formation(), before) << button;
    }
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqBattleStartNormal")));

    Open();
    Pick(103);
    Finger::Tap(FriendRow(901));
    EXPECT_EQ(Formation()[0], 901001);
    Close();
    EXPECT_EQ(Formation(), (Ids{0, 0, 0, 105, 101, 104, 0, 102}));
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, ItWaitsForAListThatIsStale) {
    PartyDB::Instance().SetNeedUpdate(PartyDB::SubDB::Base);
    PartySelectUIPopupState::OpenPopup(Choose(kStory).field_name, Type::NormalDungeon, Repeat::None, false);
    EXPECT_FALSE(CanTap("PartySelectUI/Start_Button"));
    EXPECT_TRUE(CanTap("PartySelectUI/Close_Button"));
    RunRequests();
    EXPECT_TRUE(CanTap("PartySelectUI/Start_Button"));
}

TEST_F(PartySelectTest, EachKindOfBattleHasItsOwnListAndOrder) {
    Open();
    const auto best = List().GetUnitAt(0);
    Tap("02Slot/01");
    RunFor(0.1);
    EXPECT_NE(List().GetUnitAt(0), best);
    List().scrollList().SetScrollPosition2(900);
    Close();

    Open(kEvent);
    EXPECT_EQ(List().ColumnCount(), 8) << "it has the room of the friends, who are not asked";
    EXPECT_EQ(List().scrollList().ScrollPosition2(), 0);
    EXPECT_FALSE(CanTap("02Sort/05"));
    Tap("02Sort/01");
    RunFor(0.5);
    Tap("02Sort/05");
    RunFor(0.1);
    EXPECT_EQ(List().GetUnitAt(0)->id, 101);
    EXPECT_FALSE(CanTap("02Sort/01"));
    Close();

    Open();
    EXPECT_EQ(List().ColumnCount(), 5);
    EXPECT_EQ(List().scrollList().ScrollPosition2(), 900);
}

TEST_F(PartySelectTest, AStagesRestrictionIsToldAndKeepsHeroesOut) {
    Choose(kStory).restriction = 2;
    Open();
    EXPECT_TRUE(Slot(2).Get<UnitIcon>("").IsBlinded());
    EXPECT_FALSE(Slot(5).Get<UnitIcon>("").IsBlinded());
    Tap("PartySelectUI/Start_Button");
    RunFor(0.5);
    EXPECT_THAT(ScreenText(), HasSubstr("Condition : Fire heroes only"));
    Tap("OK");
    for (const int position : {2, 4, 6, 8}) Finger::Tap(Slot(position));
    const auto isDim = [](int64_t hero) { return List().FindUnitIconInfoByUnitID(hero)->bBlind; };
    EXPECT_TRUE(isDim(102) && !isDim(109));
    const auto isFire = [](const auto& hero) { return hero->RSC()->Attribute() == Unit::AttributeType::FIRE; };
    EXPECT_TRUE(isFire(List().GetUnitAt(0))) << "the others come last";
    for (const int64_t friendId : {901, 902, 903}) {
        const auto& lent = FriendRow(friendId).Parent()->Get<UnitIcon>("HeroIcon");
        EXPECT_NE(lent.IsBlinded(), isFire(lent.GetUnit())) << friendId;
    }
    Pick(102);
    ExpectMessage("PartyDeck_ConditionLack");
    Pick(109);
    EXPECT_EQ(Formation(), (Ids{109, 0, 0, 0, 101}));
}

// --- Friends

TEST_F(PartySelectTest, AFriendsHeroFightsOnceNeverAloneAndNeverInARun) {
    Open();
    for (const int position : {2, 4, 5, 6, 8}) Finger::Tap(Slot(position));
    Finger::Tap(FriendRow(903));
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartyDeck_NeedMyHeroAtLeastOne"));
    Pick(107);
    Finger::Tap(FriendRow(901));
    Finger::Tap(FriendRow(903));
    Finger::DragOnto(Slot(2), Slot(3));
    EXPECT_EQ(Formation(), (Ids{107, 0, 903001})) << "the second takes the first one's place, and is no myth too many";
    Tap("Auto_Button_off");
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIPopupState_NotUseFriend"));

    Tap("PartySelectUI/Start_Button");
    AwaitBattle();
    EXPECT_EQ(Formation(), (Ids{107, 0, 903001}));
    WinByForce();
    ShowWholeResult();
    TheBattle().BattleEnd();
    AwaitVillage();

    Open();
    EXPECT_EQ(Formation(), Ids{107});
    EXPECT_TRUE(FriendRow(903).Parent()->Get("Frame_Disable").ActiveSelf());
    Finger::Tap(FriendRow(902));
    EXPECT_EQ(Formation(), (Ids{107, 902001}));
    Close();
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, WhoHasEndedTheFriendshipIsListedNoMoreAndTheStartCostsNothing) {
    const int32_t points = UserStat::MyStat().FarmingP();
    Open(kJewels);
    Finger::Tap(Slot(2));
    Finger::Tap(FriendRow(902));
    server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::Friends>() = {}; });
    Tap("PartySelectUI/Start_Button");
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }));
    ConfirmErrorDialog();
    AwaitVillage();
    EXPECT_EQ(UserStat::MyStat().FarmingP(), points);
    EXPECT_EQ(QFSocial::Instance().count(), 0);
}

TEST_F(PartySelectTest, FriendsAreListedByTheirHeroesThenThoseWhoRestThenThoseWithoutOne) {
    QFSocial::Instance().getByUID(901)->representer = {};
    QFSocial::Instance().remove(QFSocial::Instance().getByUID(906).get());
    Open();
    Ids listed;
    for (const auto* row : Screen().RootObj()->GetComponentsInChildren<HelperListItemContainer>(Inactive::Included))
        listed.push_back(row->Lender().userid);
    EXPECT_EQ(listed, (Ids{903, 902, 904, 901}));
    Finger::Tap(FriendRow(901), Finger::Scroll::IntoView);
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIPopupState_CannotWidthUserNoneLeader"));
}

// --- The start

TEST_F(PartySelectTest, AStartThatCannotBePaidSaysWhyAndLeavesTheScreenUsable) {
    UserStat& stat = UserStat::MyStat();
    stat.SetEnergy(0);
    stat.SetUnitAdvanceFarmingP(0);
    GeneralData::GetGeneralData().petDungeonInfo.RemainTryCount = 0;
    DungeonDB::Instance().goldDungeonEnterCount = 100;
    struct Refusal {
        int32_t stage;
        bool isTooDear;
        std::string_view message, button = "OK";
    };
    const Refusal refusals[] = {
        {kStory, true, "Common_GuideNeedEnergy", "No"},
        {130101, false, "PartySelectUIPopupState_BossCannotPlay"},
        {kEvent, true, "PartySelectUIPopupState_BossCannotPlay"},
        {170101, true, "Common_GuideNeedUnitAdvanceFarmingP"},
    };
    for (const auto& [stage, isTooDear, message, button] : refusals) {
        SCOPED_TRACE(stage);
        Open(stage);
        const std::string& price = Screen().Get<SpriteText>("PartySelectUI/Start_Button/Text_Count").Text();
        EXPECT_EQ(price.starts_with(kTooLittle), isTooDear) << price;
        Tap("PartySelectUI/Start_Button");
        RunFor(0.5);
        ExpectMessage(message, button);
        EXPECT_TRUE(CanTap("PartySelectUI/Start_Button"));
        Close();
    }
}

TEST_F(PartySelectTest, ARunThatDoesNotBeginKeepsNobodyFromTheShop) {
    for (const std::string_view api : {"QFReqPartyListSetting", "QFReqBattleStartNormal"}) {
        Open();
        Finger::Tap(Slot(2));
        server.FailNext(api, 2553);
        Tap("Auto_Button_off");
        RunFor(3);
        EXPECT_TRUE(ErrorDialogText());
        EXPECT_FALSE(BattleSpeed::IsRepeating()) << api;
        Tap("OK");
        RunFor(1);
    }
    DungeonDB::Instance().goldDungeonEnterCount = 100;
    Open(kEvent);
    Tap("Auto_Button_off");
    RunFor(0.5);
    ExpectMessage("PartySelectUIPopupState_BossCannotPlay");
    EXPECT_TRUE(GameUI::IsOpenShopTap());
}

TEST_F(PartySelectTest, AFarmingBattleCostsItsPointsAndRemembersItsOwnSkillSwitch) {
    const int32_t points = UserStat::MyStat().FarmingP();
    Open(kJewels);
    Tap("07SkillBtn/ToggleBtn");
    EXPECT_FALSE(UserDataManager::CurrentUserData()->enable_FriendSkill_Jewel());
    EXPECT_TRUE(UserDataManager::CurrentUserData()->enable_FriendSkill_Normal());
    Tap("PartySelectUI/Start_Button");
    EXPECT_EQ(UserStat::MyStat().FarmingP(), points - Battle::CurrentStage().cost);
    AwaitBattle();
    EXPECT_THAT(TakeSentApis(), Contains("QFReqBattleStartJewel"));
}

TEST_F(PartySelectTest, ALoanThatWouldWasteFriendshipPointsAsksFirst) {
    UserDB::Instance().SetNeedUpdate(UserDB::SubDB::FriendList);  // The friends come after the screen has opened.
    Open();
    UserStat::MyStat().SetFriendshipPoint(UserStat::FPLimit());
    Finger::Tap(Slot(2));
    Finger::Tap(FriendRow(902));
    for (const std::string_view answer : {"No", "Yes"}) {
        Tap("PartySelectUI/Start_Button");
        RunFor(0.5);
        ExpectMessage("PartySelectUIPopupState_ConfirmForFPLimitOver", answer);
    }
    AwaitBattle();
    EXPECT_EQ(Formation()[0], 902001);
}

TEST_F(PartySelectTest, ClosedOverABattleItGivesBackThatBattlesStageAndSpeed) {
    StartStage(kStory);
    TheBattle().speed.SetGameSpeed(2);
    Open(102);
    EXPECT_EQ(Time::TimeScale(), 1);
    Close();
    EXPECT_EQ(Time::TimeScale(), Battle::timeScale2X);
    EXPECT_EQ(Battle::CurrentStage().stage_id, kStory);
}

TEST_F(PartySelectTest, ClosedWithAllScreensItDropsWhatIsUnsavedAlsoBesideALentHero) {
    const Ids saved = Formation();
    Open();
    Finger::Tap(Slot(4));
    Finger::Tap(FriendRow(901));
    Game::ClearSubGameState(false);
    EXPECT_EQ(Formation(), saved);

    Open();
    Finger::Tap(Slot(4));
    Close();
    const Ids four = Formation();
    Open();
    Finger::Tap(FriendRow(901));
    Game::ClearSubGameState(false);
    EXPECT_EQ(Formation(), four);
}

TEST_F(PartySelectTest, AShortcutThatClosesAllScreensSavesThePartyWithoutALentHero) {
    EnterVillage();
    Open();
    Finger::Tap(Slot(4));
    Finger::Tap(FriendRow(901));
    FollowUps::OpenPetDungeon();
    RunRequests();
    EXPECT_EQ(Formation(), (Ids{0, 103, 0, 0, 101, 104, 0, 102}));
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, ALentHeroLeavesWhenTheBattleIsRefused) {
    Open();
    Finger::Tap(Slot(4));
    Finger::Tap(FriendRow(901));
    server.FailNext("QFReqBattleStartNormal", 1);
    Tap("PartySelectUI/Start_Button");
    RunFor(4);
    ConfirmErrorDialog();
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, ClosedByAnErrorItLeavesThePartiesAsTheyWereSaved) {
    for (const int32_t stage : {kStory, kArena, kArena}) {
        GeneralData::GetGeneralData().arenaInfo.currentBanUnitList = {10001};  // The deck is opened without him.
        Open(stage);
        Finger::Tap(Slot(2));
        Game::PopSubGameState(TopPopup(), true);
        RunFor(0.5);
        Send<QFReqPartyList>();
        ExpectSameAfterLogin();
    }
    const Ids saved = Members(Parties().partyList[0]);
    Open();
    EXPECT_EQ(Formation(), saved);
}

TEST_F(PartySelectTest, ChangesStayToBeSavedWhileHeroesAreUsedUpInTheHallAboveIt) {
    struct Case {
        int32_t stage;
        int64_t leaves, material;
    };
    // 106 stands in no party; the others still do in one.
    for (const Case& given : {Case{kStory, 103, 106}, {kStory, 105, 103}, {kArena, 105, 106}, {kArena, 104, 105}}) {
        SCOPED_TRACE(Format("{0} {1}", given.stage, given.material));
        Open(given.stage);
        Pick(given.leaves);
        const Ids changed = Formation();
        if (given.stage == kStory) Finger::Tap(FriendRow(901));
        HeroPubUIPopupState::DestroyUnitExcludeParty(std::vector{UnitManager::GetUnit(given.material, kAnyOwner)}, {});
        RunRequests();
        Close();
        ExpectSameAfterLogin();
        Open(given.stage);
        EXPECT_EQ(Formation(), changed);
        Close();
    }
}

// --- Decks

TEST_F(PartySelectTest, EveryArenaDeckIsStoredAlsoWhenTheOneInUseIsUnchanged) {
    Open(kArena);
    Close();
    const Ids first = Members(Parties().arenaPartyList[0]);
    Open(kArena);
    Tap("Party 2");
    EXPECT_EQ(Formation(), Ids{});
    Pick(109);
    Tap("Party 1");
    EXPECT_EQ(Formation(), first);
    Close();

    Restart();
    EXPECT_EQ(Members(Parties().arenaPartyList[0]), first);
    EXPECT_EQ(Members(Parties().arenaPartyList[1]), Ids{109});
}

TEST_F(PartySelectTest, ADeckOfOneKindDoesNotEmptyTheOthers) {
    const Ids attackers = Members(Parties().GetPartyByPartyType(Type::Arena_Attack));
    ASSERT_FALSE(attackers.empty());
    BossRaidUIPopupState::BossIndex = 1;
    Open(kWorldBoss);
    Pick(103);
    Close();
    Restart();
    Open(kArena);
    EXPECT_EQ(Formation(), attackers);
}

TEST_F(PartySelectTest, TheDeckInUseBecomesTheServersPartyAsACopy) {
    for (const auto& [boss, hero] : {std::pair(3, 103), std::pair(1, 104)}) {
        BossRaidUIPopupState::BossIndex = boss;
        Open(kWorldBoss);
        Screen().Deck().ExcludeAllMember(true);
        Pick(hero);
        Close();
    }
    Send<QFReqPartyList>();
    Parties().RollBackToPreviousPartyList();
    EXPECT_EQ(Members(Parties().GetPartyByPartyType(Type::WorldBoss)), Ids{104});
    EXPECT_EQ(Members(Parties().bossPartyList[0]), Ids{104});
    EXPECT_EQ(Members(Parties().bossPartyList[2]), Ids{103});
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, AFriendlyMatchShowsTheHostsDefenceAndKeepsItsPartyOnThePhone) {
    OpenFriendlyMatch();
    EXPECT_THAT(ScreenTexts(), Contains("Rowan"));
    EXPECT_FALSE(CanTap("Party 2"));
    Tap("HeroPartyInfo/Hero01");
    EXPECT_EQ(TopPopup(), Game::UNIT_INFO_POPUP_STATE);
    Game::PopSubGameState(Game::UNIT_INFO_POPUP_STATE, true);

    Pick(109);
    TakeSentApis();
    Tap("PartySelectUI/Start_Button2");
    RunRequests();
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqPartyListSetting")));
    Restart();
    EXPECT_EQ(Members(QFSocial::Friendly_match_party()), Ids{109});
}

}  // namespace
}  // namespace gh
