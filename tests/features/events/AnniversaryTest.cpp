// The boards of the anniversaries. The seasoned player is on the fifth of thirty days.

#include <gmock/gmock.h>

#include "data/schema/EquipmentRows.h"
#include "data/schema/HeroRows.h"
#include "features/events/AttendanceDB.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "features/events/screens/OneYearAnniversaryEventPremiumPopupState.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "player/UserStat.h"
#include "standin/rules/Attendance.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

class AnniversaryTest : public SeasonedTest {
protected:
    void EnterVillageOnDay(int32_t day) {
        ChangePlayer([day](StandIn::Player& player) {
            auto& rewards = player.Of<StandIn::Attendance>();
            rewards.special = {.claimed = day - 1, .latest = player.now - DateTime::kSecondsPerDay};
            rewards.third.latest = player.now - DateTime::kSecondsPerDay;
        });
        EnterVillage();
        Wait();
        while (Game::CountSubGameStateStack() > 0) Game::PopSubGameState(true);
    }
    static void Wait() {
        RunRequests();
        RunFor(3);
    }
    static void Open(ATTENDANCE_TYPE type) {
        CombineAttendancePopupState::OnOpen(type);
        Wait();
    }
};

TEST_F(AnniversaryTest, OnlyTodaysShortcutLeadsToWhereTheGiftIsUsed) {
    EnterVillageOnDay(5);
    Open(ATTENDANCE_TYPE::SPECIAL_ATTENDANCE);
    Tap("NormalReward_2/04Button/Button_On");
    EXPECT_EQ(ToastText(), "This way opens with that day's gift.");
    Tap("NormalReward_2/02Reward/RewardImage");
    EXPECT_EQ(ToastText(), "Jewel boxes are opened in the storehouse.");
    Tap("NormalReward_1/04Button/Button_On");
    Wait();
    EXPECT_EQ(TopPopup(), StoreHousePopupState::kId);
    EXPECT_FALSE(Game::IsStackedSubGameState(CombineAttendancePopupState::kId));
    ExpectSameAfterLogin();
}

TEST_F(AnniversaryTest, TheThirdYearsBoardIsStampedOnceADay) {
    EnterVillageOnDay(5);
    Open(ATTENDANCE_TYPE::ANNIVERSARY_3RD);
    const auto* info = Game::attendanceDB().GetAttendanceInfoByType(ATTENDANCE_TYPE::ANNIVERSARY_3RD);
    EXPECT_EQ(info->RewardIndex(), 3);
    EXPECT_TRUE(Game::Popup<CombineAttendancePopupState>()
                    .Get("03Right/Attendance_ANNIVERSARY_3RD/Rewards/Rows/2/Check/Completed")
                    .ActiveSelf());
    Tap("Rows/3/02Reward/RewardImage");
    EXPECT_THAT(ToastText(), HasSubstr("Gold"));
    ExpectSameAfterLogin();
}

// As the tutorial leads a beginner.
TEST_F(AnniversaryTest, TheFirstDaysHeroPresentsItselfAndThenTheOtherGiftsShow) {
    EnterVillageOnDay(1);
    Send<QFReqSupportAnniversaryReward>();
    auto& firstDay = Game::Push<OneYearAnniversaryEventPremiumPopupState>();
    EXPECT_THAT(ScreenText(), HasSubstr("Hesper Emberlane"));
    firstDay.Tutorial_UnitSummon_1Day();
    EXPECT_EQ(TopPopup(), ClassUpUIPopupState::kId);
    ASSERT_TRUE(RunUntil([] { return TopPopup() == UnitdetailinfoState::kId; }));
    RunFor(3);
    EXPECT_THAT(PopupText("SummonPointGauge/GaugeBar/Text_Exp"),
                StartsWith(Format("{0}(+50)/", UserStat::MyStat().Gacha_Unit_Advance())))
        << "the points that the hero brings are the player's";
    PressBackKey();
    RunFor(1);
    ASSERT_EQ(TopPopup(), OneYearAnniversaryRewardGetPopupState::kId);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Barnacle Coat"), HasSubstr("Hexa Core x30"), Not(HasSubstr("Hesper"))));
    Tap("Button_OK");
    RunFor(1);
    firstDay.OnCloseButton();
    Wait();
    EXPECT_EQ(TopPopup(), CombineAttendancePopupState::kId);
    EXPECT_THAT(ScreenText(), HasSubstr("Thirty Days of Gifts"));
    ExpectSameAfterLogin();
}

TEST_F(AnniversaryTest, ThePageOfTheFirstDayOpensWithoutWhatTheTablesLack) {
    Game::RSC().fixed_unit_info->tDic = {};
    Game::RSC().fixed_equipment_info->tDic = {};
    Game::RSC().equipment->dic = {};
    Game::Push<OneYearAnniversaryEventPremiumPopupState>();
    Tap("PackageGoodsItemContainer_1/01ItemList/Icon_Frame_0");
    EXPECT_THAT(ScreenText(), HasSubstr("Hexa Core"));
}

}  // namespace
}  // namespace gh
