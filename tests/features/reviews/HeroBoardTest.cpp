#include <gmock/gmock.h>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "engine/input/Finger.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/reviews/UnitGradeDataManager.h"
#include "features/reviews/requests/UnitGradeRequests.h"
#include "features/reviews/requests/UnitReviewRequests.h"
#include "features/reviews/screens/ReviewUnitInfoPopupState.h"
#include "features/reviews/screens/UnitGradePopupState.h"
#include "features/reviews/screens/UnitGradeTopPopupState.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "features/reviews/screens/UnitReviewTab.h"
#include "player/UserStat.h"
#include "standin/rules/Guild.h"
#include "standin/rules/HeroBoard.h"
#include "support/PlayerTest.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ContainsRegex;
using testing::HasSubstr;
using testing::Not;

constexpr int32_t kReviewed = 10001, kNew = 10002, kMaterial = 18002;  // By the player.
constexpr int64_t kJory = 914;                                         // Has written about kNew.

class HeroBoardTest : public SeasonedTest {
protected:
    HeroBoardTest() { EnterVillage(); }

    static UnitReviewExtendPopupState& Open(int32_t kind) {
        UnitReviewExtendPopupState::OnOpen(UnitManager::FromCatalogue(Game::RSC().unit->dic.At(kind)));
        Settle();
        return Game::Popup<UnitReviewExtendPopupState>();
    }
    static void Commit(std::string_view text) {
        Finger::Type(text);
        Finger::Done();
        Settle();
    }
    StandIn::HeroBoard Told() {
        StandIn::HeroBoard board;
        server.WithPlayer([&](StandIn::Player& player) { board = player.Of<StandIn::HeroBoard>(); });
        return board;
    }
};

// --- Grades

TEST_F(HeroBoardTest, AllKindsOfBattleWantAStarAndTheAveragesMove) {
    Open(kNew);
    EXPECT_THAT(ScreenText(), HasSubstr("34 players"));
    TapAndSettle("Grade it");
    Tap(OnRowOf("Arena", "Progress/Star_3"));
    EXPECT_THAT(ScreenText(), HasSubstr("[9 3 of 5 stars, your choice]  [10 4 of 5 stars]"));
    Tap("OK");
    EXPECT_EQ(ToastText(), "Give each kind of battle at least one star.");
    for (const int32_t mode : UnitGradeDataManager::gradeCategory)
        Tap(OnRowOf(UnitGradeInfoData::NameOf(mode), "Progress/Star_5"));
    TapAndSettle("OK");
    EXPECT_EQ(ToastText(), "Thank you! Your grades count now.");
    EXPECT_EQ(TopPopup(), UnitReviewExtendPopupState::kId);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("35 players"), Not(HasSubstr("34 players"))));

    Restart();
    EnterVillage();
    Open(kNew);
    EXPECT_THAT(ScreenText(), HasSubstr("35 players"));
    TapAndSettle("Grade it");
    TakeSentApis();
    TapAndSettle("OK");  // Nothing has changed.
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqBoardUnitGradeWrite")));
    TapAndSettle("Grade it");
    Tap(OnRowOf("Arena", "Progress/Star_1"));
    TapAndSettle("OK");
    EXPECT_EQ(Told().grades[kNew][UnitGradeDataManager::PVP], 1);
    EXPECT_EQ(Told().grades[kNew][UnitGradeDataManager::PET], 5);
}

TEST_F(HeroBoardTest, OnlyHeroesThatThePlayerHasHadCanBeGraded) {
    GeneralData::GetGeneralData().CollectedRscIDs.erase(kNew);
    Open(kNew);
    Tap("Grade it");
    EXPECT_EQ(ToastText(), "You can grade only heroes that you have had.");
    EXPECT_EQ(TopPopup(), UnitReviewExtendPopupState::kId);
}

TEST_F(HeroBoardTest, MaterialHasReviewsOnly) {
    Open(kMaterial);
    EXPECT_THAT(ScreenText(), HasSubstr("You have not written about this hero yet."));
    Tap("Grades");
    EXPECT_EQ(ToastText(), "This hero only helps others to grow, so it cannot be graded.");
    EXPECT_THAT(ScreenText(), HasSubstr("You have not written about this hero yet."));
}

TEST_F(HeroBoardTest, TheBestOfAKindOfBattleLeadToTheirBoards) {
    auto& board = Open(kNew);
    TapAndSettle(OnRowOf("Arena", "Frame_Black"));
    ASSERT_EQ(TopPopup(), UnitGradeTopPopupState::kId);
    const auto name = PopupText("Popup/ScrollList/Rows/0/Text_HeroName");
    TapAndSettle(OnRowOf(name, "Review_Button"));
    EXPECT_EQ(TopPopup(), UnitReviewExtendPopupState::kId);
    EXPECT_EQ(board.given.selectedUnit->Row().field_name, name);
    EXPECT_THAT(ScreenText(), HasSubstr(name));
}

TEST_F(HeroBoardTest, TheShortListTellsTheGradesWithoutABoard) {
    UnitInfoPopupState::OpenPopup(UnitManager::GetUnit(101, kAnyOwner), PopupState::PopupPosition::CENTER);
    Settle();
    TapAndSettle("Reviews");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Players' grades"), HasSubstr("Pet dungeons")));
}

// --- Reviews

TEST_F(HeroBoardTest, AReviewIsWrittenChangedHiddenAndDeleted) {
    Open(kNew);
    TapAndSettle("Reviews");
    TakeSentApis();
    TapAndSettle("Button_Write");
    Commit("   ");
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqBoardUnitReviewWrite")));

    const int32_t most = Game::RSC().general->limit_byte_review / 2;
    TapAndSettle("Button_Write");
    Finger::Type("An oxy");
    TapAndSettle("CheckMark2");
    TapAndSettle("CheckMark2");
    TapAndSettle("Button_Write");
    Finger::Type("moron " + std::string(most, 'x'));
    TapAndSettle("Post it");
    EXPECT_EQ(ToastText(), Format("Only the first {0} characters have been kept.", most));
    const std::string text = Told().reviews[kNew].text;
    EXPECT_TRUE(text.starts_with("An oxy*** x")) << text;
    EXPECT_TRUE(Told().reviews[kNew].revealed);

    TapAndSettle("Change");
    TapAndSettle("Yes");
    Commit("!");
    EXPECT_EQ(Told().reviews[kNew].text, text + "!");
    TapAndSettle("Change");
    TapAndSettle("Yes");
    Finger::Type("?");
    TapAndSettle("Post it");
    EXPECT_EQ(Told().reviews[kNew].text, text + "!?");
    TapAndSettle("Change");
    TapAndSettle("Yes");
    TakeSentApis();
    TapAndSettle("Post it");  // As it was.
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqBoardUnitReviewEdit")));

    TapAndSettle("CheckMark2");
    TapAndSettle("Cancel");
    EXPECT_TRUE(Told().reviews[kNew].revealed);
    TapAndSettle("CheckMark2");
    TapAndSettle("Change");
    EXPECT_FALSE(Told().reviews[kNew].revealed);

    TapAndSettle("Change");
    TapAndSettle("Yes");
    Finger::Type("Even while it is changed");
    TapAndSettle("Delete");
    TapAndSettle("OK");
    EXPECT_FALSE(Told().reviews.contains(kNew));
    EXPECT_THAT(ScreenText(), HasSubstr("You have not written about this hero yet."));
    ExpectSameAfterLogin();
}

TEST_F(HeroBoardTest, AHeroWhoIsNotToBeShownStaysSoWhileTheReviewsAreOrderedAnew) {
    Open(kNew);
    TapAndSettle("Reviews");
    TapAndSettle("CheckMark2");
    Tap("Latest first");
    RunFor(0.5);
    TapAndSettle("Recommended");
    TapAndSettle("Button_Write");
    Commit("Steady.");
    EXPECT_FALSE(Told().reviews[kNew].revealed);
}

TEST_F(HeroBoardTest, ReviewsComePageByPageInEitherOrder) {
    auto& board = Open(kNew);
    TapAndSettle("Reviews");
    constexpr int kBest = 3, kPage = 10;
    auto& list = board.Get<RecordView>("03Review/ScrollList");
    for (const std::string_view order : {"Latest first", "Recommended"}) {
        if (order != "Latest first") {
            Tap("Latest first");
            RunFor(0.5);
            TapAndSettle(order);
        }
        EXPECT_EQ(list.Count(), kBest + kPage + 1);  // And the button for more.
        list.ScrollTo(list.Count() - 1);
        TapAndSettle("More");
        EXPECT_EQ(list.Count(), kBest + 2 * kPage + 1);
        list.ScrollTo(list.Count() - 1);
        TapAndSettle("More");
        EXPECT_GE(list.Count(), 25);
        EXPECT_FALSE(CanTap("More"));
    }

    // Another page that repeats one, since a new review has moved the others on.
    const int count = list.Count();
    UnitReviewTab& tab = board.ReviewTab();
    tab.UpdateList(nullptr, {std::make_shared<UnitReviewUserData>(*tab.GetUserData(kJory))});
    EXPECT_EQ(list.Count(), count);
}

TEST_F(HeroBoardTest, TheReviewsOfOthersAreRecommendedOnceForTheGuildToo) {
    constexpr int32_t kGoodWord = 1028;  // The guild's mission to recommend one.
    ChangePlayer([](StandIn::Player& player) {
        player.Of<StandIn::OwnGuild>().known[501].missions.board[0] = {.id = kGoodWord, .done = 2};
    });
    EnterVillage();
    Open(kNew);
    TapAndSettle("Reviews");
    EXPECT_THAT(ScreenText(), ContainsRegex("Wins me the arena[^\n]* 29 recommend it]"));
    TapAndSettle(OnRowOf("Jory", "Review/01Good"));
    EXPECT_THAT(ScreenText(), ContainsRegex("Wins me the arena[^\n]* 30 recommend it]"));
    EXPECT_NE(GuildDataManager::myGuildInfo().mission_info_list[0].mission_state, QFGuild::MISSION_STATE::NONE);
    TapAndSettle(OnRowOf("Jory", "Review/01Good"));
    EXPECT_EQ(ErrorDialogText(), "You have already rated this review.");
    ConfirmErrorDialog();
    EXPECT_EQ(Told().recommended[kNew], std::vector{kJory});

    Open(kReviewed);
    TapAndSettle("Reviews");
    Tap("My/Written/Review/01Good");
    EXPECT_EQ(ToastText(), "You cannot recommend your own review.");
}

// The writer may be the player, whose own heroes must stay as they are, or a stranger, of whom nothing must stay.
TEST_F(HeroBoardTest, AShownHeroLeavesAllOthersAlone) {
    const auto own = UnitManager::GetUnit(112, kAnyOwner);
    const auto weapon = own->equiped_weapon;
    Open(kReviewed);
    TapAndSettle("02BestReview/Review/HeroThumbnail/UnitInfoBtn");
    ASSERT_EQ(TopPopup(), ReviewUnitInfoPopupState::kId);
    const auto& shown = Game::Popup<ReviewUnitInfoPopupState>().given;
    EXPECT_EQ(shown.unitInfo->id, own->id);  // The most grown of them.
    EXPECT_THAT(ScreenText(), HasSubstr("Jewel sockets"));
    TapAndSettle("OK");
    EXPECT_EQ(UnitManager::GetUnit(112, kAnyOwner), own);
    EXPECT_EQ(own->equiped_weapon, weapon);
    EXPECT_EQ(weapon->parentUnit.lock(), own);

    Send<QFReqBoardUnitReviewUnitInfo>(908, kNew);
    ASSERT_EQ(TopPopup(), ReviewUnitInfoPopupState::kId);
    EXPECT_EQ(UnitManager::UnitCount(908), 0);
    EXPECT_TRUE(shown.unitInfo->equiped_weapon->isMountedJewel());
    ExpectSameAfterLogin();
}

TEST_F(HeroBoardTest, TheServerRefusesWhatCannotBe) {
    using enum QFReqBoardUnitReviewRecommend::RECOMMEND_REVIEW_TYPE;
    const auto code = [](const QFNetResultPtr& request) {
        ConfirmErrorDialog();
        return request->retCode;
    };
    const auto few = JSONObject::Object({{"1", 5}});
    EXPECT_EQ(code(Send<QFReqBoardUnitGradeWrite>(kNew, few)), 1934);
    EXPECT_EQ(code(Send<QFReqBoardUnitReviewWrite>(kReviewed, "Again", false)), 1911);
    EXPECT_EQ(code(Send<QFReqBoardUnitReviewRecommend>(kReviewed, UserStat::MyStat().Userid, GOOD)), 3461);
    Send<QFReqBoardUnitReviewUnitInfo>(kJory, kNew);
    EXPECT_EQ(ToastText(), "The reviewer keeps this hero private.");
}

}  // namespace
}  // namespace gh
