#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/RowTexts.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "features/arena/ArenaDefence.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/GameUIArena.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPMatchLogList.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/arena/screens/ArenaVersusListPanel.h"
#include "features/events/requests/QFReqCommonInfoNoti.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/shop/GameUIShop.h"
#include "features/social/User.h"
#include "lobby/FollowUps.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Arena.h"
#include "support/HeroBuilder.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using enum SUB_GAME_STATE;

// The seasoned player, who has had the last league's reward and knows the extra rule.
class ArenaScreenTest : public SeasonedTest {
protected:
    ArenaScreenTest() {
        ChangePlayer([](StandIn::Player& player) { StandIn::ArenaOf(player).rewards.clear(); });
        FillRowTexts(Game::RSC(), "ENG");
        UserDataManager::CurrentUserData()->ArenaEventRuleConfirm.Set(true);
    }

    static void Wait(double seconds = 1) {
        RunFor(seconds);
        for (int round = 0; round < 4; ++round) {
            CommonArenaServerManager::UpdateSendRoutine();
            RunRequests();
            RunFor(0.1);
        }
    }
    static SUB_GAME_STATE Touch() {
        Finger::TapAt({10, 10});
        RunFor(1);
        return TopPopup();
    }
    static void Open(std::string_view tab = "Opponents") {
        Game::Push<ArenaUIPopupState>();
        Wait();
        if (tab != "Opponents") Tap(tab);
        Wait(0.3);
    }
    static std::string Row(std::string_view name) { return OnRowOf(name, "03Button"); }
};

TEST_F(ArenaScreenTest, TheRewardComesFirstThenTheRuleAndThenWhatItHasChanged) {
    server.WithPlayer([](StandIn::Player& player) { StandIn::ArenaOf(player).rewards = {{.grade = 11}}; });
    UserDataManager::CurrentUserData()->ArenaEventRuleConfirm.Set(false);
    ArenaUIPopupState::isForceChangedDefenceParty = true;
    Open();
    ASSERT_EQ(TopPopup(), ARENA_RANK_REWARD_POPUP_STATE);
    RunFor(3);
    ASSERT_EQ(Touch(), RANK_RANDOM_REWARD_POPUP_STATE);
    Touch();
    RunFor(1);
    Touch();
    EXPECT_THAT(ScreenText(), HasSubstr("may not fight in the arena: "));
    Tap("OK");
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("some heroes have left it"));
    Tap("Yes");
    EXPECT_THAT(ScreenText(), HasSubstr("Three parties, same heroes"));
    EXPECT_FALSE(ArenaUIPopupState::isForceChangedDefenceParty);

    // Neither is told again.
    Game::PopSubGameState(ArenaUIPopupState::kId, true);
    Open();
    Wait(2);
    EXPECT_EQ(TopPopup(), ArenaUIPopupState::kId);
}

TEST_F(ArenaScreenTest, NothingIsToldOfARuleOfAnUnknownKind) {
    UserDataManager::CurrentUserData()->ArenaEventRuleConfirm.Set(false);
    Open();
    GeneralData::GetGeneralData().arenaInfo.current_event_type = ArenaInfo::RuleEventType::Not_Implement;
    Game::PopSubGameState(true);
    Game::PopSubGameState(true);
    Open();
    Wait(2);
    EXPECT_EQ(TopPopup(), ArenaUIPopupState::kId);
    EXPECT_FALSE(CanTap("LimitRule_Button"));
}

TEST_F(ArenaScreenTest, WhatTheRuleHasChangedIsNotToldOverAnotherScreen) {
    Open();
    ArenaUIPopupState::isForceChangedDefenceParty = true;
    RunFor(0.2);
    GameUI::OpenMessagePopup("Elsewhere", "");
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("Elsewhere"));
    Tap("OK");
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("some heroes have left it"));
}

TEST_F(ArenaScreenTest, ARewardThatIsRefusedClosesTheArenaOnlyOnce) {
    server.WithPlayer([](StandIn::Player& player) { StandIn::ArenaOf(player).rewards = {{.grade = 11}}; });
    server.FailNext("QFReqRankRewardPVP", ServerReturnCodes::FAILURE_PVP_REWARD_NOT_EXIST_PAST_RECORD);
    Open();
    ConfirmErrorDialog();
    EXPECT_FALSE(Game::IsStackedSubGameState(ArenaUIPopupState::kId));
    RankData::Instance().SetNeedUpdate(RankData::SubDB::State);
    Open();
    EXPECT_EQ(TopPopup(), ArenaUIPopupState::kId);
}

TEST_F(ArenaScreenTest, WithoutItsStateOrTheFirstDefenceTheArenaCloses) {
    for (const bool hasDefence : {true, false}) {
        if (!hasDefence) {
            for (const auto type : ArenaDefence::kTypes) ArenaDefence::Get(type).Clear();
        }
        RankData::Instance().SetNeedUpdate(RankData::SubDB::State);
        server.FailNext(hasDefence ? "QFReqPVPUserState" : "QFReqPartyListSetting", 7777);
        Open();
        if (ErrorDialogText()) ConfirmErrorDialog();
        EXPECT_FALSE(Game::IsStackedSubGameState(ArenaUIPopupState::kId)) << hasDefence;
        EXPECT_FALSE(GameUI::IsLockedInput());
    }
}

TEST_F(ArenaScreenTest, ABetterGradeIsCelebratedOnce) {
    Open();
    server.WithPlayer([](StandIn::Player& player) { StandIn::ArenaOf(player).score += 20; });
    for (const auto popup : {ARENA_CLASS_UP_POPUP_STATE, ArenaUIPopupState::kId}) {
        Game::PopSubGameState(ArenaUIPopupState::kId, true);
        RankData::Instance().SetNeedUpdate(RankData::SubDB::State);
        Open();
        EXPECT_EQ(TopPopup(), popup);
        Game::PopSubGameState(ARENA_CLASS_UP_POPUP_STATE, true);
    }
}

TEST_F(ArenaScreenTest, TheSeventhWinIsCelebratedOnceTheArenaIsOpenAgain) {
    server.WithPlayer([](StandIn::Player& player) { StandIn::ArenaOf(player).bonus_for_wins = 7; });
    Open();
    EXPECT_THAT(ScreenTexts(), AllOf(Contains("7 wins!"), Contains("Arena Point x20"), Contains("Honor Point x30")));
    EXPECT_EQ(Touch(), ARENA_WIN_BONUS_POPUP_STATE) << "it is there to be read";
    RunFor(2);
    EXPECT_EQ(Touch(), ArenaUIPopupState::kId);
}

TEST_F(ArenaScreenTest, TheBonusBarCountsDownToTheNextBonus) {
    Open();
    const struct {
        int wins, losses;
        std::string words;
        bool first, second;
    } cases[] = {{6, 3, "Still to win in this list: 1", true, false},
                 {7, 0, "Still to win in this list: 3", false, true},
                 {7, 1, "Out of reach in this list", false, true},
                 {10, 0, "All bonuses earned", false, false}};
    for (const auto& [wins, losses, words, first, second] : cases) {
        using enum RankerInfo::ArenaResultState;
        for (int index = 0; const auto& opponent : RankData::Instance().ArenaVersusList) {
            opponent->rankerInfo.state = index < wins ? Won : index < wins + losses ? Lost : NotPlayed;
            ++index;
        }
        AbstractTabPanel& panel = *ArenaUIPopupState::OpenTab();
        panel.update();
        EXPECT_THAT(ScreenTexts(), Contains(words));
        EXPECT_EQ(panel.Find("Bar_Middle/WinBonus1")->ActiveSelf(), first);
        EXPECT_EQ(panel.Find("Bar_Middle/WinBonus2")->ActiveSelf(), second);
    }
}

TEST_F(ArenaScreenTest, AnOpponentLeadsToThePartyAndWithoutPointsToTheShop) {
    Open();
    EXPECT_FALSE(CanTap(Row("Alder")));
    Tap(Row("Umber"));
    EXPECT_EQ(TopPopup(), PARTY_SELECT_UI_POPUP_STATE);
    EXPECT_THAT(ScreenTexts(), Contains("Umber"));
    PressBackKey();
    Wait(0.5);

    ChangePlayer([](StandIn::Player& player) { player.purse["battle_point"] = 0; });
    UserDataManager::CurrentUserData()->ArenaEventRuleConfirm.Set(true);
    Open();
    Tap(Row("Umber"));
    Tap("Yes");
    EXPECT_EQ(TopPopup(), SHOP_UI_POPUP_STATE);
}

TEST_F(ArenaScreenTest, AnOpponentsPetKeepsItsStrengthSecret) {
    Open();
    Tap(OnRowOf("Umber", "Pet_Button"));
    EXPECT_EQ(TopPopup(), PET_INFO_POPUP_STATE);
    EXPECT_THAT(ScreenTexts(), Contains(HasSubstr("??")));
}

TEST_F(ArenaScreenTest, ARevengeLeadsToThePartyScreenOrToTheShop) {
    Open("Attacks");
    Tap(Row("Orrin"));
    EXPECT_EQ(TopPopup(), PARTY_SELECT_UI_POPUP_STATE);
    EXPECT_EQ(BattleInfo::Instance().CurrentPVPUID, 919);
    EXPECT_EQ(BattleInfo::Instance().CurrentPVPRevengeIDX, 9101);

    PressBackKey();
    Wait(0.5);
    UserStat::MyStat().SetBP(0);
    Tap(Row("Orrin"));
    EXPECT_THAT(ScreenText(), HasSubstr("battle points"));
}

TEST_F(ArenaScreenTest, AnAttackOfALeagueThatHasEndedCannotBeAvenged) {
    Open("Attacks");
    RankData::Instance().Renew();
    Tap(Row("Orrin"));
    EXPECT_EQ(TopPopup(), ArenaUIPopupState::kId);
}

TEST_F(ArenaScreenTest, NewOpponentsCostCrystalsAtFirstAndWithoutAnyLeadToTheShop) {
    Open();
    const int32_t crystals = UserStat::MyStat().Crystal();
    Tap("New list");
    ASSERT_EQ(TopPopup(), ARENA_REFRESH_LIST_POPUP_STATE);
    EXPECT_THAT(ScreenText(), HasSubstr("Free in 2 min"));
    Tap("OK");
    Wait();
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - 10);
    EXPECT_THAT(ScreenTexts(), Contains("Still to win in this list: 7"));

    UserStat::MyStat().SetCrystal(9);
    Tap("New list");
    Tap("OK");
    EXPECT_THAT(ScreenText(), HasSubstr("You do not have enough crystals."));
    Tap("No");

    GeneralData::GetGeneralData().arenaInfo.arena_refresh_list_expire_time -= 300;
    Tap("New list");
    EXPECT_EQ(TopPopup(), MESSAGE_TWOBUTTON_POPUP);
    Tap("Yes");
    EXPECT_FALSE(CanTap("New list")) << "nobody knows yet what the next one costs";
    Wait();
    EXPECT_TRUE(CanTap("New list"));
}

TEST_F(ArenaScreenTest, TheClosedLeagueSellsNoOpponents) {
    Open();
    Time::SkipRealtime(StandIn::UtcOf(StandIn::dayZone, {2026, 6, 6, 23, 30}) - Time::WallClock());
    Tap("New list");
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_BlockGame"));
    EXPECT_EQ(TopPopup(), ArenaUIPopupState::kId);
    EXPECT_FALSE(Send<QFReqPVPMatchUserList>(1)->isSucces);
}

TEST_F(ArenaScreenTest, WhomARuleLeavesNobodyToDefendWithCanOnlyLeave) {
    server.WithPlayer([](StandIn::Player& player) {
        auto& barred = StandIn::ArenaOf(player).events.front().barred;
        for (const auto& [kind, row] : player.tables.unit->dic) barred.push_back(kind);
    });
    Send<QFReqCommonInfoNoti>();
    Game::Instance()->StartRoutine(GameUI::OpenArena());
    Wait();
    EXPECT_THAT(ScreenText(), HasSubstr("None of your heroes may defend you"));
    Tap("OK");
    Wait();
    EXPECT_FALSE(ArenaUIPopupState::OpenTab());
    PressBackKey();
    Wait();
    EXPECT_FALSE(Game::IsStackedSubGameState(ArenaUIPopupState::kId));
    ExpectSameAfterLogin();
}

// --- The defence

class ArenaDefenceTest : public ArenaScreenTest {
protected:
    ArenaDefenceTest() { Open("Defence"); }

    static std::vector<int64_t> Defenders(ArenaDefence::Type type) {
        std::vector<int64_t> ids;
        for (const PartySlot& slot : ArenaDefence::Get(type).partySlotList) ids.push_back(slot.unit_id);
        return ids;
    }
    static void TapHero(int64_t id) {
        ArenaUIPopupState::OpenTab()
            ->Get<UnitScrollList>("01Left/04UnitList/Background/ScrollList")
            .TapIcon(UnitManager::GetUnit(id, kUserId).get());
        RunFor(0.1);
    }
};

TEST_F(ArenaDefenceTest, ATwinABannedHeroAndTheLastOneAreRefused) {
    const struct {
        int64_t hero;
        std::string why;
    } cases[] = {{120, "The same hero is already in the party."},
                 {162, "The arena's current rule keeps this hero out."},
                 {113, "cannot"}};
    TapHero(109);
    for (const auto& [hero, why] : cases) {
        GameUI::HideToastPopup();
        TapHero(hero);
        EXPECT_THAT(ToastText(), HasSubstr(why));
        EXPECT_EQ(ArenaDefence::Get().MemberCount(), 2);
    }
    GameUI::HideToastPopup();
    TapHero(103);
    TapHero(102);
    EXPECT_EQ(ToastText(), "A party needs at least one hero.");
    EXPECT_EQ(ArenaDefence::Get().MemberCount(), 1);
}

TEST_F(ArenaDefenceTest, HeroesAndSlotsBoughtOverItAreCountedAtOnce) {
    GameUI::OpenShop_MagicStoneTap_Button();
    const auto hero = Build::Hero();
    UnitManager::AddUnit(hero, hero->user_id);
    Game::PopSubGameState();
    EXPECT_THAT(ScreenText(), HasSubstr("Heroes 121/150"));
    Tap("01Slot_Number/Frame");
    Tap("Buy");
    RunRequests();
    EXPECT_THAT(ScreenText(), HasSubstr("Heroes 121/155"));
}

TEST_F(ArenaDefenceTest, WhoeverDoesNotLeaveAnUnfinishedDefenceSeesItsTabChosen) {
    Tap("Ranking");
    RunFor(0.3);
    Tap("No");
    RunFor(0.3);
    EXPECT_THAT(ScreenText(), HasSubstr("Defence (chosen)"));
}

TEST_F(ArenaDefenceTest, LeavingRemovesWhomTheRuleBarsAndARefusalBringsTheOldPartiesBack) {
    for (const bool isSaved : {false, true}) {
        TapHero(104);
        TapHero(105);
        if (!isSaved) server.FailNext("QFReqPartyListSetting", ServerReturnCodes::FAILURE_NOT_EXIST_PARTY);
        PressBackKey();
        Wait();
        if (!isSaved) ConfirmErrorDialog();
        EXPECT_FALSE(Game::IsStackedSubGameState(ArenaUIPopupState::kId));
        EXPECT_FALSE(GameUI::IsLockedInput());
        for (const auto type : ArenaDefence::kTypes) {
            EXPECT_EQ(ArenaDefence::Get(type).IsExist(109), !isSaved);
            EXPECT_EQ(ArenaDefence::Get(type).IsExist(105), isSaved);
        }
        if (!isSaved) Open("Defence");
    }
    ExpectSameAfterLogin();
}

TEST_F(ArenaDefenceTest, WhenTheArenaClosesByItselfTheDefenceIsAsTheServerHasIt) {
    const auto saved = Defenders(ArenaDefence::Type::Arena_Defence2);
    TapHero(104);
    ASSERT_NE(Defenders(ArenaDefence::Type::Arena_Defence2), saved);
    server.FailNext("QFReqPVPMatchLogList", ServerReturnCodes::FAILURE_NOT_EXIST_PARTY);
    QFNetwork::RequestPacketByUnLock<QFReqPVPMatchLogList>();
    RunRequests();
    ConfirmErrorDialog();
    ASSERT_FALSE(Game::IsStackedSubGameState(ArenaUIPopupState::kId));
    EXPECT_EQ(Defenders(ArenaDefence::Type::Arena_Defence2), saved);
    ExpectSameAfterLogin();
}

TEST_F(ArenaDefenceTest, AShortcutThatClosesAllScreensSavesItAlsoWhileItIsNotFull) {
    for (const int64_t hero : {104, 101}) {
        if (TopPopup() != ArenaUIPopupState::kId) Open("Defence");
        TapHero(hero);
        FollowUps::LeaveAllScreens();
        Wait();
        EXPECT_TRUE(ArenaDefence::Get().IsExist(hero));
    }
    ExpectSameAfterLogin();
}

TEST_F(ArenaDefenceTest, AFormationWhoseHeroesAreGoneIsFilledAndTheOthersStay) {
    Tap("Close_Button");
    Tap("Yes");
    Wait();
    const auto others = Defenders(ArenaDefence::Type::Arena_Defence1);
    Party& third = ArenaDefence::Get(ArenaDefence::Type::Arena_Defence3);
    third.Clear();
    third.partySlotList.at(4).unit_id = 999999;
    Open("Defence");
    EXPECT_THAT(Defenders(ArenaDefence::Type::Arena_Defence3),
                ElementsAre(UnitManager::GetRepresentUnit()->id, 0, 0, 0, 0, 0, 0, 0, 0));
    EXPECT_EQ(Defenders(ArenaDefence::Type::Arena_Defence1), others);
    ExpectSameAfterLogin();
}

TEST_F(ArenaDefenceTest, WhoJoinsOneFormationStandsInAllThree) {
    Tap("Party 2");
    TapHero(101);
    TapHero(104);
    TapHero(102);
    for (const auto type : ArenaDefence::kTypes)
        EXPECT_THAT(Defenders(type), ElementsAre(101, 103, 104, 0, 109, 0, 0, 0, 0));
    Tap("Opponents");
    EXPECT_THAT(ScreenText(), HasSubstr("4 of 5 heroes"));
    Tap("No");
    EXPECT_THAT(ScreenText(), HasSubstr("Three parties, same heroes"));
    Tap("Opponents");
    Tap("Yes");
    Wait();
    EXPECT_THAT(ScreenText(), HasSubstr("Next win bonus"));
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
