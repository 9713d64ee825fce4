#include <gmock/gmock.h>

#include "app/Game.h"
#include "app/startup/GameTexts.h"
#include "core/QFDictionary.h"
#include "engine/controls/ScrollList.h"
#include "engine/words/TextView.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/requests/QFReqAchievementReward.h"
#include "features/achievements/screens/AchievementPopupState.h"
#include "features/collection/CollectionManager.h"
#include "features/events/FloraEventData.h"
#include "features/events/UserEventStat.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/guides/NoticeGuideData.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/guides/screens/BeginnerGraduationPopupState.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitManager.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "standin/rules/Friends.h"
#include "support/AsWritten.h"
#include "support/ChatTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::AnyOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class NoticeGuideTest : public SeasonedTest {
protected:
    NoticeGuideTest() { EnterVillage(); }

    void EnterVillage() {
        PlayerTest::EnterVillage();
        RunRequests();
        RunFor(3.2);
        RunRequests();
        RunFor(5);  // What the player begins with has been told.
        TakeSentApis();
    }
    static int Shown() { return NoticeGuideManager::noticeGuideScrollList()->Count(); }
    static void Announce(std::string text) {
        NoticeGuideManager::EnqueueNoticeGuideOnReward(
            {.m_type = NoticeGuideData::NoticeGuideType::BeTheLegend, .m_title = std::move(text)});
    }
    static const AchievementInstance& Claimable() {
        for (const auto& entry : Game::achievementInstanceDic()) {
            if (entry.Value->IsClaimable() && entry.Value->IsOpen()) return *entry.Value;
        }
        throw ArgumentError("there is none");
    }
    static void AwaitBanner(std::string_view button) {
        ASSERT_TRUE(RunUntil([=] { return CanTap(button); }, 3));
        RunFor(0.5);  // It slides in.
    }
    static void AnnounceAchievement(const AchievementInstance& record) {
        AchievementManager::EnqueueInAchievementGuideQueue(Game::achievementInstanceDic()[record.rsc_id]);
        AwaitBanner("Claim");
    }
};

TEST_F(NoticeGuideTest, ThreeBannersStandBelowEachOtherAndTheNextFollow) {
    for (const char* text : {"One", "Two", "Three", "Four"}) Announce(text);
    for (int feats = 0; const auto& [_, record] : Game::achievementInstanceDic()) {
        if (record->IsOpen() && feats++ < 2) AchievementManager::EnqueueInAchievementGuideQueue(record);
    }
    const auto await = [](const char* text) {
        return RunUntil([=] { return ScreenText().find(text) != std::string::npos; }, 5);
    };
    ASSERT_TRUE(await("One"));
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), AllOf(Contains("Two"), Contains("Three"), Not(Contains("Four"))));
    ASSERT_TRUE(await("Four"));
    EXPECT_EQ(Shown(), 2) << "a feat needs more room";
    EXPECT_TRUE(RunUntil([] { return Shown() == 0; }, 9));
}

TEST_F(NoticeGuideTest, BannersMakeWayForADialogAndComeBackAfterItUnlessTheyWereRead) {
    Announce("Read");
    ASSERT_TRUE(RunUntil([] { return Shown() == 1; }, 3));
    RunFor(1.6);
    Announce("New");
    for (int dialog = 0; dialog < 2; ++dialog) {
        GameUI::OpenMessagePopup("Notice", "Look here");
        RunFor(0.1);
        EXPECT_EQ(Shown(), 0);
        RunFor(3);
        EXPECT_EQ(Shown(), 0);
        Tap("OK");
        ASSERT_TRUE(RunUntil([] { return Shown() == 1; }, 3));
        RunFor(0.5);
        EXPECT_THAT(ScreenTexts(), AllOf(Contains("New"), Not(Contains("Read"))));
    }
}

TEST_F(NoticeGuideTest, ANewHeroHasTheScreenToItself) {
    UnitdetailinfoState::OpenPopup({.unit = UnitManager::GetUnit(101, kUserId)});
    Announce("One");
    RunFor(3);
    EXPECT_EQ(Shown(), 0);
    PressBackKey();
    EXPECT_TRUE(RunUntil([] { return Shown() == 1; }, 3));
}

TEST_F(NoticeGuideTest, ABannerPaysAnAchievementOnce) {
    const AchievementInstance& record = Claimable();
    AnnounceAchievement(record);
    Tap("Claim");
    EXPECT_FALSE(CanTap("Claim"));
    RunRequests();
    EXPECT_EQ(record.rewarded, 1);
    ASSERT_TRUE(RunUntil([] { return ScreenText().find("You have received a reward.") != std::string::npos; }, 3));
    EXPECT_TRUE(RunUntil([] { return Shown() == 0; }, 8)) << "it leaves";
    ExpectSameAfterLogin();
}

TEST_F(NoticeGuideTest, WhatABannerClaimsIsNotClaimedAgainOnTheOpenScreenButAnotherIs) {
    Game::PushSubGameState(AchievementPopupState::kId);
    AnnounceAchievement(Claimable());
    TakeSentApis();
    server.SetDelay(1);
    for (const char* control : {"AchievementGuide(Clone)/Button", "Rows/0/Button", "03Button_Normal", "Rows/0/Button"})
        GameTest::Tap(control);
    RunFor(5);
    EXPECT_THAT(TakeSentApis(), Contains("QFReqAchievementReward").Times(2));
    EXPECT_EQ(ErrorDialogText(), std::nullopt);
}

TEST_F(NoticeGuideTest, WhatABannerHasClaimedDuringAVisitIsNotClaimedAgainAfterIt) {
    Game::PushSubGameState(AchievementPopupState::kId);
    Game::SavePopupStackAndVisitFriendVillage();
    Send<QFReqAchievementReward>(Claimable().rsc_id);
    Game::GetPopupStateAndCombackHome();
    TakeSentApis();
    Tap("Rows/0/Button");
    RunRequests();
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqAchievementReward")));
}

TEST_F(NoticeGuideTest, ARefusedClaimSaysWhyAndCanBeMadeAgain) {
    const AchievementInstance& record = Claimable();
    AnnounceAchievement(record);
    server.FailNext("QFReqAchievementReward", ServerReturnCodes::FAILURE_JEWEL_SLOT_ALREADY_FULL);
    Tap("Claim");
    RunRequests();
    EXPECT_EQ(ToastText(), "You have no room for more jewels.");
    EXPECT_TRUE(record.IsClaimable());
}

TEST_F(NoticeGuideTest, NoBannerOffersWhatThePlayerHasTakenMeanwhile) {
    const AchievementInstance& record = Claimable();
    for (const char* text : {"One", "Two", "Three"}) Announce(text);
    AchievementManager::EnqueueInAchievementGuideQueue(Game::achievementInstanceDic()[record.rsc_id]);
    Send<QFReqEventMaintainConnectAction>(1);
    RunFor(1.5);
    Send<QFReqAchievementReward>(record.rsc_id);
    Send<QFReqEventMaintainConnectReward>(std::vector{1});
    ASSERT_TRUE(RunUntil([] { return ScreenText().find("You have received a reward.") != std::string::npos; }, 8));
    EXPECT_THAT(ScreenText(), Not(AnyOf(HasSubstr(record.RSC()->achievement_name), HasSubstr("for your playtime"))));
}

TEST_F(NoticeGuideTest, AHatchedEggLeadsToTheHatchery) {
    Game::petManager().newPetHatchCount = 1;
    AwaitBanner("Go");
    Tap("Go");
    Step();
    ASSERT_EQ(TopPopup(), PetManagePopupState::kId);
    EXPECT_EQ(Game::Popup<PetManagePopupState>().CurrentPopupState(),
              PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH);
}

// Over an empty screen, with the chat, which tells of the guild's missions.
class BannersTest : public ChatTest {
protected:
    BannersTest() { LoadGameTexts(LocalizedText::GetLanguageCode()); }

    static std::string Read() {
        RunRequests();
        RunFor(0.5);  // A former one leaves.
        NoticeGuideManager::CheckNoticeGuide();
        RunFor(1);
        return TextView::DescribeWithPictures();
    }
    static void AnnounceFeat(bool isDone) {
        for (const auto& [_, record] : Game::achievementInstanceDic()) {
            if (record->IsOpen() && record->do_cnt > 0 && record->IsClaimable() == isDone)
                return AchievementManager::EnqueueInAchievementGuideQueue(record);
        }
    }
};

TEST_F(BannersTest, EachShowsWhatItsFileSays) {
    void (*const news[])() = {
        [] { AnnounceFeat(false); },
        [] { AnnounceFeat(true); },
        [] { Game::collectionManager().collectMissionBannerQue.push_back({"A hero of the book"}); },
        [] { Send<QFReqEventMaintainConnectAction>(1); },
        [] { Game::petManager().newPetHatchCount = 1; },
        [] { UserEventStat::MyEventStat().legend.canReward = true; },
        [] { UserStat::MyStat().floraEventData->round.canReward = true; },
        [] { NoticeGuideManager::ForcedEnqueueNoticeGuideOnLevelupPackage(PackageInfoPopupState::LEVELUP2); },
        [] {
            GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::VILLAGE_BELL_ACTION);
            GuildMissionManager::RequestCompletedMission();
        },
    };
    std::string told;
    for (const auto happen : news) {
        happen();
        told += Read() + "\n";
        if (CanTap("Claim")) {
            Tap("Claim");
            told += Read() + "\n";
        }
        NoticeGuideManager::noticeGuideScrollList()->Clear(RemovedRow::Destroy);
    }
    ExpectAsWritten(told);
    ExpectSameAfterLogin();
}

// --- The end of being a beginner

class GraduationTest : public NoticeGuideTest {
protected:
    GraduationTest() {
        ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::Friends>().graduated = 0; });
        EnterVillage();
    }
};

TEST_F(GraduationTest, TheGiftComesOnce) {
    ASSERT_TRUE(BeginnerGraduationPopupState::IsReward());
    BeginnerGraduationPopupState::OnOpen();
    RunRequests();
    ASSERT_TRUE(Game::IsStackedSubGameState(BeginnerGraduationPopupState::kId));
    EXPECT_THAT(ScreenText(), HasSubstr("You have reached level 26!"));
    Tap("OK");
    EXPECT_FALSE(BeginnerGraduationPopupState::IsReward());
    ExpectSameAfterLogin();
}

TEST_F(GraduationTest, TheBattlesResultGoesOnWhateverTheServerSays) {
    for (const char* refused : {"QFReqFriendList", "QFReqFriendTransition", ""}) {
        int continued = 0;
        if (*refused) server.FailNext(refused, ServerReturnCodes::FAILURE_NOT_EXIST_FRIEND);
        BeginnerGraduationPopupState::OnOpen();
        Game::Popup<BeginnerGraduationPopupState>().SetCallbackAction([&] { ++continued; });
        Game::GameState = Game::BATTLE_STATE;
        RunRequests();
        if (!*refused) Game::PopSubGameState(BeginnerGraduationPopupState::kId, true);
        Game::GameState = Game::PLAY_STATE;
        EXPECT_EQ(continued, 1) << refused;
        if (ErrorDialogText()) ConfirmErrorDialog();
    }
}

}  // namespace
}  // namespace gh
