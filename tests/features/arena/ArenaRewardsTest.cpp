#include <gmock/gmock.h>

#include "data/RowTexts.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/arena/requests/QFReqRankRewardPVP.h"
#include "features/arena/screens/ArenaBoxInfoPopupState.h"
#include "features/arena/screens/ArenaClassUPPopupState.h"
#include "features/arena/screens/ArenaRankRewardPopupState.h"
#include "features/arena/screens/ArenaRewardPreviewPopupState.h"
#include "features/arena/screens/RankRandomRewardPopupState.h"
#include "features/social/User.h"
#include "support/PlayerTest.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using Grade = RankerInfo::ArenaGrade;
using enum QFGoodsType::Type;

class ArenaRewardsTest : public SeasonedTest {
protected:
    static SUB_GAME_STATE Touch() {
        Finger::TapAt({10, 10});
        RunFor(0.6);
        return TopPopup();
    }
};

TEST_F(ArenaRewardsTest, TheLastLeagueIsPaidAndThenItsBoxOpensAtATouch) {
    Send<QFReqPVPUserState>();
    Send<QFReqRankRewardPVP>();
    EXPECT_THAT(ScreenText(), HasSubstr("Gold III"));
    EXPECT_THAT(ScreenText(), HasSubstr("x 300"));
    EXPECT_EQ(Touch(), ArenaRankRewardPopupState::kId) << "it is there to be read";
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Tap to go on")));
    RunFor(2);
    EXPECT_THAT(ScreenText(), HasSubstr("Tap to go on"));
    ASSERT_EQ(Touch(), RankRandomRewardPopupState::kId);
    RunFor(0.5);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Diamond")));
    Touch();
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("Diamond x15"));
    EXPECT_NE(Touch(), RankRandomRewardPopupState::kId);
    ExpectSameAfterLogin();
}

TEST_F(ArenaRewardsTest, AGradeThatIsWorthNothingOpensNothing) {
    bool hasRun = false;
    ArenaRankRewardPopupState::OpenPopup(Grade::None, [&] { hasRun = true; });
    EXPECT_NE(TopPopup(), ArenaRankRewardPopupState::kId);
    EXPECT_FALSE(hasRun);
}

TEST_F(ArenaRewardsTest, ABoxCountsTheFirstTicketOfAKindAndShowsTwoThings) {
    FillRowTexts(Game::RSC(), "ENG");
    const std::vector<QFGoodsTypeInstance> bonus = {
        {UNIT_TICKET, 1, 4003}, {UNIT_TICKET, 1, 4003}, {UNIT_TICKET, 1, 2}, {UNIT_TICKET, 1, 2}, {GOLD, 500}};
    for (const bool isArena : {true, false}) {
        isArena ? RankRandomRewardPopupState::OpenPopupPVP(Grade::Challenger, bonus)
                : RankRandomRewardPopupState::OpenPopupWorldBoss(Grade::Challenger, bonus);
        std::vector<int32_t> amounts;
        for (const auto& goods : Game::Popup<RankRandomRewardPopupState>().given.goods)
            amounts.push_back(goods.GoodsQty);
        EXPECT_THAT(amounts, testing::ElementsAre(2, 1, 1, 500));
        RunFor(1);
        Touch();
        RunFor(2.5);
        EXPECT_THAT(ScreenText(), HasSubstr("Legend Scroll x2"));
        EXPECT_EQ(ScreenText().find("Gilded Hero Scroll x1") != std::string::npos, isArena);
        Touch();
    }
}

TEST_F(ArenaRewardsTest, ABoxWaitsUnopenedWhileThePlayerVisitsAnotherVillage) {
    RankRandomRewardPopupState::OpenPopupPVP(Grade::Challenger, {{GOLD, 500}});
    RunFor(1);
    Game::SavePopupStackAndVisitFriendVillage();
    for (int touch = 0; touch < 6; ++touch) Touch();
    Game::GetPopupStateAndCombackHome();
    EXPECT_EQ(Touch(), RankRandomRewardPopupState::kId);
    RunFor(2);
    EXPECT_THAT(ScreenText(), HasSubstr("Gold x500"));
    EXPECT_NE(Touch(), RankRandomRewardPopupState::kId);
}

TEST_F(ArenaRewardsTest, ThePreviewTellsWhoGetsWhat) {
    RankData::Instance().arenaMyInfo->rankerInfo.grade = Grade::Silver1;
    Game::Push<ArenaRewardPreviewPopupState>();
    RunFor(0.5);
    for (const auto text : {"Silver I", "~75%", "Crystal x250", "Diamond x12"})
        EXPECT_THAT(ScreenTexts(), Contains(text));
    std::string marked;
    for (const GameObject* row : Game::Popup<ArenaRewardPreviewPopupState>().Get<RecordView>("05RewardInfo").Rows())
        if (row->Get("Select").ActiveSelf()) marked += row->Get<SpriteText>("Text_Grade").Text();
    EXPECT_EQ(marked, "Silver I");
    Tap("06Info_Button");
    EXPECT_EQ(TopPopup(), ArenaBoxInfoPopupState::kId);
}

}  // namespace
}  // namespace gh
