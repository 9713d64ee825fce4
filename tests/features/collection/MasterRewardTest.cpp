#include <gmock/gmock.h>

#include "engine/input/Finger.h"
#include "features/collection/screens/MasterUnitRewardPopupState.h"
#include "features/heroes/UnitManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/DeedWatch.h"
#include "support/StageTest.h"

namespace gh {
namespace {

using testing::HasSubstr;

constexpr auto kReward = MasterUnitRewardPopupState::kId;

class MasterRewardTest : public StageTest {
protected:
    MasterRewardTest() : StageTest("seasoned") {}

    static bool IsOpen() { return TopPopup() == kReward; }
    static void Present(bool isFast) {
        MasterUnitRewardPopupState::OpenPopup(UnitManager::GetUnit(111, kAnyOwner), QFGoodsType::Type::CRYSTAL, 40,
                                              isFast);
    }
};

TEST_F(MasterRewardTest, ThreeHeroesWhoReachTheTopInOneBattleArePaidInTurn) {
    ChangePlayer([](StandIn::Player& player) { player.parties[1].members = {0, 120, 0, 0, 178, 0, 0, 207, 0}; });
    StartStage(101);
    WinByForce();
    const int32_t crystals = UserStat::MyStat().Crystal();
    DeedWatch deeds;
    ShowWholeResult();
    std::set<std::string> names;
    for (int hero = 0; hero < 3; ++hero) {
        ASSERT_TRUE(RunUntil(IsOpen, 5)) << ScreenText();
        names.insert(PopupText("Popup/Text_UnitName"));
        RunFor(1.1);
        Tap("Popup/Button");
    }
    EXPECT_EQ(names.size(), 3);
    EXPECT_EQ(deeds.TakeText(), " +feat32 x3 +quest21 +quest21 +quest21 +mission26 +mission26 +mission26");
    EXPECT_EQ(crystals, 12000 + 40 + 20 + 10);
    RunFor(10);
    EXPECT_FALSE(IsOpen());
    ExpectSameAfterLogin();
}

TEST_F(MasterRewardTest, WhileBattlesRepeatItClosesByItselfUnlessThePlayerStopsThem) {
    using enum BattleInfo::AutoRepeatPlayState;
    EnterVillage();
    RunRequests();
    UserDataManager::CurrentUserData()->automaticChangeSlotInfo.On = true;
    BattleInfo::Instance().SetAutoRepeatPlay(Active);
    for (const bool isFast : {false, true}) {
        Present(isFast);
        RunFor(isFast ? 0.9 : 2.9);
        EXPECT_TRUE(IsOpen());
        RunFor(0.5);
        EXPECT_FALSE(IsOpen());
    }

    Present(true);
    Finger::PressAt({3, 3});
    RunFor(5);
    EXPECT_TRUE(IsOpen()) << "somebody reads it";
    Finger::Lift();
    EXPECT_TRUE(RunUntil([] { return !IsOpen(); }, 1.5));

    Present(false);
    PressBackKey();
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), Active) << "nobody has seen it yet";
    RunFor(1.1);
    Tap("Button_Exit");
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), None);
    RunFor(5);
    EXPECT_TRUE(IsOpen());
    Tap("OK");
    RunFor(0.5);
    EXPECT_FALSE(IsOpen());
}

}  // namespace
}  // namespace gh
